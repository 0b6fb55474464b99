namespace Velbrand;

// One frame of a guard: what he sees, what follows from it, and a step on his way.
public sealed partial class EnemyPatrol
{
    /// <summary>The guard does nothing at all, whatever happens to him. Anyone waiting for his turn would wait forever.</summary>
    public bool IsCalm => updateDisabled && !GameManager.Instance.hardLevelSelected;

    public override void EachFrame()
    {
        if (IsCalm)
        {
            // This guard's sight is no danger to the hero.
            EnableOrDisableVisionCone(false);
            if (deed is Greeting or Stunned)
                deed.Step();
            else if (deed is OnDuty && Greeting.IsDue(this))
                Do(new Greeting(this));
        }
        if (LevelManager.Instance is not { EditorEnabled: false } || IsCalm)
            return;
        if (!deed.Sees)
        {
            deed.Step();
            return;
        }
        if (GlassesView.IsOn)
        {
            // Through the glasses nobody is attacked, and the action button is for hacking.
            enemyBehaviour.DisableStatusForButtons(null);
            return;
        }
        LookForHero();
        if (isJumping || isDashing || deed is StrikingInAir { HangsOn: true })
            return;
        if (combatDelayTimer > 0)
        {
            combatDelayTimer -= World.Time.Delta;
            return;
        }
        deed.Step();
    }

    /// <summary>Nothing holds the guard: no pause, fall, kick or blow.</summary>
    internal bool IsFree => !isEnemyPaused && !handsAnimating && !isEnemySpawnedAtLift
        && player is not { isInMeleeAttack: true } && !(player is { isEnemyStabbed: true } hero && hero.enemyToBeStabbed == this);

    /// <summary>On patrol the guard looks only for a hero who is near enough to be seen.</summary>
    private void LookForHero()
    {
        if (currentState is EnemyState.NormalWalk or EnemyState.Patrol && !CanSeePlayerInTertiaryScope())
            isPlayerVisible = canSeePlayer = false;
        else
            isPlayerVisible = IsPlayerVisible();
    }

    internal void RecoverAim()
    {
        if (astray <= propertiesComponent.missDuration)
            astray += World.Time.Delta;
        else if (astray is not null)
            SetMissTargetProperties(false);
    }

    internal void Watch()
    {
        CheckAndSetSearchState(isPlayerVisible);
        if (CheckAndTargetPlayerInSearchState(isPlayerVisible) || !GoOnPatrol() || inAttack || !Notice())
            return;
        if (CanTargetPlayer() || (playerDetected && isPlayerVisible && player is { } hero && hero.CanPlayerTargeted()))
            TargetHeroCharcter();
        if (!idleByDefault && !spawnEnemyWalking)
            CheckAndAlertEnemyIfEncounteredWithDeadBody();
        CheckAndEnableStealthKillStabButton(isPlayerVisible);
    }

    /// <returns>False when a dog's run has ended and the frame is over.</returns>
    private bool GoOnPatrol()
    {
        if (patrolDisable || shooting || spawnEnemyWalking)
            return true;
        UpdateEnemyPatrolPosition();
        return !inAttack || !HasRunFarEnough();
    }

    private bool HasRunFarEnough()
    {
        // A dog may begin its run at the other end.
        int x = (int)Node.Position.X;
        if (speed > 0 ? x >= (int)rightPatrolEndPosition.X : x <= (int)leftPatrolEndPosition.X)
        {
            if (CanSeePlayerInTertiaryScope())
            {
                SetEnemyState(EnemyState.Alert);
                return true;
            }
            End<Charging>();
            SetEnemyState(EnemyState.Search);
            return true;
        }
        if (player is not { } hero || !(hero.isPaused || hero.InClingEffect) || MathF.Abs(hero.Node.Position.X - Node.Position.X) >= 1)
            return false;
        SetEnemyState(EnemyState.Alert);
        return true;
    }

    /// <returns>False when the guard noticed something and the frame is over.</returns>
    private bool Notice()
    {
        if (currentState == EnemyState.Aware)
        {
            if (CanSeePlayerInPrimaryScope())
                SetEnemyState(EnemyState.Alert);
            return false;
        }
        if (!CanDetectPlayer())
            return true;
        if (currentState is not (EnemyState.Search or EnemyState.SearchAware) && !spawnEnemyWalking && CanSeePlayerInSecondaryScope())
        {
            bool isNews = !playerDetected && forceWalkCompleted;
            playerDetected = true;
            SetEnemyState(isNews ? EnemyState.Aware : EnemyState.Alert);
            return false;
        }
        if (playerDetected)
        {
            if (CanSeePlayerInTertiaryScope())
                MoveEnemyToNearPlayerForShooting();
            else if (forceWalkCompleted)
                SetEnemyState(EnemyState.Search);
            else
                return true;
            return false;
        }
        bool isNear = spawnEnemyWalking ? player is { } hero && Vector2.Distance(hero.Node.Place, Node.Place) <= WalkingIn.Near : CanSeePlayerInTertiaryScope();
        if (!forceWalkCompleted && isNear)
            OnForceWalkCompletion();
        return true;
    }
}
