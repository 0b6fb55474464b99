/*
 * Keeps two reflections, one for the hero and one for a guard, and chooses in each late frame
 * which figure they show, or none while nobody stands inside Room.
 */
namespace Velbrand;

/// <summary>A wall of mirrors that reflects the hero and those who fight him there.</summary>
public sealed class Mirrors : Component
{
    private static readonly Colour glass = new(0.36f, 0.4f, 0.46f);

    private Reflection? hero, foe;

    public Box Room { get; set; }

    /// <summary>Above the wall, below what stands in front of it.</summary>
    public int Order { get; set; }

    public override void Created() => (hero, foe) = (Make(), Make());

    public override void LateFrame()
    {
        if (LevelManager.Instance is not { } mission)
            return;
        hero!.Of = mission.playerController is { Gone: false } player && IsIn(player.Node) ? FigureOf(player.Node, hero.Of) : null;
        // Cleared first, so that a guard who has left is dropped. If several are inside, the last
        // in the list wins.
        foe!.Of = null;
        foreach (EnemyPatrol guard in mission.enemyController.enemiesList)
            if (!guard.Gone && IsIn(guard.Node))
                foe.Of = guard.skeletonAnimator;
    }

    private bool IsIn(Node who) => who.Place == Vector2.Clamp(who.Place, Room.Min, Room.Max);

    /// <summary>
    /// Keeps the known figure while it exists, which saves a search each frame; after the hero has
    /// been outside, it is searched for again.
    /// </summary>
    private static FigureRenderer? FigureOf(Node body, FigureRenderer? known) =>
        known is { Gone: false } ? known : body.GetBelow<FigureRenderer>(hidden: true);

    private Reflection Make()
    {
        Reflection made = new Node("reflection", Node).Add<Reflection>();
        (made.Order, made.Floor, made.Colour) = (Order, Room.Min.Y, glass);
        return made;
    }
}
