namespace Velbrand.Bots;

// How the player moves when nobody may notice the hero, however long that takes.
public sealed partial class SkilledPlayer
{
    /// <summary>The distance at which dogs notice the hero, also behind their backs.</summary>
    private const float Scent = 42;

    /// <summary>This close to a guard's back the hero can only strike.</summary>
    private const float Elbow = 13;

    /// <summary>Moves only while no guard looks towards the hero, and keeps away from dogs.</summary>
    public bool IsPatient { get; set; }

    /// <summary>Waits until the hero can get there unseen. A chance that has already begun may be too short, so the next one is taken.</summary>
    public void WaitForWay(float to)
    {
        bool IsFree() => !Mission.enemyController.enemiesList.Exists(guard => IsAwake(guard) && IsOnThisFloor(guard) && IsInTheWay(guard, to));
        for (double end = game.Now + 30; game.Now < end && IsFree() && IsAnyoneNear() && !Hero.IsPlayerInCombatMode;)
            game.Frame();
        for (double end = game.Now + 90; game.Now < end && !IsFree() && !Hero.IsPlayerInCombatMode;)
            game.Frame();
    }

    private bool IsInTheWay(EnemyPatrol guard, float to)
    {
        float x = guard.Node.Place.X, apart = MathF.Abs(x - Math.Clamp(x, MathF.Min(X, to), MathF.Max(X, to)));
        if (IsSmelt(guard))
            return apart < Scent || !HasHisBackToMe(guard);
        bool isBehind = (x - X) * (to - X) < 0 && MathF.Abs(x - X) > Elbow;
        return !isBehind && (apart == 0 || apart < Sight && !HasHisBackToMe(guard));
    }

    /// <summary>Whether another guard sees the hero, or is on the same side as this one.</summary>
    private bool HasCompany(EnemyPatrol guard) => Mission.enemyController.enemiesList.Exists(other => other != guard && IsAwake(other)
        && IsOnThisFloor(other) && MathF.Abs(other.Node.Place.X - X) < LongSight
        && (!HasHisBackToMe(other) || (other.Node.Place.X - X) * (guard.Node.Place.X - X) > 0));

    private bool HasJustPassed(EnemyPatrol guard) =>
        IsAwake(guard) && IsOnThisFloor(guard) && guard.Node.Place.X > X && guard.Node.Place.X < X + Sight;

    private bool IsOnThisFloor(EnemyPatrol guard) => MathF.Abs(guard.Node.Place.Y - Y) < Walkthrough.OneFloor;

    private bool IsSmelt(EnemyPatrol guard) =>
        IsPatient && guard.propertiesComponent.currentEnemyType is EnemyType.kDogs or EnemyType.kRobotDogs;
}
