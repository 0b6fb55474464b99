namespace Velbrand;

// From a first suspicion to the fight.
public sealed partial class EnemyPatrol
{
    private const float SurpriseBeforeShot = 0.5f;

    /// <summary>The guard's second to make sure is over.</summary>
    public void OnAwareStateCompletion() => (deed as Wondering)?.Decide();

    public void MoveEnemyToAwareWalkMode() => (deed as Wondering)?.GoNearer();

    /// <summary>The clip of the guard's surprise may end at any time.</summary>
    public void IdleSurprisedFinished()
    {
    }

    public void KickPlayerInTargetedState()
    {
        timeManager.RemoveAllTimers(Node);
        ResetAnimationTriggers();
        KickPlayer(false);
        player?.IsPlayerInCombatMode = true;
    }

    /// <summary>From a forced walk the guard shoots at once.</summary>
    public void MoveEnemyToTargetedStateInForceMoveState()
    {
        currentState = EnemyState.Alert;
        LevelManager.Instance?.cameraController?.AddEnemyToCombatantList(Node);
        End<Startled>();
        timeManager.RemoveAllTimers(Node);
        RemoveModeIndicator();
        Shoot();
    }

    public void TargetPlayerDuringEnemyForceMove()
    {
        TargetHeroCharcter();
        MoveEnemyToTargetedStateInForceMoveState();
    }

    /// <summary>A dog has found the mine that lured it, and barks at it.</summary>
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
        Do(new Wondering(this));
    }

    private void MoveEnemyToTargetedState()
    {
        End<Startled>();
        RemoveModeIndicator();
        if (isEnemySpawned)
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

    /// <summary>
    /// The guard kicks the hero if he is close enough, otherwise shoots. If the guard had not noticed him before, he is startled first.
    /// </summary>
    private void Attack(PlayerControl hero)
    {
        TargetHeroCharcter();
        End<Charging>();
        Vector2 way = Vector2.Abs(hero.Node.Place - Node.Place);
        // The boss does not kick while he hangs in the air.
        if (way.X < KickRange(hero) && way.Y < 2 && !isPaused
            && hero is { isPaused: false, IsPlayerFallDown: false, InClingEffect: false, IsInLadder: false, IsInRopeWalk: false })
        {
            DropShot();
            KickPlayerInTargetedState();
            return;
        }
        timeManager.RemoveAllTimers(Node);
        if (playerDetected)
        {
            Shoot();
        }
        else
        {
            SetPatrolIdleAnimation(0);
            Soon(SurpriseBeforeShot, Shoot);
        }
    }

    private float KickRange(PlayerControl hero) =>
        IsBoss && propertiesComponent.playerDamage >= hero.GetPlayerLifes() ? hero.MeleeAttackRange : Kind.KickReach;

    /// <param name="triggerState">0: the guard looks about, 1: he is startled.</param>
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
