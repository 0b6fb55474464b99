namespace Velbrand;

// A shot in a fight in turns: the guard aims, the world waits for the hero, and the bullet leaves when the hero has acted.
public sealed partial class EnemyPatrol
{
    private const float BarkBeforeAttack = 2;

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
        // The hero has struck back, and a comrade calls this guard before the hero's clip reports its end: nothing reports it then.
        if (!hero.isInMeleeAttack)
            EnemyMeleeAttackFinished();
        if (shooting)
            return;
        PrepareShot();
        ChooseTarget(hero);
        playerDetected = true;
        hero.IsPlayerInCombatMode = true;
        Lessons.GuardAims(this, hero);
        hero.PlayerTargeted();
        bool isAfterLeap = TakeAim(hero);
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

    private void PrepareShot()
    {
        DestoryTrajectoryPath();
        CancelLater(PausePreShoot);
        timeManager.RemoveAllTimers(Node);
        DisableHandsWithDelay(false);
        RemoveModeIndicator();
        Do(new TakingAim(this));
        ResetAnimationTriggers();
        animator.On = true;
    }

    /// <summary>A barrel beside the hero does more than a bullet.</summary>
    private void ChooseTarget(PlayerControl hero)
    {
        if (hero is { IsJumping: true, attackedInMidAir: true })
            playerPrevPosition.X = hero.jumpFinalPosition.X;
        else
            playerPrevPosition = hero.Node.Position;
        if (!IsBoss && !Kind.IsLivingDog && hero.nearExplosiveBarrel is { } near && !near.IsEnemyInRange()
            && near.GetParentGameObject() is { } barrel)
        {
            (deed as TakingAim)?.Barrel = barrel;
            playerShootPosition = new(barrel.Get<BoxCollider>()?.Bounds.Centre ?? barrel.Place, hero.Node.Position.Z);
            return;
        }
        CalculatePlayerShootPosition();
    }

    /// <returns>Whether the hero may still be in the air when his turn begins.</returns>
    private bool TakeAim(PlayerControl hero)
    {
        if (IsDog)
        {
            Bark(hero);
            enemyController.CheckAndAlertAllEnemiesInTheFloor(this);
            return false;
        }
        if (Kind.HasRobotArm && !hero.isPaused && CanSeePlayerInPrimaryScope())
        {
            animator.Fire("MeleeHandAttack");
            (deed as TakingAim)?.Punched = new(hero.bounds.Centre, hero.Node.Position.Z);
            return false;
        }
        if (IsBoss)
        {
            TakeAimAsBoss();
            return hero.IsJumping;
        }
        animator.Fire("ShootNew");
        RaiseArm(hero);
        return hero.IsJumping;
    }

    private void Bark(PlayerControl hero)
    {
        bool isAtWall = hero.InClingEffect;
        if (isAtWall && MathF.Abs(hero.Node.Position.X - Node.Position.X) > 1)
        {
            MoveToDogRunAndAttackState();
        }
        else if (isAtWall || hero.isPaused)
        {
            PausePreShoot();
            animator.On = true;
            enemyBehaviour.SetEnemyAnimationState(AnimationState.Bark);
        }
        else
        {
            animator.Set("BarkState", 0);
            animator.Fire("Bark");
            Later(BarkBeforeAttack, PausePreShoot);
            CreateTargetTrajectoryPath();
        }
    }

    private void TakeAimAsBoss()
    {
        if (!isPaused)
        {
            animator.Fire("Attack");
            return;
        }
        if (!wasShotDown)
            player?.ShowWords("uiShootHimDown");
        bool hangs = animator.State == "Jump" && animator.GetFloat("JumpState") <= 0;
        if (hangs && Hold is not { HasStruck: true })
        {
            PausePreShoot();
            return;
        }
        if (Hold is { HasStruck: true })
            animator.Reset("Jump");
        animator.Set("JumpState", 0);
        animator.Fire("Jump");
    }
}
