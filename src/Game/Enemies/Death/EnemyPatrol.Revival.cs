namespace Velbrand;

// The hero restarts at a checkpoint, and the guards who died since then are back at their posts.
public sealed partial class EnemyPatrol
{
    void IRemembered.Undo() => CreateEnemyAfterCheckPoint();

    public void CreateEnemyAfterCheckPoint()
    {
        Node.Active = false;
        Node.Active = true;
        RemoveModeIndicator();
        if (effectsManager is { } effects)
            effects.StartRoutine(effects.DisableEffects(0));
        // Ending the deed gives back what death took from the guard.
        Do(onDuty);
        currentState = EnemyState.NormalWalk;
        Node.Rotation = Vector3.Zero;
        // A guard who has just died still slides, and would find the hero at the end of it.
        StopSliding();
        Node.Position = post.Place;
        Node.Scale = Node.Scale with { X = post.Scale };
        ResetAnimationTriggers();
        skeletonAnimator?.On = animator.On = true;
        isEnemyRevived = true;
        if (LevelManager.Instance is { } mission)
            mission.enemiesKilled--;
        enemyBehaviour.ResetFlags();
        SetUp();
        enemyBehaviour.ResetCollectionAnimation();
        MeasureAgain();
        if (!idleByDefault)
            SetEnemyState(EnemyState.NormalWalk);
        if (Lessons.IsFirstOpponent(this))
            TutorialTrigger?.Active = true;
        effectsManager?.ShowEffect(EffectType.kCrushed, false);
    }

    /// <summary>The guard does not know that the hero lives again. The mission may have been lost in another way than by the hero's death in a fight.</summary>
    public void ForgetHeroAfterRetry()
    {
        (deed as Asleep)?.HasForgotten = true;
        // The mine that drew the guard may be gone, and a dog would bark at nothing.
        lure = null;
        bool isAtWork = deed is OnDuty and not BarkingAtMine && currentState is EnemyState.NormalWalk or EnemyState.Patrol && !playerDetected;
        // Whoever lies gets up first, and the boss has to come down. Anything else began with the hero or a mine, and would end in a search or a fight.
        if (isAtWork || deed is Asleep or Floored or Airborne or HangingInAir or StrikingInAir)
            return;
        Forget();
        SetEnemyState(EnemyState.NormalWalk);
    }

    /// <summary>
    /// The guard who killed the hero may still stand at the checkpoint, and would strike again before the player can do anything. Such a guard goes back
    /// to his post.
    /// </summary>
    public void LeaveCheckpointAfterRetry()
    {
        if (player is not { } hero || isEnemyDied || enemyFallDown || DistanceTo(Node.Position) >= PlayerControl.UsualMeleeRange
            || DistanceTo(post.Place) <= DistanceTo(Node.Position))
            return;
        Forget();
        Node.Position = post.Place;
        Node.Scale = Node.Scale with { X = post.Scale };
        UpdateFacingDirection();
        CalculateBounds(0);
        SetEnemyState(EnemyState.NormalWalk);

        float DistanceTo(Vector3 place) => Vector2.Distance(hero.Node.Place, new(place.X, place.Y));
    }

    private void Forget()
    {
        RemoveModeIndicator();
        timeManager.RemoveAllTimers(Node);
        Do(onDuty);
        playerDetected = false;
    }
}
