namespace Velbrand;

// What a guard knows of the place where he walks.
public sealed partial class EnemyPatrol
{
    internal const float Knee = 0.4f;
    private const float DogSight = 40;

    /// <summary>Everything that stops a walking guard.</summary>
    internal static readonly Layer ends = Layers.Ground | Layers.Clinging | Layers.WallwithDoor | Layers.EnemyBlocker;

    /// <summary>Slope in degrees of the stairs under the guard.</summary>
    public float groundElevation;

    internal float initialYPosition;

    internal Beat Beat => field ??= new(this);

    public Vector3 leftPatrolEndPosition => Beat.Left;

    public Vector3 rightPatrolEndPosition => Beat.Right;

    public float roomWidth => Beat.RoomWidth;

    public bool outsideBuilding => Beat.IsOutside;

    /// <summary>Finds the ends of the guard's way, his room and his doors, unless they are known.</summary>
    /// <param name="yPos">0 on a floor, otherwise the height at the top of the stairs that the guard is on.</param>
    public void CalculateBounds(float yPos)
    {
        if (!Beat.Measure(yPos))
            return;
        initialYPosition = Node.Position.Y;
        SetRanges();
        if (yPos != 0 || (IsBoss && currentState == EnemyState.Search))
            FindDoors(yPos);
        else if (Node.IsShown)
            StartRoutine(GetDoorComponents(yPos, 1));
        Beat.SlowDownIfShort();
    }

    public void CheckForWoodenBox() => Beat.EndAtCrates();

    /// <summary>Something has come into the guard's way or is gone from there, or he is on another floor.</summary>
    internal void MeasureAgain()
    {
        Beat.Forget();
        CalculateBounds(0);
    }

    private void SetRanges()
    {
        const float widest = 90, narrow = 60, least = 55;
        float? room = roomSizeCollider?.Bounds.Size.X;
        if (IsDog)
        {
            propertiesComponent.primaryScopeRange = propertiesComponent.secondaryScopeRange = DogSight;
            propertiesComponent.tertiaryScope = room ?? propertiesComponent.tertiaryScope;
        }
        else if (!Kind.HasRobotArm)
        {
            float range = MathF.Min(room ?? propertiesComponent.tertiaryScope, widest);
            propertiesComponent.tertiaryScope = range < narrow ? least : range;
        }
    }

    /// <summary>The first thing in a direction. In a level each wall is an object of its own, at its place.</summary>
    internal Node? Look(Vector2 from, Vector2 direction, Layer layers, float reach = Probe.Unlimited) =>
        World.Physics.Find(Probe.Ray(from, direction, reach), layers, out Hit hit) ? hit.Node : null;
}
