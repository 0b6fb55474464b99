namespace Velbrand;

// A shot, from the first move of his arm to the moment in which he is ready for the next one. The clip says when the bullet leaves.
public sealed partial class PlayerControl
{
    private const float ArmTime = 0.25f, RollEnd = 0.3f;

    /// <param name="sign">Whether the target is to the right.</param>
    /// <param name="collisionLayer">What he shoots at: "Enemy", "Glass", "CCCamera" ...</param>
    public void SetShootParameters(Node targetObject, float sign, string collisionLayer, Vector3 endPosition, bool isEnemy)
    {
        // Icons outlive a change of weapon; waiting for a shot without a gun he would stand there for ever.
        if (!IsGunEquipped && !(isEnemy && weaponType == WeaponType.PoisonDart))
            return;
        if (!ignoreAmmo && !CheckForAvailableAmmo(isEnemy, selectedWeapon ?? "", false))
        {
            EnableOutOfAmmoPopUp(null);
            return;
        }
        if (isInLadder)
            IsInLadder = false;
        holdTime = 0;
        shootTargetPos = isEnemy ? endPosition + new Vector3(0, Lift(endPosition), 0) : endPosition;
        playerJumpedOrDashed = false;
        TargtedEnemy = targetObject;
        CheckAndFlip(sign);
        isShooting = true;
        shootObject = collisionLayer;
        isInIdleState = false;
        animator.Reset(GoToIdle);
        animator.Set("JumpVelocity", 0);
        usedWeapon = selectedWeapon;
        Aim(isEnemy);
        DisablePlayerTurnIndicator();
        isPlayerTargeted = false;
        if (isPaused)
            Turn?.Take();
    }

    public void EndPlayerShootWithDelay() => Later(RollEnd, EndPlayerShoot);

    /// <summary>Rises from the low shot. Others end with their clip.</summary>
    public void EndPlayerShoot()
    {
        if (!isShooting || !isGroundShoot)
            return;
        SetHitHeight(Standing);
        if (!inBulletImpact)
            BeIdle();
        isShooting = isGroundShoot = false;
        TargtedEnemy = null;
    }

    /// <summary>The clip is over: the round is spent, and he stands again or falls on.</summary>
    public void ShootingFinished()
    {
        holdTime = 0;
        WeaponType weapon = GetWeaponType(usedWeapon);
        if (weapon switch
            {
                WeaponType.Gun => EffectType.kGun,
                WeaponType.UmbrellaGun => EffectType.kUmbrellaGun,
                WeaponType.AutomaticRiffle => EffectType.kRifle,
                _ => (EffectType?)null,
            } is { } flash)
            effectsManager?.ShowEffect(flash, false);

        if (weapon == WeaponType.Gun && HandSprite is { Active: true } arm)
        {
            arm.TurnLocalTo(Vector3.Zero, ArmTime).Then(() =>
            {
                arm.Active = false;
                EndShot();
            });
            return;
        }
        HandSprite?.Active = false;
        if (weapon == WeaponType.Gun && !isPaused)
        {
            // The low shot ends by itself.
            SpendRound();
            return;
        }
        if (weapon != WeaponType.Gun && isShooting && isPaused && IsBossWaiting(weapon))
        {
            isShooting = false;
            TargtedEnemy = null;
            SpendRound();
            return;
        }
        EndShot();
    }

    /// <summary>He is hit while he aims.</summary>
    public void DisableHands()
    {
        if (HandSprite is not { Active: true } arm)
            return;
        arm.Active = false;
        isShooting = false;
        TargtedEnemy = null;
    }

    private void EndShot()
    {
        bool wasShooting = isShooting;
        isShooting = false;
        TargtedEnemy = null;
        if (wasShooting && isPaused)
        {
            isFallingFromMidAirShoot = true;
            EndPauseState(false, usedWeapon);
        }
        else if (wasShooting)
            BeIdle();
        SpendRound();
    }

    /// <summary>A burst at the boss from nearby keeps both in the air; else he notes where to leap next.</summary>
    private bool IsBossWaiting(WeaponType weapon)
    {
        if (TargtedEnemy?.Get<EnemyPatrol>() is not { isEnemyDied: false, propertiesComponent.currentEnemyType: EnemyType.kMeetVantrel } boss)
            return false;
        if (weapon == WeaponType.AutomaticRiffle && Vector2.Distance(boss.Node.Place, Node.Place) < 30)
            return true;
        boss.dashToMidair = true;
        boss.SetVantrelParametersAfterPlayerAutomaticTurnCompletion();
        return false;
    }

    private void SpendRound() => UpdateAmmoCount(1, usedWeapon ?? "");

    internal void BeIdle()
    {
        isInIdleState = false;
        SetIdleState();
    }
}
