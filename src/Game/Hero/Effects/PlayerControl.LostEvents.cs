namespace Velbrand;

// Much waits for a moment in a clip. When a clip was cut off before it, nobody may wait for ever.
public sealed partial class PlayerControl
{
    /// <summary>Attacks hold the game's timers, and their clips are long; everything else may be missing for a moment only.</summary>
    private const float AttackPatience = 4, Patience = 1;

    private float waitedForAttack, waitedForGetUp;

    private void WatchForLostEvents()
    {
        if (isDead)
            return;
        // Home again in his pose, he has nothing left that could bring the event.
        bool isHome = animator.State is GoToIdle or "Sneakwalk";
        bool attacksAtHome = isHome && (isInMeleeAttack || isEnemyStabbed) && Mission?.mainDriver is not { isGamePausedManually: true };
        if (IsLost(ref waitedForAttack, attacksAtHome, AttackPatience, "the end of his attack"))
            EndLostAttack();
        if (IsLost(ref waitedForGetUp, fallDown && getUpAnimCalled && animator.State != "GetUp", Patience, "the end of his getting up"))
            StoodBack();
    }

    private bool IsLost(ref float waited, bool isWaiting, float patience, string what)
    {
        waited = isWaiting ? waited + World.Time.Delta : 0;
        if (waited < patience)
            return false;
        waited = 0;
        Log.Write($"the hero has waited too long for {what}; it counts as done");
        return true;
    }

    private void EndLostAttack()
    {
        IdleAttackAnimationFinished();
        if (isInMeleeAttack || isEnemyStabbed)
            CancelAttack();
    }

    /// <summary>He gives back the game's timers.</summary>
    internal void GiveUpAttack()
    {
        timeManager?.Resume();
        ResetAttackParameters();
    }

    private void CancelAttack()
    {
        timeManager?.Resume();
        ResetAttackParameters();
        isInMeleeAttack = isEnemyStabbed = isInIdleState = false;
        SetIdleState();
    }
}
