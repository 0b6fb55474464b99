namespace Velbrand;

// Where he walks: between walls, edges, blockers and crates on his floor.
public sealed partial class EnemyPatrol
{
    internal const float Knee = 0.4f;
    private const float WallGap = 9, CrateGap = 15, BlockerGap = 5, LeftEdgeGap = 4, RightEdgeGap = 3;
    private const float ShortWay = 15, ShortWaySpeed = 5, DogSight = 40;

    /// <summary>Whatever nobody walks through.</summary>
    internal static readonly Layer ends = Layers.Ground | Layers.Clinging | Layers.WallwithDoor | Layers.EnemyBlocker;

    public Vector3 leftPatrolEndPosition, rightPatrolEndPosition;
    public float roomWidth;
    public bool outsideBuilding;
    /// <summary>Degrees of the stairs under him.</summary>
    public float groundElevation;

    private float totalPatrolDistance, initialYPosition;
    private bool isEnemyOnInclinedPath;

    /// <summary>Finds his ends, his room and his doors. Once: to do it again, set both ends to zero.</summary>
    /// <param name="yPos">0 on a floor, else the height at the top of the stairs that he is on.</param>
    public void CalculateBounds(float yPos)
    {
        bool isKnown = leftPatrolEndPosition != Vector3.Zero && rightPatrolEndPosition != Vector3.Zero;
        if (yPos != 0 ? isEnemyOnInclinedPath : isKnown)
            return;
        Vector3 place = Node.Position;
        initialYPosition = place.Y;
        Vector3 from = place with { Y = alertFromMovingCrate ? boxCollider.Bounds.Centre.Y : place.Y + Knee };
        if (yPos != 0)
        {
            from.Y = yPos + Knee;
            isEnemyOnInclinedPath = true;
        }
        leftEndPoint_ScopeHandle = float.NegativeInfinity;
        rightEndPoint_ScopeHandle = float.PositiveInfinity;
        FindLeftEnd(from);
        FindRightEnd(from);
        FindWallsOfSight();
        if (roomSizeCollider is null)
            GetRoomBounds();
        outsideBuilding = roomSizeCollider is { } room && room.Node.Tag != Tags.RoomBounds;
        if (!alertFromMovingCrate)
            CheckForWoodenBox();
        SetRanges();
        if (yPos != 0 || (IsBoss && currentState == EnemyState.Search))
            FindDoors(yPos);
        else if (Node.IsShown)
            StartRoutine(GetDoorComponents(yPos, 1));
        totalPatrolDistance = MathF.Abs(leftPatrolEndPosition.X - rightPatrolEndPosition.X);
        if (totalPatrolDistance < ShortWay)
            propertiesComponent.walkSpeed = ShortWaySpeed;
    }

    /// <summary>A crate that the hero may push ends the way too.</summary>
    public void CheckForWoodenBox()
    {
        const float usualReach = 90;
        Vector2 from = new(Node.Position.X, boxCollider.Bounds.Centre.Y);
        float reach = roomSizeCollider?.Bounds.Size.X ?? usualReach;
        Layer layers = Layers.Ground | Layers.WallwithDoor | Layers.EnemyBlocker;
        if (Look(from, -Vector2.UnitX, layers, reach) is { } left && IsCrate(left))
        {
            leftPatrolEndPosition.X = left.Position.X + CrateGap;
            leftEndPoint_ScopeHandle = left.Position.X;
        }
        if (Look(from, Vector2.UnitX, layers, reach) is { } right && IsCrate(right))
        {
            rightPatrolEndPosition.X = right.Position.X - CrateGap;
            rightEndPoint_ScopeHandle = right.Position.X;
        }
    }

    // Both sides keep other distances: near an edge on the left he stops a little earlier, and a wall close to his right leaves him
    // half the way.

    private void FindLeftEnd(Vector3 from)
    {
        leftPatrolEndPosition = from;
        if (Look(new(from.X, from.Y), -Vector2.UnitX, ends) is not { } end)
            return;
        float x = end.Position.X;
        if (end.Layer == Layers.Clinging)
            leftPatrolEndPosition = Node.Position with { X = x + LeftEdgeGap };
        else if (end.Layer == Layers.EnemyBlocker)
            leftPatrolEndPosition = Node.Position with { X = x + BlockerGap };
        else
        {
            leftPatrolEndPosition.X = x + (alertFromMovingCrate ? CrateGap : WallGap);
            if (end.Tag != Tags.StairCase)
                leftEndPoint_ScopeHandle = x;
        }
        leftPatrolEndPosition.X = MathF.Min(leftPatrolEndPosition.X, from.X);
    }

    private void FindRightEnd(Vector3 from)
    {
        rightPatrolEndPosition = from;
        if (Look(new(from.X + 2, from.Y), Vector2.UnitX, ends) is not { } end)
            return;
        float x = end.Position.X;
        if (end.Layer == Layers.Clinging)
            rightPatrolEndPosition = Node.Position with { X = x - RightEdgeGap };
        else if (end.Layer == Layers.EnemyBlocker)
            rightPatrolEndPosition = Node.Position with { X = x - BlockerGap };
        else
        {
            rightPatrolEndPosition.X = x - (alertFromMovingCrate ? CrateGap : WallGap);
            if (end.Tag != Tags.StairCase)
                rightEndPoint_ScopeHandle = x;
            if (rightPatrolEndPosition.X < from.X)
                rightPatrolEndPosition.X = x - (x - from.X) / 2;
        }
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

    private static bool IsCrate(Node thing) => thing.Layer == Layers.Ground && thing.Tag == Tags.MovingCrate;

    /// <summary>The first thing in a direction. Whoever builds levels gives each wall an object of its own, at its place.</summary>
    private Node? Look(Vector2 from, Vector2 direction, Layer layers, float reach = Probe.Unlimited) =>
        World.Physics.Find(Probe.Ray(from, direction, reach), layers, out Hit hit) ? hit.Node : null;
}
