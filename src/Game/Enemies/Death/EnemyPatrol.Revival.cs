namespace Velbrand;

// The hero begins again at a checkpoint, and the guards who died since are back at their posts.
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
        Do(onDuty);
        Node.Rotation = Vector3.Zero;
        Node.Position = levelStartPosition;
        Node.Scale = Node.Scale with { X = initialXScale };
        ResetAnimationTriggers();
        skeletonAnimator?.On = animator.On = true;
        isEnemyRevived = true;
        if (LevelManager.Instance is { } mission)
            mission.enemiesKilled--;
        ForgetWhatHappened();
        enemyBehaviour.ResetFlags();
        SetUp();
        enemyBehaviour.ResetCollectionAnimation();
        CalculateBounds(0);
        if (!idleByDefault)
            SetEnemyState(EnemyState.NormalWalk);
        if (Lessons.IsFirstOpponent(this))
            TutorialTrigger?.Active = true;
        effectsManager?.ShowEffect(EffectType.kCrushed, false);
    }

    private void ForgetWhatHappened()
    {
        currentState = EnemyState.NormalWalk;
        Beat.Forget();
        isEnemySpawned = isEnemySpawnedAtLift = false;
        playerDetected = false;
        DropShot();
        handsAnimating = isEnemyPaused = meleeAttackMode = clickedOnStabButton = false;
        lure = null;
    }
}
