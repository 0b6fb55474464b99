namespace Velbrand;

// The parts of the mission's interface, and the names by which the rest of the game reaches them.
public sealed partial class MainDriver
{
    public Films films = null!;
    public Veil veil = null!;
    public Glasses glasses = null!;
    public ARTutorial aRTutorial = null!;
    public Countdown countdown = null!;
    public FightClocks clocks = null!;
    public DetectionBar detection = null!;
    public HealthHud health = null!;
    public Banners banners = null!;
    public ObjectiveSlide objectives = null!;
    public MissionBottomHudController missionBottomHUD = null!;

    // Films

    /// <summary>A film or a picture covers the game.</summary>
    public bool showingCutscene => films.IsOn || veil.IsPictureOn;

    public bool videoPreparing => films.videoPreparing;

    /// <summary>Also while the screen turns dark for a film, and light again.</summary>
    internal bool IsGameHidden => videoPreparing || !canvas.On || cutsceneBgFadeImage.Node.Active;

    public string currentCutsceneCode => films.currentCutsceneCode;

    public Node skipButton => films.skipButton;

    public event Action<Node?>? CutSceneDismissed
    {
        add => films.CutSceneDismissed += value;
        remove => films.CutSceneDismissed -= value;
    }

    /// <param name="levelEndCutscene">The mission is won when it is over.</param>
    /// <param name="subtitlesIndex">Below 0: none.</param>
    public void ShowCutsceneVideo(string sceneCode, float delay, bool levelEndCutscene, int subtitlesIndex) =>
        films.Play(sceneCode, delay, levelEndCutscene, subtitlesIndex);

    public void PlayVideo(string sceneCode) => films.Play(sceneCode, 0, -1);

    public void SkipVideoAction() => films.OnMovieFinished();

    // Black screens and pictures

    public Image cutsceneImage => veil.cutsceneImage;

    public Image cutsceneBgFadeImage => veil.cutsceneBgFadeImage;

    public void ShowCutScene(string scenecode)
    {
        films.currentCutsceneCode = scenecode;
        veil.ShowPicture(scenecode);
    }

    /// <summary>The hero rides a lift: it gets dark, and light again.</summary>
    public void FadeInDarkBg() => veil.Darken(1);

    /// <summary>On stairs one still sees where he is going.</summary>
    internal void DimForStairs() => veil.Darken(0.75f);

    // Glasses

    public int ArModeHackLimit
    {
        get => glasses.ArModeHackLimit;
        set => glasses.ArModeHackLimit = value;
    }

    public int ArModeHackCount
    {
        get => glasses.ArModeHackCount;
        set => glasses.ArModeHackCount = value;
    }

    public bool inTransitionToArMode
    {
        get => glasses.inTransitionToArMode;
        set => glasses.inTransitionToArMode = value;
    }

    public Button arButton => glasses.arButton;

    public Label ArHackCountText => glasses.ArHackCountText;

    public bool CanHackInArMode() => glasses.HasFreeCharge;

    public int GetARAmmoCount() => glasses.ChargesLeft;

    /// <param name="count">Charges left.</param>
    public void SetARAmmoCount(int count) => glasses.UseCharges(ArModeHackLimit - count);

    /// <summary>A device has been hacked.</summary>
    public void UpdateArModeHackCount() => glasses.UseCharges(ArModeHackCount + 1);

    /// <summary>Gives charges back.</summary>
    public void ReduceArHackCount(int count) => glasses.UseCharges(Math.Max(0, ArModeHackCount - count));

    public void IncreaseArHackLimit() => glasses.IncreaseArHackLimit();

    /// <summary>Shows a number other than the charges.</summary>
    public void UpdateArHackCount(int count) => ArHackCountText.Number = Math.Max(0, count);

    public void SetArButtonInteractable(bool status) => glasses.SetArButtonInteractable(status);

    public void OnARClicked() => glasses.OnARClicked();

    public void DisableARMode() => glasses.DisableARMode();

    public void EnableArButtonAfterHack() => glasses.EnableArButtonAfterHack();

    // Clocks

    public bool isSelfDestructionMode
    {
        get => countdown.isSelfDestructionMode;
        set => countdown.isSelfDestructionMode = value;
    }

    public Node CombatTimerPanel => clocks.CombatTimerPanel;

    public Node SearchModeAlertPanel => clocks.SearchModeAlertPanel;

    public void ShowCountDownTimer() => countdown.BeginAlarm();

