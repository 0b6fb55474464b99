namespace Velbrand;

// Whom the hero can see and hit, and when he may act at all.
public sealed partial class PlayerControl
{
    /// <summary>Nothing solid is between the middle of the hero and the guard's head.</summary>
    public bool CanSeeEnemy(EnemyPatrol enemy) =>
        !enemy.isEnemyDied && !World.Physics.Find(Probe.Line(bounds.Centre, enemy.bounds.Centre + Vector2.UnitY), Layers.Ground, out _);

    public bool CheckForObstruction(Vector2 fromPosition, Vector2 toPosition) =>
        World.Physics.Find(Probe.Line(fromPosition, toPosition), groundLayerMask, out _);

    /// <summary>What the hero can shoot at is measured from here.</summary>
    internal Vector2 Chest => bounds.Centre - new Vector2(0, 0.5f);
}
