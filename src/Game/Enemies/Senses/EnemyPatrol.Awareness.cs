namespace Velbrand;

// From a first suspicion to the fight.
public sealed partial class EnemyPatrol
{
    private const float LookTime = 1, AwareWalkTime = 2, SurpriseBeforeShot = 0.5f, AwareHurry = 1.5f;

    /// <summary>A second to make sure, then he goes and looks, or knows.</summary>
    public void OnAwareStateCompletion()
    {
        surprisedAnimationPlaying = false;
        if (isPlayerVisible)
        {
            SetEnemyState(EnemyState.Alert);
        }
        else
        {
            playerDetected = false;
            SetEnemyState(EnemyState.NormalWalk);
        }
        timeManager.RemoveTimer(OnAwareStateCompletion);
    }

    public void MoveEnemyToAwareWalkMode()
    {
        if (isEnemyDied)
            return;
        timeManager.RemoveAllTimers(Node);
        ResetAnimationTriggers();
        surprisedAnimationPlaying = false;
        if (!canSeePlayer || player is not { } hero || !(hero.IsGrounded || hero.InClingEffect || hero.IsInLadder || hero.IsInRopeWalk))
        {
            SetEnemyState(EnemyState.Search);
        }
        else if (CanSeePlayerInPrimaryScope())
        {
            OnAwareStateCompletion();
        }
        else if (IsWithinPatrol((int)Node.Position.X) || CanEnemyMoveInForwardDirection())
        {
            isEnemyPaused = false;
            patrolDisable = idleByDefault;
            Pose(AnimationState.Walk);
            UpdateWalkSpeed(AwareHurry);
            Soon(AwareWalkTime, OnAwareStateCompletion);
            hero.IsPlayerInCombatMode = true;
        }
        else
        {
            SetPatrolIdleAnimation(0);
            patrolDisable = isEnemyPaused = true;
            Soon(LookTime, OnAwareStateCompletion);
        }
    }

    /// <summary>The surprise is over.</summary>
    public void IdleSurprisedFinished()
    {
        if (currentState != EnemyState.Aware)
            surprisedAnimationPlaying = false;
    }

    public void KickPlayerInTargetedState()
    {
        timeManager.RemoveAllTimers(Node);
        isEnemyPaused = false;
        patrolDisable = true;
        ResetAnimationTriggers();
        KickPlayer(false);
        player?.IsPlayerInCombatMode = true;
    }

    /// <summary>From a forced walk he shoots at once.</summary>
    public void MoveEnemyToTargetedStateInForceMoveState()
    {
        currentState = EnemyState.Alert;
        LevelManager.Instance?.cameraController?.AddEnemyToCombatantList(Node);
        forceWalkCompleted = true;
        Collect();
        timeManager.RemoveAllTimers(Node);
        RemoveModeIndicator();
        Shoot();
    }

    public void TargetPlayerDuringEnemyForceMove()
    {
        TargetHeroCharcter();
        MoveEnemyToTargetedStateInForceMoveState();
    }

    /// <summary>A dog has found the mine that lured him: he barks at it.</summary>
    public void MoveDogToCufflinkMineState()
    {
        timeManager.RemoveAllTimers(Node);
        RemoveModeIndicator();
        lure = null;
        ResetAnimationTriggers();
        Do(new BarkingAtMine(this));
    }

    private void MoveEnemyToAwareState()
    {
        if (Kind.HasRobotArm)
            TargetHeroCharcter();
        if (!forceWalkCompleted)
        {
            SetEnemyState(EnemyState.Alert);
            return;
        }
        timeManager.RemoveAllTimers(Node);
        RemoveModeIndicator();
        animator.On = true;
        ResetAnimationTriggers();
        patrolDisable = true;
        bool isClose = CanSeePlayerInPrimaryScope();
        if (isClose && surprisedAnimationPlaying)
            return;
        SetPatrolIdleAnimation(1);
        surprisedAnimationPlaying = !IsDog;
        Soon(LookTime, isClose || idleByDefault ? OnAwareStateCompletion : MoveEnemyToAwareWalkMode);
        if (!isClose)
            ShowModeIndicator(LookTime);
    }

    private void MoveEnemyToTargetedState()
    {
        forceWalkCompleted = true;
        Collect();
        RemoveModeIndicator();
        if (spawnEnemyWalking)
            CheckEnemyIsInPlayerRoom(true);
        LevelManager.Instance?.cameraController?.AddEnemyToCombatantList(Node);
        if (isEnemyDied || isEnemyStunned || player is not { } hero || (!IsBoss && hero.IsJumping))
        {
            timeManager.RemoveAllTimers(Node);
            return;
        }
        if (!isPlayerVisible)
        {
            timeManager.RemoveAllTimers(Node);
            SetEnemyState(EnemyState.NormalWalk);
            return;
        }
        Attack(hero);
    }

    /// <summary>Kicks him if he is close enough, else shoots; if he had not noticed him before, he startles first.</summary>
    private void Attack(PlayerControl hero)
    {
        TargetHeroCharcter();
        EndCharge();
        Vector2 way = Vector2.Abs(hero.Node.Place - Node.Place);
        // Nobody kicks in the air.
        if (way.X < KickRange(hero) && way.Y < 2 && !isPaused
            && hero is { isPaused: false, IsPlayerFallDown: false, InClingEffect: false, IsInLadder: false, IsInRopeWalk: false })
        {
            DropShot();
            KickPlayerInTargetedState();
            return;
        }
        if (surprisedAnimationPlaying && !playerDetected)
            return;
        timeManager.RemoveAllTimers(Node);
        if (surprisedAnimationPlaying || playerDetected)
        {
            surprisedAnimationPlaying = false;
            Shoot();
        }
        else
        {
            SetPatrolIdleAnimation(0);
            surprisedAnimationPlaying = true;
            Soon(SurpriseBeforeShot, Shoot);
        }
    }

    private float KickRange(PlayerControl hero) =>
        IsBoss && propertiesComponent.playerDamage >= hero.GetPlayerLifes() ? hero.MeleeAttackRange : Kind.KickReach;

    /// <param name="triggerState">0 = looks about, 1 = startles.</param>
    internal void SetPatrolIdleAnimation(float triggerState)
    {
        if (isEnemyDied)
            return;
        if (IsDog)
        {
            Pose(AnimationState.Idle);
            return;
        }
        if (triggerState <= 0 && animator.State == "PatrolIdle")
            return;
        animator.Reset("Walk");
        animator.Set("PatrolState", triggerState);
        animator.Fire("PatrolIdle");
    }
}
