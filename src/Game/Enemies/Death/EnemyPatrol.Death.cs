namespace Velbrand;

// The guard's end.
public sealed partial class EnemyPatrol
{
    /// <summary>The guard dies once, whatever else hits him.</summary>
    /// <param name="triggerName">The clip; null: the one that fits the weapon.</param>
    /// <param name="direction">0 or 1, for the clips that have two directions.</param>
    public void Die(string? triggerName, bool stealthKill = false, float direction = 0)
    {
        if (isEnemyDied)
            return;
        stabIndex = StabIndex.None;
        LetGoOfHero();
        FreeAmbusher();
        RemoveModeIndicator();
        animator.On = true;
        EnableOrDisableVisionCone(false);
        HealthPointsBg?.Active = false;
        if (capusleCollider is { } stairs)
        {
            stairs.On = false;
            rigidBody.Frozen = Axes.All;
        }
        LevelManager.Instance?.cameraController?.RemoveEnemyFromCombatantList(Node);
        ResetAnimationTriggers();
        ResolveDeath(triggerName, stealthKill, direction);
        // The guard had survived the hero's blow, and was striking back: the clip that would have ended the close-up was cut off.
        if (isEnemyDied && !stealthKill && player is { IsInCloseUp: false })
            EnemyMeleeAttackFinished();
        Lessons.GuardDied(this);
        TellMission();
    }

    /// <summary>Something has struck the guard before the hero, who crouches behind him, could do so.</summary>
    private void FreeAmbusher()
    {
        if (player is { } hero && hero.Ambush.IsFor(this))
            hero.StandUpBehindGuard(hero.Ahead);
    }

    private void ResolveDeath(string? triggerName, bool stealthKill, float direction)
    {
        if (!IsBoss || stealthKill)
            enemyBehaviour.Die(triggerName, stealthKill, direction);
        else if (isPaused)
        {
            playerPrevPosition.X += World.Current.Random.Next(-5, 5);
            VantrelMidAirDamageByPlayerAttack();
        }
        else if (!midAirAttack)
            enemyBehaviour.Die(triggerName, direction: direction);
    }

    private void TellMission()
    {
        if (LevelManager.Instance is not { } mission)
            return;
        if (IsBoss && GameManager.Instance.currentChapterIndex == 10)
            mission.objectiveController.UpdateObjective(ObjectiveType.kFindMordecast);
        if (!skipRevive)
            mission.NoteForRevive(this);
        GameManager.Instance.gameSessionHandler.levelSession.AddInterationOfTypeAtPosition(InteractableType.kEnemy, Node, id);
    }
}
