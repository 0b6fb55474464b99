namespace Velbrand;

/// <summary>The level being played, and other values that one scene leaves for the next.</summary>
public sealed partial class GameManager
{
    public LevelStates levelStates = new();
    public GamePlayType gamePlayType;

    /// <summary>The campaign level being played, such as "L1".</summary>
    public string currentLevelCode = "";
    public int currentChapterIndex = 1;

    /// <summary>The layout being loaded or played, such as "Level7_1".</summary>
    public string currentBaseName = "";
    public int currentBaseID = -1;

    /// <summary>The endless arcade mode.</summary>
    public bool isInfiniteLevel;
    public bool isLevel2ATutorial;

    // Resuming at a checkpoint
    public bool ReloadGameplayFromSavePoint;
    public bool restoreFromCheckpoint;
    public bool checkingRevive;
    public bool isRestartingMission;

    /// <summary>What the hero takes from the first part of level 7 into the second; null everywhere else.</summary>
    public Crossing? Crossing => gameSessionHandler?.levelSession.crossing is { } crossing && crossing.layout == currentBaseName ? crossing : null;

    /// <summary>The second part is being played, whether the hero went there or was put there.</summary>
    internal bool IsInSecondPart => currentBaseName is "Level7_2" or "Level7_2_1";

    public bool extenedGamePlayLevel => Crossing is not null;
    public List<ArmoryModel> tempLevelArmories => Crossing?.weapons ?? [];
    public int lv7UsedarCount => Crossing?.usedCharges ?? 0;
    public int lv7PlayerHealth => Crossing?.health ?? 0;
    public int lv7PlayerArmor => Crossing?.armour ?? 0;
    public int lv7UmbrellaHealth => Crossing?.UmbrellaHealth ?? 0;

    /// <summary>The replay being recorded or played; null where the scene has none.</summary>
    public ReplayManager? replayManager;

    // For the menus
    /// <summary>Number of the level just completed.</summary>
    public int recentCompletedLevel;

    /// <summary>Its stars were stamped on the map. They are only news the first time, and the map can be shown again before the next mission.</summary>
    internal bool areStarsStamped;

    /// <summary>The chapter whose lock falls when the main menu appears; 0: none.</summary>
    internal int OpeningChapter { get; private set; }

    /// <summary>Set when the level just completed has opened the next chapter, until its lock has fallen.</summary>
    public bool showChapterUnlockAnimation
    {
        get => OpeningChapter != 0;
        set => OpeningChapter = value ? recentCompletedLevel + 1 : 0;
    }

    public bool isBaseModeActive = true;
    public bool isPvpTutorialShowing;
    public bool lbScoreChanged;
    public string currentLeaderBoardGuestName = "";

    public string CurrentBaseName
    {
        get => currentBaseName;
        set => currentBaseName = value;
    }

    public int CurrentBaseID
    {
        get => currentBaseID;
        set => currentBaseID = value;
    }
}
