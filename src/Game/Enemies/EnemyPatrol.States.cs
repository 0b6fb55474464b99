namespace Velbrand;

// Moves a guard from one state to another, for callers that know only the state. What he does in it is in its deed.
public sealed partial class EnemyPatrol
{
    /// <summary>The dead stay dead.</summary>
    public void SetEnemyState(EnemyState state)
    {
        Action? enter = state switch
        {
            EnemyState.NormalWalk => StartUpdateAgain,
            EnemyState.Patrol => Rest,
            EnemyState.Aware => MoveEnemyToAwareState,
            EnemyState.Alert => MoveEnemyToTargetedState,
            EnemyState.Search => MoveEnemyToSearchState,
            EnemyState.SearchAware => MoveEnemyToAwareModeInSearchState,
            EnemyState.ForceAlert => ForceAlert,
            EnemyState.Collapse => MoveEnemyToCollapseMode,
            EnemyState.Attack => MoveToDogRunAndAttackState,
            EnemyState.MidAirJump => Jump,
            _ => null,
        };
        if (enter is null || deed is Killed)
            return;
        currentState = state;
        enter();
    }

    /// <summary>Restores the guard's state after a pause.</summary>
    public void UpdateEnemyState()
    {
        Arrive();
        if (playerDetected)
            isPlayerVisible = IsPlayerVisible();
        if (playerDetected && isPlayerVisible && player is { } hero)
        {
            FaceHeroAgain(hero);
            BeOnFeet();
        }
        else if (playerDetected)
        {
            SetEnemyState(EnemyState.Search);
        }
        else if (idleByDefault)
        {
            Pose(AnimationState.IdleWithGun);
            currentState = EnemyState.NormalWalk;
        }
        else
            SetEnemyState(EnemyState.NormalWalk);
    }

    /// <summary>The guard's patrol without a change of state.</summary>
    public void MoveEnemyToNormalWalkState() => StartUpdateAgain();

    /// <summary>Drops what the guard was going to do next on duty; a shot that is due stays.</summary>
    public void RemoveAllTimers()
    {
        if (deed is OnDuty)
            GoOn(deed);
    }

    private void Rest() => Do(new Resting(this, isAtEnd: false));

    private void ForceAlert() => MoveEnemyToForceAlertSuspiciousMode(false);

    private void Jump() => StartJump(false);

    private void FaceHeroAgain(PlayerControl hero)
    {
        Vector2 way = Vector2.Abs(hero.Node.Place - Node.Place);
        if (IsBoss && hero.playerJumpedOrDashed)
        {
            if (propertiesComponent.playerDamage < hero.GetPlayerLifes() || way.X > hero.MeleeAttackRange || way.Y >= 2 || isPaused)
            {
                StartJump(false);
                return;
            }
            hero.playerJumpedOrDashed = false;
            KickPlayerInTargetedState();
        }
        else if (way is { X: < 4, Y: < 2 } && hero is { IsPlayerFallDown: false, InClingEffect: false, IsJumping: false })
        {
            TargetHeroCharcter();
            SetEnemyState(EnemyState.Alert);
        }
        else
        {
            if (IsWounded)
                enemyBehaviour.SetEnemyAnimationState(AnimationState.StoopDown);
            else
                Pose(AnimationState.IdleWithGun);
            Do(new Watching(this));
            HideArm();
        }
    }

    internal bool IsWounded => !IsDog && propertiesComponent.lives <= propertiesComponent.GetLowHealthVaue();

    private void HideArm()
    {
        if (HandSprite is { Active: true })
            DisableHandsWithDelay(false);
    }

    /// <summary>Calls back after some seconds; the logic pause holds it.</summary>
    private void Soon(float seconds, OnCompletion call) => timeManager.AddTimer(seconds, call, Node);
}
