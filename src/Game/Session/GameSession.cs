namespace Velbrand;

/// <summary>
/// The player's saved record: scores, campaign progress, weapons, quests and finds. In a new player's record level, xp and intel
/// are -1. During play the session handler holds the current scores.
/// </summary>
public sealed partial class GameSession
{
    /// <summary>How far the tour of the base builder got.</summary>
    public enum BaseBuilderStages
    {
        None = 0,
        StageI = 1,
        StageII = 2,
    }

    public List<InventoryModel> inventory = [];
    public ArmoryData armoryData = new();
    /// <summary>This device's record, attached when the session is loaded; it has its own file.</summary>
    public UserInfo? userInfo;
    public List<EpisodeModel> episodeData = [];
    public List<InventoryModel> baseItemsBackUp = [];
    public List<QuestModal> questsList = [];
    public List<QuestModal> ingameActiveQuests = [];

    // Scores and currencies
    public int level = -1;
    public int xp = -1;
    public long intel = -1;
    public int badges = -1;
    public long intelCap = -1;
    public int honorPoints = -1;
    public int weeklyHonorPoints;
    public int currentEnergy;

    // Server times
    public long shieldEndTime;
    public long shieldCoolDown;
    public long energyFreeTime;
    public long energyStartTime;
    public long videoWatchedTimeStamp;
    public long nextQuestRefrestTime;

    // The current day
    public long currentDayCollectedIndex;
    public int currentDayActiveTime;
    public string currentDateString = "";

    // Leaderboard and league
    public long leaderBoardScore;
    public long oldLeaderBoardScore;
    public bool lbResponseRecieved;
    public int userRank;
    public int oldUserRank;
    public int lbId;
    public int lbOldId;
    public string currentLeagueid = "";
    public int currentLeagueRank;
    public long currentLeagueEndTimeStamp;

    // Store: lists of codes, separated by commas
    public string purchasedPacks = "";
    public string offersShown = "";
    public string offersRedeemed = "";

    // The player's names
    public string GuestProfileName = "";
    public string GuestName = Preferences.Player.Text("GuestName");
    public bool nameEdited;

    // The campaign
    public int highestLevel;
    public int campaignWinStreakCount;
    public bool HardModePlayed;
    public bool showHardModePopUp = true;
    public bool displayedHMPopUp;
    public List<CollectibleObjectModal> allCollections = [];
    public List<string> cutSceneCodes = [];

    // The saved checkpoint
    public string currentSavedLevelCode = "";
    public int LevelRetryCount;
    public int playerDeathCount;
    public int genericCheckpointX;
    public int genericCheckPointy;

    // Raids
    public int attacksWon;
    public int defenseWon;
    public string recentBattleAttackId = "";
    public string recentBattleDefenceId = "";

    /// <summary>When the session was last saved, by the device's clock.</summary>
    public int localTimeStamp;
    public BaseBuilderStages bbCompletedStage;

    // Unused values of servers and older files, which are kept in the file
    public long enemiesKilled;
    public long heroDeaths;
    public long easyModeGameTime;
    public long hardModeGameTime;
    public int chamberThemeNumber = -1;
    public int defaultShieldAdded;
    public int adNetTwoAdDisplayedCount;
    public int adNetOneAdDisplayedCount;
    public int totalAdsDisplayedCount;
    public int adNetThreeAdDisplayedCount;
    public int gsRows = 4;
    public int currentChestCycleIndex;
    public int pvpWinStreakCount;
    public int questRewardsPoints;
    public int questBriefCaseIndex;
    public int newBaseID;

    /// <summary>Whether the player has not begun to play.</summary>
    public bool IsNew => this is { level: -1, xp: -1, intel: -1 };

    /// <summary>Whether the hideout is built, and its tour over.</summary>
    internal bool IsBaseBuilt => BBCompletedStage == BaseBuilderStages.StageII;

    public BaseBuilderStages BBCompletedStage
    {
        get => GameConstants.SKIP_TUTORIAL ? BaseBuilderStages.StageII : bbCompletedStage;
        set => bbCompletedStage = value;
    }

    public void AddPurchasedPack(string objectCode) => purchasedPacks = Append(purchasedPacks, objectCode);

    public void AddOfferShown(string offerCode) => offersShown = Append(offersShown, offerCode);

    public void AddOfferRedeemed(string offerCode) => offersRedeemed = Append(offersRedeemed, offerCode);

    public void SetVideoWatchedTime() => videoWatchedTimeStamp = ServerTimer.Instance.ServerTimeStamp;

    private static string Append(string list, string code) => list.Length == 0 ? code : $"{list},{code}";

    /// <summary>All codes of both lists, each once.</summary>
    private static string Join(string one, string other) =>
        string.Join(',', one.Split(',').Union(other.Split(',')).Where(static code => code.Length > 0));
}
