namespace Velbrand;

public sealed partial class OWDataRefiner
{
    private const int TotalRating = 40;
    private const int DefaultRetries = 5;
    private const int PvpLevelAfterTutorial = 8;

    public void CreateMasterValuesFromGameInfo(GameInfoNode info, OWDataHolder holder)
    {
        GameInfoNode values = info.Object("masterValues");
        var master = new OWMasterValues
        {
            assetVersion = values.Int("resetSpritesTs"),
            intelRate = values.Int("intelGenerationRate"),
            defaultHonorPoints = values.Int("defaultHonorPoints"),
            battleTime = values.Int("battleTime"),
            defaultEnergy = values.Int("defaultEnergy"),
            videoIntelReward = values.Int("videoRewardIntel"),
            videoEnergyReward = values.Int("videoRewardEnergy"),
            videoCoolDownTime = values.Int("videoAdCoolDownTime"),
            defaultShieldTime = values.Int("defaultShield"),
            playTestLevel = values.Int("playTestLevel"),
            videoRewardLimit = values.Int("maxVideoLimit"),
            medikitHealth = values.Int("medKit"),
            enemyKillPoints = values.Has("enemyKillPoints") ? values.Int("enemyKillPoints") : 0,
            chestCycleArray = Characters(values.Text("chestCycle")),
            pvpUnlockLevel = GameConstants.SKIP_TUTORIAL ? 0 : PvpLevelAfterTutorial,
            lvl_TotalAttack = TotalRating,
            lvl_TotalDefense = TotalRating,
            lvl_TotalStealth = TotalRating,
            supportedAppVersions = values.Text("supportedVersions"),
            dailyRewardsTime = values.Int("DailyRewardsTime"),
            localNotificationTime = values.Int("LocalNotificationTime"),
            forceUpdateCheckAndroid = values.Int("forceUpdateAndroid"),
            forceUpdateCheckIos = values.Int("forceUpdateiOS"),
            LevelretryCount = values.Has("LevelRetryCount") ? values.Int("LevelRetryCount") : DefaultRetries,
            weaponSlotsUnlockSecRoomLvlNo = [1, 1, 3, 5],
        };
        AddPlayerProperties(master, values);
        AddQuestChests(master, values);
        if (values.Has("adNetOneVideoLimitCount"))
        {
            master.adNetOneMaxLimit = values.Int("adNetOneVideoLimitCount");
            master.adNetTwoMaxLimit = values.Int("adNetTwoVideoLimitCount");
            master.adNetThreeMaxLimit = values.Int("adNetThreeVideoLimitCount");
        }
        holder.SetMasterValues(master);
    }

    private static void AddPlayerProperties(OWMasterValues master, GameInfoNode values)
    {
        if (values.Ints("playerProperties", ',') is not [var health, var punch, var kick, var revive])
            throw values.Unfit("playerProperties", "four numbers: health, punch, kick and revive", values.Text("playerProperties"));
        master.playerHealth = health;
        master.enemyPunchDamage = punch;
        master.playerKickDamage = kick;
        master.revive = revive;
    }

    /// <summary>Reads texts such as "5,10,15|wls": the numbers of quests needed, then the chests in their order.</summary>
    private static void AddQuestChests(OWMasterValues master, GameInfoNode values)
    {
        if (values.Text("questChestCycle").Split('|') is not [var limits, var cycle, ..])
            throw values.Unfit("questChestCycle", "limits and chests with \"|\" between them", values.Text("questChestCycle"));
        master.questRewardLimits = limits.Split(',');
        master.questChestCycle = Characters(cycle);
    }

    private static string[] Characters(string text) => [.. text.Select(character => character.ToString())];
}
