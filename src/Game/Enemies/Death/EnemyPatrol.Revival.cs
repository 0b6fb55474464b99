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
        Beat.Forget();
        CalculateBounds(0);
        if (!idleByDefault)
            SetEnemyState(EnemyState.NormalWalk);
        if (Lessons.IsFirstOpponent(this))
            TutorialTrigger?.Active = true;
        effectsManager?.ShowEffect(EffectType.kCrushed, false);
    }
}
