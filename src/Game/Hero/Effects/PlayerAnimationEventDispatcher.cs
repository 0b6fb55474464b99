namespace Velbrand;

/// <summary>
/// Beside the hero's animator: his clips call it by name at the moment when a blow lands, a shot leaves or a landing is over, and it
/// tells those who wait for that.
/// </summary>
public sealed class PlayerAnimationEventDispatcher : Component
{
    public Gun? gun;

    private static LevelManager? Mission => LevelManager.Instance;

    private static PlayerControl? Hero => Mission?.playerController;

    /// <summary>Whom he strikes.</summary>
    private static EnemyPatrol? Victim => Hero?.enemyToBeStabbed is { Gone: false } victim ? victim : null;

    // Shots and throws
    public void ShootBullet()
    {
        gun?.Shoot(false);
        Hero?.EndPlayerShootWithDelay();
    }

    public void ShootPoisonDart() => gun?.ShootPoisonDart();

    /// <summary>His turn is over, and whoever aims at him answers.</summary>
    public void TriggerEnemyShoot()
    {
        Mission?.timeManager.Resume();
        Hero?.HandlePlayersTurnCompletion();
        Mission?.enemyController.ShootBullet();
    }

    public void DisableHands() => Hero?.ShootingFinished();

    public void OnGranadeThrowComplete() => Hero?.ThrowCufflinkMine();

    // Blows
    public void StabAfterJump() => Hero?.StabAfterJump();

    public void PlayStabEffect()
    {
        ShowOnVictim(EffectType.KStabOnGround);
        if (Victim?.effectsManager is { } effects)
            effects.StartRoutine(effects.DisableEffects(1));
    }

    public void StabFromBehind()
    {
        if (Hero is { } hero)
            Victim?.CheckAndDie("", stealthKill: true, hero.GetStealthAttackDamage(), 0);
        Mission?.enemyController.UpdateEnemiesTurn();
    }

    public void ShowCinematicEffect() => Victim?.ShowCinematicEffect();

    public void StabEnemyWithKnife() => Hero?.StabbedEnemyWithKnife();

    public void StabbedEnemyWithKnifeFromHang() => Hero?.StabbedEnemyWithKnifeFromHang();

    public void IdleAttackAnimationFinished() => Hero?.IdleAttackAnimationFinished();

    public void TriggerKnifeImpactForEnemy() => Hero?.TriggerKnifeImpactForEnemy();

    public void TriggerStealthImpactForEnemy() => Hero?.TriggerStealthAnimationForVantrel();

    public void TriggerKnifeAttackForVantrel() => Hero?.StabbedVantrelWithKnife();

    public void ShowKinfeDeathEffect()
    {
        if (Victim is { propertiesComponent.currentEnemyType: not EnemyType.kMeetVantrel })
            ShowOnVictim(EffectType.kStab);
    }

    public void ShowBloodStreamEffectForSecondCinematicEffect() => ShowOnVictim(EffectType.kTwoSplit);

    public void ShowMidAirPauseKnifeAttack() => Victim?.ShowShoeKnifeEffect();

    public void HideAttackAnimationFinished() => Hero?.HideAttackCompleted();

    public void TriggerEnemyFallDown() => Hero?.PunchEnemy();

    public void MeleePunchAnimationFinished() => Hero?.EnemyMeleePunchCompleted();

    public void PunchAnimationCompleted() => Hero?.SetJumpEnd();

    public void StabAttackCompleted() => Hero?.isInMeleeAttack = false;

    public void PlayerKickedEnemyAtBalcony() => Victim?.FallEnemyDuringPlayerKick();

    public void PlayerKickFinished()
    {
        if (Hero is not { } hero)
            return;
        hero.isInMeleeAttack = false;
        if (Node.Get<Renderer>() is { } body && Victim?.animator?.Node.Get<Renderer>() is { } other)
            body.Order = other.Order;
        hero.SetIdleState();
    }

    // Hits and knock-downs
    public void BulletImpactAnimationFinished() => Hero?.BulletImpactAnimationCompleted();

    public void PlayerStoodBack() => Hero?.StoodBack();

    public void OslanPunchFallDownCompleted() => Hero?.fallDown = false;

    public void DisableAnimatorForWallHitAnimation() => Hero?.DisableAnimatorAndMoveZuvek();

    public void PlayerFallDownCompleted() => Hero?.TriggerDogDeath();

    public void TriggerDogHit() => Hero?.TriggerDogHitFromPlayerPush();

    public void DogHitCompleted() => Hero?.GetUpWithDelay(0);

    // Ways
    public void JumpStartAnimationCompleted() => Hero?.TriggerJumpAscendingAnimation();

    public void JumpEndAnimtionCompleted() => Hero?.JumpEndAnimationFinished(canTriggerDeath: true);

    public void JumpRollingAnimationFinished() => Hero?.JumpEndAnimationFinished(canTriggerDeath: true);

    public void BoxHangingJumpFinished() => Hero?.AirVentClimbFinished();

    public void ChangePlayerPosition() => Hero?.ChangePositionForBoxJumping();

    public void SetPlayerPositionAfterBoxJump() => Hero?.SetPlayerPosition();

    public void MovePlayerToClimbUpFromClingAfterAnticipation() => Hero?.MovePlayerInClimbUpFromCling(isRoom: true);

    public void HidingCompleted() => Hero?.HideCompleted();

    public void DoorOpenAnimationCompleted() => Hero?.SetIdleState();

    // Nothing waits for these.
    public void SetHangPose()
    {
    }

    public void SetClingPose()
    {
    }

    public void OnRollOverAnimationComplete()
    {
    }

    public void BazookaPunchFallDownCompleted()
    {
    }

    private static void ShowOnVictim(EffectType effect)
    {
        if (Victim is not { effectsManager: { } effects } victim)
            return;
        effects.ShowEffect(effect, true);
        victim.SetEffectRotation(effect, null);
    }
}
