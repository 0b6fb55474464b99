namespace Velbrand;

// How far the lessons of the first chapters are, and who speaks them.
public sealed partial class PlayerControl
{
    public bool lastCombatTutorialShown, tutorialShownInL2, showDashStep, midairPauseStepShown, showJumpLoopStep, canShowJumpLoop;
    public int pauseLoopStepCount, jumpLoopStepCount;
    public bool shootLearned, shoeKinfeStep, showDamageStep;
    public bool showImmuneStep = true;
    /// <summary>Where the first jump is to land, and the curve that shows it.</summary>
    public Vector3 trajectoryL1EndPoint;
    public Node? jumpTutorialTrajectory;
    public bool spawnVantrel;
    public bool canTouchUIObject = true;

    private static DialogueController? Teacher => DialogueController.instance;

    private static int Chapter => GameManager.Instance.currentChapterIndex;

    /// <summary>What was said last.</summary>
    private static int Lesson => Teacher?.currentDialogueIndex ?? 0;

    private static void Say(int dialogue) =>
        Teacher?.DisplayDialogue(dialogue, ping: false, displayDelay: 0, null, disableHUD: true, hudAppearDelay: 0, darkenScreen: false);

    /// <summary>Without the pistol he is told how to take it; with it he sees whom to shoot.</summary>
    private void EndFirstLeap(DialogueController lesson)
    {
        bool hasPistol = weaponType == WeaponType.Gun;
        lesson.DismissDialogue(!hasPistol);
        if (hasPistol)
            Mission?.enemyController.ShowTutorialArrow();
    }
}
