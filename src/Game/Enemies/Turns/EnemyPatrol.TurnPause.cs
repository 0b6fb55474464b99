namespace Velbrand;

// While the player thinks, everybody who aims at the hero stands still.
public sealed partial class EnemyPatrol
{
    /// <summary>The guard's aim is steady: the world waits for the hero, if he can be hit at all.</summary>
    public void PausePreShoot()
    {
        if (deed is not TakingAim { Now: TakingAim.Stage.Raised } aim)
            return;
        if (!CanHoldAim())
        {
            DropShot();
            // A comrade may still aim at the hero, and wait for him.
            if (!enemyController.IsAnyEnemyTargetingPlayer())
                enemyController.Turn.GoOn();
            return;
        }
        aim.Now = TakingAim.Stage.Held;
        enemyController.Turn.WaitForHero();
        // Another guard may have stopped the world before.
        if (animator.On)
            HandlePause();
        enemyController.CheckEnemiesAreAtSamePositionInFloor(this);
    }

    /// <summary>Called at every pause of the game's timers, whatever the reason.</summary>
    public void HandlePause()
    {
        bool isSeenThroughGlasses = GlassesView.IsOn;
        if (!isSeenThroughGlasses)
        {
            if (isEnemyDied || isEnemySpawnedAtLift || isCollapsed)
                return;
            if (DialogueController.instance is { combatTutorialShowing: true })
            {
                animator.On = false;
                return;
            }
            if (playerDetected && !inCombatMode && deed is not TakingPlace { ForAngle: true })
                return;
        }
        // The hero waits for this guard's blow, or his answer to one, and a comrade who aims waits for the hero.
        if ((meleeAttackMode || deed is StrikingHero) && !isSeenThroughGlasses)
            return;
        bool isWalkingToAlarm = (deed is Hurrying || (deed is Startled && !IsBoss)) && stabIndex != StabIndex.FromBehind;
        if (enemyFallDown || handsAnimating || !animator.On || vantrelJumpingAway || (isWalkingToAlarm && !isSeenThroughGlasses))
            return;
        Freeze();
        if (shooting && player is { IsActive: true } hero)
            ShowHeldAim(hero);
        (deed as Asleep)?.Clock?.Pause();
    }

    public void HandleResume()
    {
        if (isEnemyDied)
        {
            animator.On = true;
            return;
        }
        if (GlassesView.IsOn)
            return;
        animator.On = !isEnemyStunned;
        waits = false;
        if (!spawnEnemyWalking)
        {
            if (!shooted)
                DropShot();
            DestoryTrajectoryPath();
            DisableStealthKillStabButton();
        }
        if (deed is not Asleep sleep)
            return;
        DisableHandsWithDelay(false);
        sleep.Clock?.Resume();
    }

    /// <summary>The guard stays in his pose until the game's timers go on.</summary>
    internal void Freeze()
    {
        waits = true;
        animator.On = false;
    }

    private bool CanHoldAim() =>
        player is { isDead: false } hero && !inAttack && !isEnemyDied && !enemyFallDown
        && ((hero.IsGrounded && !hero.ClimbingUp && isPlayerVisible) || hero.IsInLadder || hero.IsInRopeWalk || hero.isPaused || hero.InClingEffect);

    /// <summary>Guards without a separate arm show their line only now.</summary>
    private void ShowHeldAim(PlayerControl hero)
    {
        bool isInReach = !hero.isPaused && !hero.InClingEffect;
        if (Kind.HasRobotArm)
        {
            Vector2 way = Vector2.Abs(hero.Node.Place - Node.Place);
            if (isInReach && (way.X > 1 || way.Y > TooNearForLine) && CanSeePlayerInPrimaryScope())
                Later(LineDelay, CreateTargetTrajectoryPath);
        }
        else if (IsBoss && !isPaused)
        {
            // Meanwhile the hero may have landed.
            CalculatePlayerShootPosition();
            AimPose();
            if (IsFarEnoughForLine(hero))
                Later(LineDelay, CreateTargetTrajectoryPath);
        }
        else if ((Kind.IsGiant || IsBoss || (IsDog && isInReach)) && IsFarEnoughForLine(hero))
        {
            CreateTargetTrajectoryPath();
        }
    }
}
