namespace Velbrand;

/// <summary>What is being played, and what one scene leaves for the next.</summary>
public sealed partial class GameManager
{
    public LevelStates levelStates = new();
    public GamePlayType gamePlayType;

    /// <summary>The campaign level being played, such as "L1".</summary>
    public string currentLevelCode = "";
    public int currentChapterIndex = 1;
    public bool hardLevelSelected;

    /// <summary>The layout being loaded or played, such as "Level7_1".</summary>
    public string currentBaseName = "";
    public int currentBaseID = -1;

    /// <summary>The endless arcade mode.</summary>
    public bool isInfiniteLevel;
    public bool isLevel2ATutorial;

    // Going on at a checkpoint
    public bool ReloadGameplayFromSavePoint;
    public bool restoreFromCheckpoint;
    public bool checkingRevive;
    public bool isRestartingMission;

    // Level 7 has two parts; this goes from the first into the second.
    public bool extenedGamePlayLevel;
    public List<ArmoryModel> tempLevelArmories = [];
    public int lv7UsedarCount;
    public int lv7PlayerHealth;
    public int lv7PlayerArmor;
    public int lv7UmbrellaHealth;

    /// <summary>The replay being recorded or played; none where the scene has none.</summary>
    public ReplayManager? replayManager;

    // For the menus
    /// <summary>Number of the level just completed.</summary>
    public int recentCompletedLevel;
    public bool showChapterUnlockAnimation;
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
