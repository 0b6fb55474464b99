namespace Velbrand;

/// <summary>Plays the dialogues of a mission, line by line. One at a time: a new one ends the old one.</summary>
public sealed partial class DialogueController : Component
{
    /// <summary>Seconds that a written line stays.</summary>
    private const float dialogueDelay = 2.25f;

    private const string Ping = "dialogue_ping";

    [ThreadStatic] public static DialogueController? instance;

    public DialogueBox leftDialogueBox = null!, rightDialogueBox = null!, noSpeakerDialogueBox = null!;
    public Button? pauseButton, dismissButton;

    /// <summary>A dialogue runs, or stays until it is dismissed.</summary>
    public bool displaying;
    public int currentDialogueIndex;
    public bool isTyping;
    public float timeElapsed;

    private static readonly string[] chaptersWithOpening = ["L1", "L2", "L4", "L5", "L9"];

    private DialogueLine[][] levelDialogues = [];
    private DialogueBox? currentDialogueBox;
    private string currentText = "", prevSpeaker = "";
    private Routine? dialogue, typing;
    private bool canSkip, willTakeScreen;

    public delegate void Callback();

    /// <summary>A dialogue has ended, on its own or not.</summary>
    public event Callback? DialogueEndAction;

    /// <summary>A dialogue hides everything else, or will as soon as it begins: it may wait for the end of a quiet kill.</summary>
    internal bool NeedsScreen => !isHUDActive || willTakeScreen;

    /// <summary>The player reads, and walks on meanwhile. No lesson follows from what is said.</summary>
    internal bool IsReadOnTheWay => displaying && canSkip && isHUDActive && Lessons.Current is null;

    /// <summary>The button that a tap presses; null while no dialogue runs, or while the player has to do what it says.</summary>
    internal Button? WayOn => !displaying || !canSkip ? null
        : dismissButton is { Node.Active: true } everywhere ? everywhere : currentDialogueBox?.Node.Get<Button>();

    private static GameManager Manager => GameManager.Instance;

    private static LevelManager? Mission => LevelManager.Instance;

    public override void Created()
    {
        instance = this;
        levelDialogues = DialogueScript.Of(Manager.currentLevelCode);
    }

    public override void Destroyed()
    {
        if (ReferenceEquals(instance, this))
            instance = null;
    }

    /// <summary>A dialogue that the chapter does not have changes nothing: the present speaker goes on.</summary>
    /// <param name="onDialogueEnd">Called when the dialogue ends on its own.</param>
    /// <param name="isHeadExplodeSequence">At the end of the dialogue the collars of all guards explode.</param>
    /// <param name="enableTrajectory">After the first line the player learns to aim with the shoe knife.</param>
    public void DisplayDialogue(int dialogueIndex, bool ping = false, float displayDelay = 0, Callback? onDialogueEnd = null, bool disableHUD = false,
        float hudAppearDelay = 0, bool darkenScreen = false, bool isHeadExplodeSequence = false, bool enableTrajectory = false)
    {
        if (Manager.isInfiniteLevel || Mission is { missionCompleted: true } || dialogueIndex >= levelDialogues.Length)
            return;
        if (displaying)
            DismissDialogue(false);
        if (showingControls && isIdleTutorial)
            DismissControlScreen();
        displaying = true;
        willTakeScreen = disableHUD;
        dialogue = StartRoutine(Play());

        IEnumerator<Wait> Play()
        {
            yield return displayDelay;
            // No dialogue starts during a quiet kill.
            while (Mission?.playerController is { IsInCloseUp: true })
                yield return Wait.Frame;
            if (ping)
                TapSound.Play(Ping);
            if (disableHUD)
                TakeScreen(darkenScreen);
            willTakeScreen = false;
            currentDialogueIndex = dialogueIndex;
            DialogueLine[] lines = levelDialogues[dialogueIndex];
            for (int i = 0; i < lines.Length; i++)
            {
                yield return StartRoutine(Say(lines[i], CanSkip(isLastLine: i == lines.Length - 1)));
                TeachAfterLine(i);
                yield return StartRoutine(Hold());
                if (i == 0 && enableTrajectory)
                    TeachShoeKnife();
            }
            // The text of the lesson about the glasses stays. Any other talk that hides the buttons brings them back.
            if ((IsGlassesLesson && !disableHUD) || !CanAutoDismiss())
                yield break;
            yield return StartRoutine(Leave());
            if (isHeadExplodeSequence)
                Mission?.enemyController.BlowAllEnemiesInLevel();
            if (disableHUD)
            {
                hudDisabledByDialogueController = false;
                yield return StartRoutine(EnableHUDWithDelay(hudAppearDelay, null));
            }
            End();
            onDialogueEnd?.Invoke();
            DialogueEndAction?.Invoke();
        }
    }

