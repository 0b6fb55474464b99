namespace Velbrand;

// How far the lessons of the first chapters are, and who speaks in them.
public sealed partial class PlayerControl
{
    internal Taught Taught { get; private set; } = new();

    // The names by which scripts know what the lessons remember
    public bool lastCombatTutorialShown { get => Taught.Practice; set => Taught.Practice = value; }
    public bool tutorialShownInL2 { get => Taught.UnderFire; set => Taught.UnderFire = value; }
    public bool midairPauseStepShown { get => Taught.Pause; set => Taught.Pause = value; }
    public int pauseLoopStepCount { get => Taught.Pauses; set => Taught.Pauses = value; }
    public bool canShowJumpLoop { get => Taught.RepeatsLeap; set => Taught.RepeatsLeap = value; }
    public bool showJumpLoopStep { get => Taught.HasLeapt; set => Taught.HasLeapt = value; }
    public bool showDashStep { get => Taught.DashIsNext; set => Taught.DashIsNext = value; }
    public bool shoeKinfeStep { get => Taught.TakesShoeKnife; set => Taught.TakesShoeKnife = value; }
    public bool showDamageStep { get => Taught.ExplainsHit; set => Taught.ExplainsHit = value; }
    public bool actionFromMidair { get => Taught.ActsFromPause; set => Taught.ActsFromPause = value; }
    public bool showImmuneStep { get; set; } = true;

    /// <summary>Where the first jump is to land.</summary>
    public Vector3 trajectoryL1EndPoint;

    internal JumpArc JumpArc => field ??= new(this);

    internal FightLesson FightLesson => field ??= new(this);

    private static DialogueController? Teacher => DialogueController.instance;

    private static int Chapter => GameManager.Instance.currentChapterIndex;

    public void DrawCurve(Vector3 endPosition, float height, int segments, bool combatGradient) =>
        JumpArc.Draw(endPosition, height, segments, combatGradient);

    public void RemoveCurveLine() => JumpArc.Remove();

    /// <summary>Shown once there is a text about it, and the hero stands far enough away.</summary>
    public IEnumerator<Wait> DrawCurveTrajectoryInTutorial(Vector3 endPosition, float delay)
    {
        yield return delay;
        if (Lessons.IsFirstLeap)
            DrawCurve(endPosition, 26, 29, combatGradient: true);
        else if (Lessons.IsUnderFire && MathF.Abs(endPosition.X - Node.Place.X) >= 15)
            DrawCurve(endPosition, 6, 30, combatGradient: false);
    }
}
