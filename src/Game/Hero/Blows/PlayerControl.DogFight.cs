namespace Velbrand;

// A dog has him down. Fast taps throw it off.
public sealed partial class PlayerControl
{
    /// <summary>He lies on his back, and the dog is at his throat.</summary>
    public void TriggerDogDeath()
    {
        if (!fallDown || !InDogAttack)
            return;
        animator.Reset("JumpAttackWithoutShoeKnife");
        animator.Fire("DogDeath");
        playerKickedEnemy = zuvekHitEnemy = false;
        isDogDeathTriggered = true;
        ShowWords("uiTapFast");
    }

    public void OnMultiTap()
    {
        if (!InDogAttack || !isDogDeathTriggered || TargtedEnemy is null)
            return;
        DisableOutOfBulletsTextPopUp();
        animator.Fire("ThrowDog");
        isDogDeathTriggered = false;
    }

    public void TriggerDogHitFromPlayerPush()
    {
        TriggerEnemyShoot();
        HandlePlayersTurnCompletion();
        TargtedEnemy?.Get<EnemyPatrol>()?.DogHitInAttack(false);
    }
}
