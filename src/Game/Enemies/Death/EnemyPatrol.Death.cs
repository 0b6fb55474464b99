/*
 * Takes a guard out of play once: Die first undoes what ties him to the hero and the level, then
 * ResolveDeath picks how the blow ends, and TellMission reports it. The guard's deed, not a
 * separate flag, tells whether he is dead already.
 */
namespace Velbrand;

// The guard's end.
public sealed partial class EnemyPatrol
{
    /// <summary>The guard dies once, whatever else hits him.</summary>
    public void Die(Wound wound)
    {
        if (isEnemyDied)
            return;
        stabIndex = StabIndex.None;
        LetGoOfHero();
        FreeAmbusher();
        RemoveModeIndicator();
        // A stunned guard's animator is off, and no death clip would play.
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
        ResolveDeath(wound);
        Lessons.GuardDied(this);
        TellMission();
    }

    /// <summary>Something has struck the guard before the hero, who crouches behind him, could do so.</summary>
    private void FreeAmbusher()
    {
        if (player is { } hero && hero.Ambush.IsFor(this))
            hero.StandUpBehindGuard(hero.Ahead);
    }

    private void ResolveDeath(Wound wound)
    {
        // Ordinary guards and quiet kills go straight to Die. A boss hanging in the air, even
        // while stunned there, takes mid-air damage instead; one already shot down ignores the
        // blow.
        if (!IsBoss || wound.IsQuiet)
            enemyBehaviour.Die(wound);
        else if (isPaused)
        {
            playerPrevPosition.X += World.Current.Random.Next(-5, 5);
            VantrelMidAirDamageByPlayerAttack(wound);
        }
        else if (!midAirAttack)
            enemyBehaviour.Die(wound);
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
