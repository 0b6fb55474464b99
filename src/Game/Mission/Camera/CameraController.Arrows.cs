namespace Velbrand;

// Arrows at the edge of the screen, for nearby guards who are off the screen.
public sealed partial class CameraController
{
    /// <summary>The middle of a standing figure, over its feet.</summary>
    private const float Breast = 6;

    /// <summary>Distance of the arrows from the edge of the screen, in units of the interface.</summary>
    private static readonly Vector2 arrowMargin = new(93, 88);

    /// <summary>What would cover an arrow, each with its corner of the screen and its size, in units of the interface.</summary>
    private static readonly (Vector2 Corner, Vector2 Size)[] controlCorners =
    [
        (new(1, 0), new(232, 416)), // the action button and the weapon
        (new(1, 1), new(447, 187)), // the radio, the glasses and the pause
        (new(0, 1), new(645, 202)), // the hero's health
    ];

    /// <summary>The panel of the objectives, while it is out.</summary>
    private static readonly (Vector2 Corner, Vector2 Size) objectiveCorner = (new(1, 1), new(650, 380));

    /// <summary>Arrows that are closer to one another, in units of the interface, would look like one broken thing.</summary>
    private const float TooClose = 44;

    private readonly List<Vector2> arrowPlaces = [];

    /// <summary>Guards of the framed room and the rooms around it.</summary>
    private readonly List<EnemyPatrol> currentRoomEnemies = [];

    /// <summary>An arrow belongs to the interface while its guard is out of sight, and returns to him when he is visible.</summary>
    public void ShowInvisibleEnemiesIndicator(List<EnemyPatrol> roomEnemies)
    {
        if (Mission?.mainDriver is not { canvas: { } canvas, HudPanel: { } controls } || hero is null)
            return;
        arrowPlaces.Clear();
        foreach (EnemyPatrol enemy in roomEnemies)
        {
            if (enemy is not { Gone: false, indicatorArrow: { Parent: { } holder } arrow })
                continue;
            if (!enemy.isVisible && !enemy.isEnemyDied && enemy.enemyBehaviour.CanShowEnemyArrow())
                PointAt(enemy.Node.Place, arrow, holder, controls, canvas.PixelsPerUnit);
            else if (holder.Active)
                GiveBack(holder, enemy);
        }
    }

    private void PointAt(Vector2 feet, Node arrow, Node holder, Node controls, float scale)
    {
        Vector2 way = feet - HeroPlace;
        arrow.LocalRotation = new(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)));
        if (!ReferenceEquals(holder.Parent, controls))
        {
            // The arrows come and go with the buttons, and are drawn below them.
            holder.Attach(controls);
            holder.SiblingIndex = 0;
        }
        holder.Active = true;
        Vector2 screen = World.Screen.Size;
        Vector2 rim = arrowMargin * scale;
        Vector2 point = BesideControls(Vector2.Clamp(lens.ToScreen(feet + new Vector2(0, Breast)), rim, screen - rim), screen, scale);
        Vector2 place = (point - screen / 2) / scale;
        holder.LocalPosition = new(place, 0);
        bool isFree = true;
        foreach (Vector2 other in arrowPlaces)
            isFree &= Vector2.Distance(other, place) >= TooClose;
        holder.Scale = isFree ? Vector3.One : Vector3.Zero;
        if (isFree)
            arrowPlaces.Add(place);
    }

    /// <summary>Moves an arrow out of the controls' corners by the shorter way.</summary>
    private static Vector2 BesideControls(Vector2 point, Vector2 screen, float scale)
    {
        foreach ((Vector2, Vector2) corner in controlCorners)
            point = Beside(corner, point, screen, scale);
        return Mission?.mainDriver is { objectives.campaignObjectivesPopUp.Active: true } ? Beside(objectiveCorner, point, screen, scale) : point;
    }

    private static Vector2 Beside((Vector2 At, Vector2 Size) corner, Vector2 point, Vector2 screen, float scale)
    {
        Vector2 depth = corner.Size * scale - Vector2.Abs(point - corner.At * screen), inwards = Vector2.One - 2 * corner.At;
        return depth is { X: > 0, Y: > 0 } ? point + inwards * (depth.X < depth.Y ? depth with { Y = 0 } : depth with { X = 0 }) : point;
    }

    private static void HideArrows(List<EnemyPatrol> enemies)
    {
        foreach (EnemyPatrol enemy in enemies)
        {
            if (enemy is { Gone: false, indicatorArrow.Parent: { Active: true } holder })
                GiveBack(holder, enemy);
        }
    }

    private static void GiveBack(Node holder, EnemyPatrol enemy)
    {
        holder.Active = false;
        holder.Attach(enemy.Node);
        holder.LocalPosition = Vector3.Zero;
    }
}