    /// <summary>The base will blow up, and the way out opens.</summary>
    public void ShowLevelShutDownTimer()
    {
        countdown.BeginSelfDestruction();
        World.Find("LevelFinishTrigger")?.Find("LevelFinish")?.Active = true;
    }

    public void DisableCountDownTimer() => countdown.End();

    public void EnableRedAlertForCanvas() => countdown.ShowRedLight(true);

    public void DisableRedAlertForCanvas()
    {
        if (!isSelfDestructionMode)
            countdown.ShowRedLight(false);
    }

    public void ShowCombatTimerText() => clocks.ShowTurn();

    /// <param name="time">Seconds left of the hero's turn.</param>
    public void UpdateCombatTimerText(float time) => clocks.WriteTurn(time);

    public void DisableCombatTimerText() => CombatTimerPanel.Active = false;

    public void ShowSearchModeTimerText() => clocks.ShowSearch();

    /// <param name="time">Seconds until the guards stop looking for the hero.</param>
    public void UpdateSearchModeTimerText(float time) => clocks.WriteSearch(time);

    public void DisableSearchModeTimerText() => SearchModeAlertPanel.Active = false;

    // The bar of the cameras

    public void ChangeIncrementState(bool value) => detection.incrementDetectionProgress = value;

    public float GetCameraTimerProgressValue() => detection.cameraProgressFill.Fill;

    public void ResetCameraProgress() => detection.cameraProgressFill.Fill = 0;

    // Banners

    public Node playerDetectedText => banners.playerDetectedText;

    /// <summary>A fight begins.</summary>
    public void ShowPlayerDetectedText() => banners.ShowDetected();

    /// <summary>Somebody begins or stops speaking above the banner.</summary>
    public void HangDetectedText() => banners.HangDetected();

    public void DisablePlayerDetectedText() => banners.HideDetected();

    public void DisableRedAlertAndDetectedText()
    {
        DisablePlayerDetectedText();
        DisableRedAlertForCanvas();
    }

    public void ShowCheckPointPopUp() => banners.ShowCheckPointPopUp();

    /// <summary>The hero has found something for the player's collection.</summary>
    internal void ShowFind(string collectible) => banners.ShowFind(collectible);

    /// <summary>News would lie over other news or over a close-up, or nobody would see it.</summary>
    internal bool MustNewsWait => banners.MustWait;

    /// <summary>Hangs up a note, for the caller to write on.</summary>
    internal QuestPopUp? HangNote() => banners.HangNote();

    /// <summary>A close-up begins.</summary>
    internal void PutAwayNews() => banners.PutAwayNews();

    // What the hero carries

    public void refreshLockables(bool withAnim)
    {
        missionBottomHUD.Refresh();
        // Where the hero stands, a lock is checked again when its point is switched on.
        foreach (EventSource point in World.FindAll<EventSource>())
        {
            if (point is not { playerOnCol: true, collisionsNeeded: false })
                continue;
            point.Node.Active = false;
            point.Node.Active = true;
        }
    }

    /// <summary>The hero has used something at a lock. The cells may be hidden by a dialogue meanwhile.</summary>
    public void deductLockables() => StartRoutine(missionBottomHUD.Deduct());

    // Objectives

    public void ShowObjectives() => objectives.ShowObjectives();

    /// <summary>Something was achieved.</summary>
    public void UpdateHintText() => objectives.UpdateHintText();

    /// <summary>The hero goes on from a checkpoint.</summary>
    public void RewriteHint() => objectives.RewriteHint();

    /// <summary>Something was counted.</summary>
    public void RefrestStealthCount() => objectives.RefrestStealthCount();

    /// <summary>A dialogue needs the place of the objectives.</summary>
    public void PostponeObjectives() => objectives.PostponeObjectives();

    internal void MakeWayForPraise(float seconds) => objectives.MakeWayForPraise(seconds);

    // Health

    public Lives? lives => health.lives;

    public Node? playerArmor => health.playerArmor;

    public Image? armorLifeProgress => health.armorLifeProgress;

    public bool armorUnlocked
    {
        get => health.armorUnlocked;
        set => health.armorUnlocked = value;
    }

    internal bool HasArmour => health.HasArmour;

    public void ShowHurtEffect(int damageTaken) => health.ShowHurtEffect(damageTaken);

    public void PartitionHealthBar(float totalHP, Node parent) => health.PartitionHealthBar(totalHP, parent);
}
