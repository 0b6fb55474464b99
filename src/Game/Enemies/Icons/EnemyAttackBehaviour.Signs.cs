namespace Velbrand;

// What points at him: the mark of his turn, the arrow at the edge of the screen and that of the first lesson.
public sealed partial class EnemyAttackBehaviour
{
    private bool IsFirstPupil => enemyPatrol.id == 1 && IsFirstLevel;

    private static bool IsFirstLevel => GameManager.Instance.currentLevelCode == "L1";

    public void EnableOrDisableTurnIndicator(bool status) => enemyPatrol.TurnIndicator?.Active = status;

    public bool CanShowEnemyArrow() => enemyPatrol is { isEnemyDied: false, canFallFromBalcony: false };

    public void ShowTutorialArrow()
    {
        if (IsFirstPupil && GameManager.Instance.gameSessionHandler.userInfo is not { firstLevelTutorialFinished: true })
            enemyPatrol.TutorialArrow?.Active = true;
    }

    /// <summary>The hero did what the lesson asked.</summary>
    public void DisableTutorialArrow(bool showNextStep)
    {
        if (IsFirstLevel && enemyPatrol.id == 4 && DialogueController.instance is { displaying: true, currentDialogueIndex: 24 or 25 or 28 } talk)
        {
            talk.isHUDActive = false;
            talk.DismissDialogue(false);
        }
        DisableArrowOnWeaponChange();
    }

    public void DisableArrowOnWeaponChange()
    {
        if (IsFirstPupil)
            enemyPatrol.TutorialArrow?.Active = false;
    }
}
