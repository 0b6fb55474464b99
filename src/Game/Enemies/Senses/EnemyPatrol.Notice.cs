namespace Velbrand;

// What a guard makes of what he sees: whether he notices the hero, and whether he can aim at him.
public sealed partial class EnemyPatrol
{
    /// <summary>Guards do not notice what is behind them; dogs and the man with the robotic arm notice all around.</summary>
    public bool CanDetectPlayer()
    {
        if (shooting || !isPlayerVisible || player is not { } hero || !CanBeNoticed(hero))
            return false;
        return IsDog
            ? !hero.IsInLadder
            : Kind.HasRobotArm || IsAhead(hero, IsFacingRight ? bounds.Min.X : bounds.Max.X);
    }

    /// <summary>The guard turns to the hero and may shoot at him.</summary>
    public bool CanTargetPlayer() =>
        !shooting && playerDetected && isPlayerVisible && player is { IsActive: true, IsPlayerHidden: false, IsInRopeWalk: false } hero
        && (hero.CanPlayerTargeted() || hero.IsInLadder) && hero.CanTargetInAirvent()
        && Vector3.Distance(hero.Node.Position, Node.Position) < Constants.SECONDARY_SCOPE_RANGE;

    /// <summary>The hero is in front of the guard, not behind him.</summary>
    public bool CheckPlayerAndEnemyAreInSameDirection() => player is { } hero && IsAhead(hero, Node.Position.X);

    public bool CheckPlayerAndEnemyAreFacingEacthOther() => player is { } hero && hero.IsFacingRight != IsFacingRight;

    private static bool CanBeNoticed(PlayerControl hero) =>
        !MustListen(hero) && hero is { IsActive: true, IsPlayerHidden: false, IsInRopeWalk: false } && (hero.CanPlayerTargeted() || hero.IsInLadder)
        && hero.CanTargetInAirvent() && (hero.IsPlayerAccessible || IsAtWork(hero));

    /// <summary>
    /// A hero who has to listen, to watch a cut-scene or to wait for the doors cannot hide, so no guard finds him meanwhile. In a fight, all of them are
    /// part of it.
    /// </summary>
    internal static bool MustListen(PlayerControl hero) => !hero.IsPlayerInCombatMode
        && (DialogueController.instance is { displaying: true, hudDisabledByDialogueController: true } || LevelManager.Instance is { mainDriver.showingCutscene: true }
            || GameManager.Instance.sceneSwitcher.IsChanging);

    private bool IsAhead(PlayerControl hero, float x) => (hero.Node.Position.X - x) * Side > 0;
}
