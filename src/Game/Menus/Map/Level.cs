namespace Velbrand;

/// <summary>A level on the map: locked, waiting, or done with its stars.</summary>
public sealed partial class Level : Component
{
    /// <summary>How many levels each part of the map has.</summary>
    internal const int LevelsOfPart = 8;

    public Node lockedLevel = null!, currentLevel = null!;
    public Node? flickerLines, glowRing, canvasTransform;
    public Node starPanel = null!, unlockIcon = null!, currentIcon = null!;

    /// <summary>The choice of the difficulty opens on the left.</summary>
    public bool displayAlertOnLeft;
    public Image[] stars = [];
    public Sprite? hardStarSprite, starSprite, failStarSprite;
    public Image levelIcon = null!;
    public Sprite? crosshair, badge;
    public string episodeCode = "";

    /// <summary>For example "L7".</summary>
    public string levelCode = "";
    public Button button = null!;
    public Label levelNoText = null!;

    /// <summary>The marker that flies here from the previous level when that was won.</summary>
    public Node? flight;
    public Node? tutorialArrow;

    /// <summary>The lit line to the next level. Its parent is the unlit line.</summary>
    public Node? lineGlow;
    public int levelNo;
    public LevelModel? levelModel;
    public EpisodeModel? episodeModel;
    public bool isAnimationStarted;

    /// <summary>Seconds of the flight.</summary>
    public float duration;

    /// <summary>Raised with the place of the level that the camera goes close to.</summary>
    [field: ThreadStatic] public static event Action<Vector2>? OnCameraZoomIn;

    [field: ThreadStatic] public static event Action? OnCameraZoomOut;

    /// <summary>Never raised: the level moves the strip of chapters itself.</summary>
    public static event Action<int> OnChapterCompleted
    {
        add { }
        remove { }
    }

    /// <summary>Raised with the next level's code, the previous level's place, and the line between them.</summary>
    [field: ThreadStatic] public static event Action<string, Vector3, Node?>? OnNextLevelUnlocked;

    private static GameManager Manager => GameManager.Instance;

    private static int Reached => Manager.gameSessionHandler.CurrentCampaignLevel;

    private static CampaignLevelsManager? Map => MainCanvas.MainCanvasInstance?.campaignLevelsManager;

    /// <summary>Whether the level must be reached first. Where a button leads to the map, levels cannot be skipped.</summary>
    private static bool HasLocks => GameConstants.ENABLE_MAP_LEVEL_LOCK_SYSTEM || Map is { locksLevels: true };

    public override void Enabled()
    {
        OnNextLevelUnlocked += NextLevel;
        if (IsNext)
            CurrentLevelAnimation();
        // The player may have left the map before the next level had opened.
        else if (levelModel is not null && levelNo >= Reached - 1)
            SetLevelInfo();
    }

    public override void Disabled()
    {
        OnNextLevelUnlocked -= NextLevel;
        // The player may have tapped the level and left before the choice opened.
        CancelAllLater();
        isAnimationStarted = false;
        flight?.Active = false;
    }

    public override void FirstFrame()
    {
        episodeModel = CampaignLevels.Episode;
        levelModel = CampaignLevels.Level(levelCode);
        levelNo = CampaignLevels.NumberOf(levelCode) ?? 0;
        levelNoText.Text = levelNo < 10 ? $"0{levelNo}" : Invariant.Text(levelNo);
        if (levelModel is not null)
            SetLevelInfo();
        else if (HasLocks)
        {
            ShowLocked();
            unlockIcon.Active = false;
            button.Interactable = false;
        }
        if (HasLocks)
            return;
        ShowOpen();
        starPanel.Active = levelNo < Reached;
    }

    /// <summary>Shows the level's state, and plays the animation when it has just changed.</summary>
    public void SetLevelInfo()
    {
        LevelModel? next = IsLast ? null : CampaignLevels.Level($"L{levelNo + 1}");
        if (levelNo == Reached)
            SetCampaignLevel();
        else if (levelNo == Reached - 1 && next is { isRecentlyunlocked: false })
            NextLevelUnlock();
        else
        {
            SetNoramalLevel();
            if (levelNo == Manager.recentCompletedLevel && !Manager.areStarsStamped)
                Later(StarsDelay, LevelCompleted);
        }
    }

    /// <summary>Shows this level as the next one to play.</summary>
    public void SetCampaignLevel()
    {
        if (levelModel is { isRecentlyunlocked: true })
        {
            ShowCurrent();
            Later(OpeningDelay, CurrentLevelAnimation);
            return;
        }
        ShowLocked();
        if (levelNo % LevelsOfPart == 1)
            Later(OpeningDelay, PlayUnlockAnimAfterZoomIn);
    }

    /// <summary>Shows this level as won, with its stars.</summary>
    public void SetNoramalLevel()
    {
        ShowOpen();
        EnableStars(levelModel?.stars ?? 0);
    }

    public void EnableStars(int starCount)
    {
        starPanel.Active = true;
        Sprite? won = levelModel?.completedLevelType == DifficultyType.Hard ? hardStarSprite : starSprite;
        for (int i = 0; i < stars.Length; i++)
            stars[i].Sprite = i < starCount ? won : failStarSprite;
    }

    /// <summary>The level is open, and the next one to play.</summary>
    private bool IsNext => levelModel is { isRecentlyunlocked: true } && levelNo == Reached;

    /// <summary>Whether this is the campaign's last level.</summary>
    private bool IsLast => Manager.owDataHolder.GetLevel($"L{levelNo + 1}") is null;

    private void ShowLocked()
    {
        lockedLevel.Active = true;
        currentLevel.Active = starPanel.Active = false;
    }

    private void ShowCurrent()
    {
        lockedLevel.Active = starPanel.Active = unlockIcon.Active = false;
        currentLevel.Active = currentIcon.Active = true;
        (levelIcon.Sprite, levelIcon.Colour) = (crosshair, Colour.White);
        button.Interactable = true;
    }

    private void ShowOpen()
    {
        lockedLevel.Active = starPanel.Active = false;
        currentLevel.Active = true;
        ShowDone();
        lineGlow?.Active = true;
        lineGlow?.Parent?.Get<Image>()?.On = false;
        button.Interactable = true;
    }

    private void ShowDone()
    {
        currentIcon.Active = false;
        unlockIcon.Active = true;
        (levelIcon.Sprite, levelIcon.Colour) = (badge, Colour.Black);
    }
}
