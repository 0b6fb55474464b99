namespace Velbrand;

/// <summary>The mentor says what to do: a panel that slides in from the right for a while.</summary>
public sealed class ObjectiveSlide : HudPart
{
    private const float SlideTime = 0.15f, SlideStays = 8, SlideShown = 0;

    /// <summary>Seconds for which the panel shows what has just been counted, before it says what to do next.</summary>
    private const float CountStays = 3;

    /// <summary>The height of the objective's line, with and without a second one below it.</summary>
    private const float HalfPanel = 66, WholePanel = 122;

    /// <summary>The aim of the first chapter; its objectives come once something has been achieved.</summary>
    private const string FirstAim = "Find your gear and get out.";

    /// <summary>The aim once every objective is done or out of reach. In chapter 5 the professor is still above the hero then.</summary>
    private static string LastAim => Manager.currentLevelCode == "L5" ? "Find the professor." : "Find the way out.";

    public Node campaignObjectivesPopUp = null!;
    public Label dalmerHint = null!, dalmerHint2 = null!;

    /// <summary>Says what the second line counts.</summary>
    public Node? stealthCaption;

    /// <summary>The objective is done.</summary>
    public Node tick = null!;
    public Colour todo, done;

    /// <summary>The mentor's button.</summary>
    public Node DalmerView = null!;

    private Tween? mover;
    private bool movingToStatus;
    private double praisedUntil;
    private Objective? shown;

    private Area Slide => campaignObjectivesPopUp.Area!;

    private static ObjectiveController? Objectives => Mission?.objectiveController;

    public override void Created() => HideAtOnce();

    /// <summary>Something was achieved: the next objective is shown as soon as nobody speaks.</summary>
    public void UpdateHintText()
    {
        RefrestStealthCount();
        if (Objectives is not { levelObjectives: { } all, currentObjectiveIndex: var index } objectives
            || index >= all.Length && objectives.Credited is not { IsDone: true })
            return;
        WriteHint();
        CancelLater(SayWhatIsNext);
        CancelLater(ShowObjectivesInTurn);
        if (Dialogues is { displaying: true })
            ShowObjectivesInTurn();
        else
            Later(1, ShowObjectivesInTurn);
    }

    public void ShowObjectives()
    {
        if (Manager.currentLevelCode == "L2A")
        {
            DalmerView.Active = false;
            return;
        }
        Dialogues?.DialogueEndAction -= ShowObjectives;
        CancelLater(HideObjectivesPopUp);
        // The lesson about the glasses needs the screen: its target may be behind the panel. After a defeat there is nothing to do any more.
        if (Objectives is not { levelObjectives: not null } || Mission is { arTutorialEnabled: true } or { missionCompleted: true })
            return;
        // One thing at a time: first the player reads the dialogue and learns how to move.
        if (Dialogues is { showingControls: true } or { displaying: true } || Driver.showingCutscene || World.Time.Now < praisedUntil)
        {
            CancelLater(ShowObjectives);
            Later(1, ShowObjectives);
            return;
        }
        WriteHint();
        MoveObjectiveSlide(true);
        Later(SlideStays, HideObjectivesPopUp);
        CancelLater(SayWhatIsNext);
        Later(CountStays, SayWhatIsNext);
    }

    /// <summary>The hero goes on from a checkpoint: what the panel says may belong to a later moment.</summary>
    public void RewriteHint() => WriteHint();

    /// <summary>Something was counted.</summary>
    public void RefrestStealthCount()
    {
        if (shown is { } objective)
            dalmerHint2.Text = $"{objective.completedCount}/{objective.totalCount}";
    }

    public void OnDalmerButtonClick()
    {
        if (!campaignObjectivesPopUp.Active)
        {
            ShowObjectives();
            return;
        }
        CancelLater(HideObjectivesPopUp);
        MoveObjectiveSlide(false);
    }

    public void HideObjectivesPopUp() => MoveObjectiveSlide(false);

    /// <summary>A dialogue needs the place of the objectives: they return when it is over.</summary>
    public void PostponeObjectives()
    {
        if (!campaignObjectivesPopUp.Active || Dialogues is not { } dialogues)
            return;
        CancelLater(HideObjectivesPopUp);
        MoveObjectiveSlide(false);
        dialogues.DialogueEndAction -= ShowObjectives;
        dialogues.DialogueEndAction += ShowObjectives;
    }

    /// <summary>Words over a guard would lie under the panel: it makes way, and comes back after them.</summary>
    internal void MakeWayForPraise(float seconds)
    {
        praisedUntil = World.Time.Now + seconds;
        if (!campaignObjectivesPopUp.Active)
            return;
        HideObjectivesPopUp();
        ShowObjectives();
    }

    public void MoveObjectiveSlide(bool status)
    {
        if (mover is { IsDone: false } && movingToStatus == status || !status && !campaignObjectivesPopUp.Active)
            return;
        mover?.Destroy();
        movingToStatus = status;
        campaignObjectivesPopUp.Active = true;
        mover = Slide.SlideTo(Slide.AnchoredPosition with { X = status ? SlideShown : Slide.Width }, SlideTime).Ease(Ease.Linear)
            .Then(() => campaignObjectivesPopUp.Active = movingToStatus);
    }

    /// <summary>A dialogue may have begun meanwhile.</summary>
    private void ShowObjectivesInTurn()
    {
        if (Dialogues is not { displaying: true } dialogues)
        {
            ShowObjectives();
            return;
        }
        dialogues.DialogueEndAction -= ShowObjectives;
        dialogues.DialogueEndAction += ShowObjectives;
    }

    internal void HideAtOnce()
    {
        mover?.Destroy();
        mover = null;
        Slide.AnchoredPosition = Slide.AnchoredPosition with { X = Slide.Width };
        campaignObjectivesPopUp.Active = false;
    }

    private void SayWhatIsNext()
    {
        // A dialogue may have taken its place before anybody could read the count.
        if (!campaignObjectivesPopUp.Active || Objectives is not { Credited: not null } objectives)
            return;
        objectives.Credited = null;
        WriteHint();
    }

    private void WriteHint()
    {
        bool isFirstAim = Manager.currentLevelCode == "L1" && Objectives is { currentObjectiveIndex: 0 };
        shown = isFirstAim ? null : Objectives?.Credited ?? Objectives?.Next;
        dalmerHint.Text = "• " + LocalizationManager.Instance.Translate(isFirstAim ? FirstAim : shown?.description ?? LastAim);
        bool isDone = shown is { IsDone: true }, isCounted = shown is { totalCount: > 1 };
        dalmerHint.Colour = isDone ? done : todo;
        tick.Active = isDone;
        dalmerHint2.Node.Active = isCounted;
        stealthCaption?.Active = shown is { objectiveType: ObjectiveType.StealthKill };
        // Alone, the objective stands in the middle of the panel.
        dalmerHint.Node.Area!.Height = isCounted ? HalfPanel : WholePanel;
        RefrestStealthCount();
    }
}
