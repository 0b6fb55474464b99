namespace Velbrand;

/// <summary>The values that hold for the whole game.</summary>
public sealed class OWMasterValues
{
    private const int OneDay = 86400;

    public int intelRate;
    public int assetVersion;
    /// <summary>Seconds of a raid.</summary>
    public int battleTime;
    public int playTestLevel;
    public int defaultHonorPoints;
    public int defaultEnergy;
    public int lvl_TotalAttack;
    public int lvl_TotalDefense;
    public int lvl_TotalStealth;
    public int videoIntelReward;
    public int videoEnergyReward;
    /// <summary>Seconds between two rewarded videos.</summary>
    public int videoCoolDownTime;
    public int pvpUnlockLevel;
    public int playerHealth;
    /// <summary>Damage of a guard's punch.</summary>
    public int enemyPunchDamage;
    public int playerKickDamage;
    /// <summary>Health given back by a revive.</summary>
    public int revive;
    public int medikitHealth;
    /// <summary>Points for a killed enemy.</summary>
    public int enemyKillPoints;
    public int healthBonus;
    public int cctvMultiplier;
    public int deathMultiplier;
    public int defaultShieldTime;
    /// <summary>The versions of the game that may still be played, separated by commas; empty: all.</summary>
    public string supportedAppVersions = "";
    public int adNetTwoMaxLimit;
    public int adNetOneMaxLimit;
    public int adNetThreeMaxLimit;
    /// <summary>Level of the security room at which each loadout slot opens.</summary>
    public int[] weaponSlotsUnlockSecRoomLvlNo = new int[4];
    public int dailyRewardsTime;
    public int localNotificationTime;
    public int videoRewardLimit;
    public int secUpgradeAlertTime = OneDay;
    public int armoryPurchaseAlertTime = OneDay;
    public int armoryUpgradeAlertTime = OneDay;
    public string[] chestCycleArray = [];
    public string[] questChestCycle = [];
    public string[] questRewardLimits = [];
    /// <summary>How often a mission may go on from a checkpoint.</summary>
    public int LevelretryCount;
    public int forceUpdateCheckIos;
    public int forceUpdateCheckAndroid;
}
