/*
 * Turns moments in the hero's clips into calls on the hero, his gun, the guard he strikes and the
 * mission's enemy controller. Apart from the gun it keeps no state: the hero and the guard are
 * looked up through the level manager at each event, so a call meant for one who is missing is
 * skipped. Several clips share one answer, as different blows land through LandBlow and end
 * through FinishBlow. Since clips find these methods by name, renaming one cuts its event off
 * without a compile error.
 */
namespace Velbrand;

/// <summary>
/// Beside the hero's animator: his clips call it by name when a blow lands, a shot leaves or a landing is over, and it passes that on.
/// </summary>
public sealed class PlayerAnimationEventDispatcher : Component
{
    public Gun? gun;

    private static LevelManager? Mission => LevelManager.Instance;

    private static PlayerControl? Hero => Mission?.playerController;

    /// <summary>The guard whom the hero strikes.</summary>
    private static EnemyPatrol? Victim => Hero?.enemyToBeStabbed is { Gone: false } victim ? victim : null;

    // Shots and throws
    public void ShootBullet()
    {
        // The shot leaves before the hero is told to end his shooting. A missing gun skips only
        // the shot, so his ending still begins.
        gun?.Shoot(false);
        Hero?.EndPlayerShootWithDelay();
    }

    public void ShootPoisonDart()
    {
        gun?.ShootPoisonDart();
        Hero?.EndPlayerShootWithDelay();
    }

    /// <summary>The hero's turn is over, and everybody who aims at him answers.</summary>
    public void TriggerEnemyShoot()
    {
        // The world goes on and the hero's turn is closed before the enemies shoot. The last call
        // checks only the mission, so they shoot even when no hero is found.
        Hero?.LetWorldGoOn();
        Hero?.HandlePlayersTurnCompletion();
        Mission?.enemyController.ShootBullet();
    }

    public void DisableHands() => Hero?.ShootingFinished();

    public void OnGranadeThrowComplete() => Hero?.ThrowCufflinkMine();

    // Blows
    public void StabAfterJump() => Hero?.LandBlow();

    public void PlayStabEffect()
    {
        ShowOnVictim(EffectType.KStabOnGround);
        // DisableEffects goes through the kinds from kTwoSplit to kSawBlade except the pool of
        // blood, so after a second it also switches off other effects that the guard shows by
        // then.
        if (Victim?.effectsManager is { } effects)
            effects.StartRoutine(effects.DisableEffects(1));
    }

    public void StabFromBehind()
    {
        if (Hero is { } hero)
            Victim?.CheckAndDie(hero.WoundFromBehind());
        // Comes after the wound, and runs even when there was no guard to strike.
        Mission?.enemyController.UpdateEnemiesTurn();
    }

    public void ShowCinematicEffect() => Victim?.ShowCinematicEffect();

    public void StabEnemyWithKnife() => Hero?.LandBlow();

    public void StabbedEnemyWithKnifeFromHang() => Hero?.LandBlow();

    /// <summary>
    /// The hero has a method of this same name, which EndLostAttack calls; the clip's event goes to
    /// LandBlow instead.
    /// </summary>
    public void IdleAttackAnimationFinished() => Hero?.LandBlow();

    public void TriggerKnifeImpactForEnemy() => Victim?.TriggerKnifeImpactAnimation();

    public void TriggerStealthImpactForEnemy() => Victim?.TriggerVantrelStealthImpact();

    public void TriggerKnifeAttackForVantrel() => Hero?.StabbedVantrelWithKnife();

    public void ShowKinfeDeathEffect()
    {
        // The pattern fails for a missing guard as well as for a boss, so neither shows the stab.
        if (Victim is { IsBoss: false })
            ShowOnVictim(EffectType.kStab);
    }

    /// <summary>
    /// Shows kTwoSplit despite the name; EffectsManager.Find has no node for kBloodStream, so that
    /// kind would show nothing.
    /// </summary>
    public void ShowBloodStreamEffectForSecondCinematicEffect() => ShowOnVictim(EffectType.kTwoSplit);

    public void ShowMidAirPauseKnifeAttack() => Victim?.ShowShoeKnifeEffect();

    public void HideAttackAnimationFinished() => Hero?.HideAttackCompleted();

    public void TriggerEnemyFallDown() => Hero?.LandBlow();

    public void MeleePunchAnimationFinished() => Hero?.LandBlow();

    public void StabAttackCompleted() => Hero?.FinishBlow();

    public void PlayerKickedEnemyAtBalcony() => Hero?.LandBlow();

    public void PlayerKickFinished() => Hero?.FinishBlow();

    // Hits and knock-downs
    public void BulletImpactAnimationFinished() => Hero?.BulletImpactAnimationCompleted();

    /// <summary>
    /// If the clip is cut off before this event, WatchForLostEvents calls StoodBack itself after a
    /// short wait.
    /// </summary>
    public void PlayerStoodBack() => Hero?.StoodBack();

    public void OslanPunchFallDownCompleted() => Hero?.RiseAfterKick();

    public void DisableAnimatorForWallHitAnimation() => Hero?.DisableAnimatorAndMoveZuvek();

    public void PlayerFallDownCompleted() => Hero?.TriggerDogDeath();

    public void TriggerDogHit() => Hero?.TriggerDogHitFromPlayerPush();

    public void DogHitCompleted() => Hero?.GetUpWithDelay(0);

    // Movement
    public void JumpStartAnimationCompleted() => Hero?.TriggerJumpAscendingAnimation();

    public void JumpEndAnimtionCompleted() => Hero?.JumpEndAnimationFinished(canTriggerDeath: true);

    public void JumpRollingAnimationFinished() => Hero?.JumpEndAnimationFinished(canTriggerDeath: true);

    public void BoxHangingJumpFinished() => Hero?.AirVentClimbFinished();

    public void ChangePlayerPosition() => Hero?.ChangePositionForBoxJumping();

    public void SetPlayerPositionAfterBoxJump() => Hero?.SetPlayerPosition();

    public void MovePlayerToClimbUpFromClingAfterAnticipation() => Hero?.MovePlayerInClimbUpFromCling(isRoom: true);

    public void HidingCompleted() => Hero?.HideCompleted();

    public void DoorOpenAnimationCompleted() => Hero?.SetIdleState();

    // These events need no answer.
    public void PunchAnimationCompleted()
    {
    }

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
        // Reads Victim once, so that the effect and its rotation go to the same guard. Without an
        // effects manager neither is set.
        if (Victim is not { effectsManager: { } effects } victim)
            return;
        effects.ShowEffect(effect, true);
        victim.SetEffectRotation(effect, null);
    }
}
