namespace Velbrand;

// How far the lessons of the first chapters are, and who speaks them.
public sealed partial class PlayerControl
{
    public bool lastCombatTutorialShown, tutorialShownInL2, showDashStep, midairPauseStepShown, showJumpLoopStep, canShowJumpLoop;
    public int pauseLoopStepCount;
    public bool shootLearned, shoeKinfeStep, showDamageStep;
    public bool showImmuneStep = true;
    /// <summary>Where the first jump is to land, and the curve that shows it.</summary>
    public Vector3 trajectoryL1EndPoint;
    public Node? jumpTutorialTrajectory;
    public bool spawnVantrel;
    public bool canTouchUIObject = true;

    private int jumpLoopStepCount;

    private static DialogueController? Teacher => DialogueController.instance;

    private static int Chapter => GameManager.Instance.currentChapterIndex;
}
