namespace Velbrand;

// A shot in a fight in turns: the guard aims, the world waits for the hero, and the bullet leaves when the hero has acted.
public sealed partial class EnemyPatrol
{
    public bool pausePreShootCalled => shooted;

    public bool IsShooting() => shooting;

    public void MakeShootingFalse(bool status)
    {
        if (!status)
            DropShot();
    }

    /// <summary>The guard takes aim, and gives the hero his turn.</summary>
    public void Shoot()
    {
        if (player is not { isDead: false } hero || deed is not (OnDuty or Charging or HangingInAir or ShotDown) || animator.State == "ShootNew")
            return;
        // A guard who still answers a blow from behind breaks that off for his shot. Its end would take the hero's turn back, so it comes first.
        if (!hero.isInMeleeAttack)
            EnemyMeleeAttackFinished();
        if (shooting)
            return;
        TakingAim aim = PrepareShot();
        aim.ChooseTarget(hero);
        playerDetected = true;
        hero.IsPlayerInCombatMode = true;
        Lessons.GuardAims(this, hero);
        hero.PlayerTargeted();
        bool isAfterLeap = aim.Raise(hero);
        UpdatePlayersTurn(isAfterLeap);
        enemyController.CheckAndAlertAllEnemiesInteritaryScopeInTheCurrentFloor(this);
        if (enemykickedPlayer && hero.IsPlayerFallDown)
            hero.GetUpWithDelay(IsBoss ? 0.5f : 1);
    }

    /// <summary>The man with the robotic arm punches a hero who is near.</summary>
    public bool CanEnemyShoot() => !Kind.HasRobotArm || deed is not TakingAim { IsPunch: true };

    /// <summary>The hero has acted.</summary>
    internal void NoteFired()
    {
        (deed as TakingAim)?.Now = TakingAim.Stage.Fired;
    }

    /// <summary>The fight is over.</summary>
    internal void LowerGun()
    {
        if (deed is not TakingAim aim)
            return;
        DropShot();
        DestoryTrajectoryPath();
        // The clip of a gun reports its end; barking has none, and a fist that does not fly never comes back.
        if (IsDog || aim.IsPunch)
            ResumeEnemy();
    }

    /// <summary>The shot is dropped: no bullet will leave.</summary>
    private void DropShot() => End<TakingAim>();

    private TakingAim PrepareShot()
    {
        DestoryTrajectoryPath();
        CancelLater(PausePreShoot);
        timeManager.RemoveAllTimers(Node);
        DisableHandsWithDelay(false);
        RemoveModeIndicator();
        var aim = new TakingAim(this);
        Do(aim);
        ResetAnimationTriggers();
        animator.On = true;
        return aim;
    }
}
