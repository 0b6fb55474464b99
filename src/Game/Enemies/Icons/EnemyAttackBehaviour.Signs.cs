namespace Velbrand;

// What points at a guard: the mark of his turn, the arrow at the edge of the screen and that of the first lesson.
public sealed partial class EnemyAttackBehaviour
{
    public void EnableOrDisableTurnIndicator(bool status) => enemyPatrol.TurnIndicator?.Active = status;

    public bool CanShowEnemyArrow() => enemyPatrol is { isEnemyDied: false, canFallFromBalcony: false };

    public void ShowTutorialArrow()
    {
        if (Lessons.IsFirstOpponent(enemyPatrol) && !Lessons.KnowsFirstChapter)
            enemyPatrol.TutorialArrow?.Active = true;
    }

    /// <summary>The hero did what the lesson asked.</summary>
    public void DisableTutorialArrow(bool showNextStep)
    {
        if (Lessons.IsTarget(enemyPatrol))
            Lessons.EndShot();
        DisableArrowOnWeaponChange();
    }

    public void DisableArrowOnWeaponChange()
    {
        if (Lessons.IsFirstOpponent(enemyPatrol))
            enemyPatrol.TutorialArrow?.Active = false;
    }
}