    /// <summary>
    /// The mission begins: with its first dialogue, if that is where the chapter starts, then with its objectives. A resumed one repeats what the
    /// player was reading at the checkpoint.
    /// </summary>
    public void DisplayStartingDialogue(float delay)
    {
        Callback? showObjectives = Mission?.mainDriver is { } driver ? driver.ShowObjectives : null;
        if (levelDialogues.Length > 0 && chaptersWithOpening.Contains(Manager.currentLevelCode) && !Manager.ReloadGameplayFromSavePoint)
        {
            DisplayDialogue(0, ping: true, delay, showObjectives, disableHUD: true, darkenScreen: true);
            return;
        }
        hudDisabledByDialogueController = false;
        StartRoutine(EnableHUDWithDelay(delay, showObjectives));
        if (Manager is { ReloadGameplayFromSavePoint: true, gameSessionHandler.levelSession: { isBeingRead: true, dialogueIndex: var unread } })
            DisplayDialogue(unread, ping: true, delay);
    }

    /// <summary>Without a dialogue nothing happens: the controls may be hidden for a film.</summary>
    /// <param name="showNextStep">Goes on from the lesson about aiming to the next one.</param>
    public void DismissDialogue(bool showNextStep)
    {
        if (!displaying)
            return;
        dialogue?.Stop();
        FinishTyping();
        currentDialogueBox?.Hide();
        hudDisabledByDialogueController = false;
        End();
        EnableHUD();
        DialogueEndAction?.Invoke();
        combatTutorialShowing = false;
        if (showNextStep && Lessons.IsFirstLeap && Mission?.playerController is { IsJumping: false } hero)
            Lessons.HandOutPistol(hero);
    }

    /// <summary>The first tap completes the line, the second goes on.</summary>
    public void SkipTyping()
    {
        if (!displaying || !canSkip)
            return;
        if (isTyping)
            FinishTyping();
        else
            timeElapsed = dialogueDelay;
    }

    public void OnClickedDismissButton() => SkipTyping();

    public void DialogueTypingFinished() => isTyping = false;

    /// <summary>Waits, but not while the world stands still.</summary>
    public IEnumerator<Wait> Delay(float duration)
    {
        for (float passed = 0; passed < duration;)
        {
            yield return Wait.Frame;
            if (Mission is not { timeManager.IsPaused: true })
                passed += World.Time.Delta;
        }
    }

    private IEnumerator<Wait> Say(DialogueLine line, bool canSkip)
    {
        DialogueBox box = BoxOf(line.Who);
        // There is a moment between two speakers, even if the first one has long been gone.
        if (currentDialogueBox is { } last && prevSpeaker != line.Who)
            yield return StartRoutine(last.Node.Active ? Leave() : last.Slide(isIn: false));
        (currentDialogueBox, prevSpeaker) = (box, line.Who);
        Mission?.mainDriver?.PostponeObjectives();
        Mission?.mainDriver?.HangDetectedText();
        bool isNew = !box.Node.Active;
        box.Show(line.Who);
        box.text.WriteTextInstant("");
        ShowSkip(canSkip);
        if (isNew)
            yield return StartRoutine(box.Slide(isIn: true));

        currentText = Invariant.Upper(LocalizationManager.Instance.GetText(line.Text));
        if (line.Event.Length > 0)
            Mission?.FireTutorialAnalytics(line.Event);
        isTyping = true;
        typing = StartRoutine(box.text.WriteText(currentText));
        while (typing is { IsDone: false })
            yield return Wait.Frame;
        DialogueTypingFinished();
    }

    private IEnumerator<Wait> Hold()
    {
        for (timeElapsed = 0; timeElapsed < dialogueDelay || Lessons.IsBeingDone; timeElapsed += World.Time.Delta)
            yield return Wait.Frame;
    }

    private IEnumerator<Wait> Leave()
    {
        ShowSkip(false);
        yield return StartRoutine(currentDialogueBox!.Slide(isIn: false));
        combatTutorialShowing = false;
        currentDialogueBox.Node.Active = false;
    }

    private void FinishTyping()
    {
        if (!isTyping)
            return;
        typing?.Stop();
        typing = null;
        SoundManager.Instance.Stop(UITextTypeWriter.Sound);
        currentDialogueBox?.text.WriteTextInstant(currentText);
        isTyping = false;
    }

    private void End()
    {
        displaying = willTakeScreen = false;
        dialogue = null;
        ShowSkip(false);
        currentDialogueBox?.Node.Active = false;
        pauseButton?.Interactable = true;
        // The player no longer has to do what the dialogue asked for.
        if (isHUDActive)
            Controls.LetGo(this);
        Mission?.mainDriver?.HangDetectedText();
    }

    /// <summary>While the player has the controls, only the box itself can be tapped.</summary>
    private void ShowSkip(bool canSkip)
    {
        this.canSkip = canSkip;
        currentDialogueBox?.tapToSkipText?.Active = canSkip;
        dismissButton?.Node.Active = canSkip && !isHUDActive;
    }

    /// <summary>The hero speaks on the left.</summary>
    private DialogueBox BoxOf(string speaker) => speaker switch
    {
        "zuvek" => leftDialogueBox,
        "none" => noSpeakerDialogueBox,
        _ => rightDialogueBox,
    };
}
