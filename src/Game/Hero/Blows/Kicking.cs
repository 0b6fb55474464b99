/*
 * Plays the hero's kick and drops the guard when the foot lands. KickEnemy starts it, LandBlow
 * calls Land at the hit, and End tidies up afterwards. A quiet kick skips the turn and the
 * approach, because the hero already stands behind the guard, and it does not hold the timers.
 */
namespace Velbrand;

/// <summary>A kick that sends a guard over an edge.</summary>
internal sealed class Kicking(PlayerControl hero, EnemyPatrol enemy) : Blow(hero)
{
    private const float Reach = 2.5f;

    public override EnemyPatrol Enemy => enemy;

    /// <summary>A kick from behind: the hero already stands there, and the world is waiting anyway.</summary>
    public bool IsQuiet { get; init; }

    public override bool IsStab => false;

    protected override bool HoldsTimers => !IsQuiet;

    public override void Begin()
    {
        base.Begin();
        if (IsQuiet)
            Hero.StopSneakWalk();
        Play("CinematicKick");
        PlayerControl.PlayBlow("sfx_kick");
        if (IsQuiet)
            return;
        Hero.CheckAndFlip(enemy.Node.Place.X - Hero.Node.Place.X);
        // Facing the guard first makes Ahead point at him, so the minus sign keeps the hero on his
        // own side, up to 2.5 away.
        Carry(Hero.Node.Position with { X = Hero.PlaceBeside(enemy, -Reach * Hero.Ahead) }, 0.1f);
        // This comes after the place is worked out, since it may turn the hero and Ahead would
        // change with it.
        Hero.IsFacingRight = !enemy.IsFacingRight;
    }

    public override void Land()
    {
        HasLanded = true;
        GiveTimers();
        enemy.FallEnemyDuringPlayerKick();
    }

    protected override void End(bool isCutOff)
    {
        base.End(isCutOff);
        // The hero takes the guard's drawing order only if both still have a figure.
        if (Hero.skeletonRenderer is { } figure && enemy.skeletonAnimator is { } other)
            figure.Order = other.Order;
        if (!isCutOff)
            Hero.SetIdleState();
    }
}
