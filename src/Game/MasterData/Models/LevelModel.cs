namespace Velbrand;

/// <summary>
/// A campaign level. The catalogue fills what the level is, the player's session what he reached in it.
/// </summary>
public partial class LevelModel : OWBaseModal
{
    public string difficultyType = "";
    public string region = "";
    /// <summary>Name of the chapter.</summary>
    public string episodeName = "";
    public Vector2 position;
    public Objective[] AllObjectives = [];
    public bool levelUnlocked;
    /// <summary>Unlocked and not opened yet.</summary>
    public bool isRecentlyunlocked;
    public bool badgesRewarded;
    public bool bluePrintsRewarded;
    public int stars;
    /// <summary>Names of the collectibles found, separated by commas.</summary>
    public string collectiblesCollected = "";
    public string weaponsUnlocked = "";
    public CampaignLevelReward[] starRewards = [];
    public List<RecomedWeapons>? recomedWeapons;
    public DifficultyType completedLevelType;
    public float checkPointPositionX;
    public float checkPointPositionY;
    public int levelStealthKillCount;
    public int levelCheckPointRetryCount;
    public string levelRating = "";
    public string hardLevelRating = "";
    public long easyLBScore;
    public long hardLBScore;
    /// <summary>Seconds a good player needs.</summary>
    public int easyOptimalTime;
    public int hardOptimalTime;
}

/// <summary>What a number of stars in a level is worth.</summary>
public sealed class CampaignLevelReward
{
    public int requiredStars;
    public string intelReward = "";
    public string badgesReward = "";
    public string xpReward = "";
    public string bluePrintStr = "";
}

/// <summary>A weapon the mission brief recommends, at the level it recommends.</summary>
public sealed class RecomedWeapons
{
    public string weaponCode = "";
    public int weaponLevelNo;
}
