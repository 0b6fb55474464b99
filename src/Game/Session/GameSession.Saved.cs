/*
 * Turns a session into its JSON record and back. One table, Form, pairs each key with a reference
 * to the field behind it, so that writing and reading go through the same entries and cannot drift
 * apart. Reading keeps the whole record in the document field, and writing hands it on again, so a
 * session carries along what it was read from. After reading, the main scores are brought into
 * range before a caller gets the session.
 */
namespace Velbrand;

// The keys of the saved session, in the order in which they are written.
public sealed partial class GameSession
{
    /// <summary>
    /// A field without an entry here is not saved. Keys are spelled as in existing files and need
    /// not match the field: "purchasePacks" holds purchasedPacks, "userrank" holds userRank.
    /// Renaming a field is harmless, but under a renamed key the old value is no longer found.
    /// Lists also take two conversions, to JSON and back. The four raid sums must be saved together
    /// with intel and honorPoints, because SettleRaids subtracts only the difference from them: if
    /// raidIntel were lost and began at 0 again, losses already taken would be taken twice.
    /// </summary>
    private static readonly SavedForm<GameSession> Form = new SavedForm<GameSession>()
        .Number("bbCompletedStage", s => ref s.bbCompletedStage)
        .Int("level", s => ref s.level)
        .Int("xp", s => ref s.xp)
        .Long("intel", s => ref s.intel)
        .Int("badges", s => ref s.badges)
        .Long("intelCap", s => ref s.intelCap)
        .Int("honorPoints", s => ref s.honorPoints)
        .Long("shieldEndTime", s => ref s.shieldEndTime)
        .List("episodeData", s => ref s.episodeData, episode => episode, json => (EpisodeModel)json)
        .Long("energyStartTime", s => ref s.energyStartTime)
        .Int("currentEnergy", s => ref s.currentEnergy)
        .Long("shieldCoolDown", s => ref s.shieldCoolDown)
        .Long("energyFreeTime", s => ref s.energyFreeTime)
        .Int("attacksWon", s => ref s.attacksWon)
        .Int("defenseWon", s => ref s.defenseWon)
        .Long("videoWatchedTimeStamp", s => ref s.videoWatchedTimeStamp)
        .Int("chamberThemeNumber", s => ref s.chamberThemeNumber)
        .Int("defaultShieldAdded", s => ref s.defaultShieldAdded)
        .Text("GuestProfileName", s => ref s.GuestProfileName)
        .Int("localTimeStamp", s => ref s.localTimeStamp)
        .Int("weeklyHonorPoints", s => ref s.weeklyHonorPoints)
        .Int("currentDayActiveTime", s => ref s.currentDayActiveTime)
        .Long("currentDayCollectedIndex", s => ref s.currentDayCollectedIndex)
        .Text("currentDateString", s => ref s.currentDateString)
        .Int("currentChestCycleIndex", s => ref s.currentChestCycleIndex)
        .Int("campaignWinStreakCount", s => ref s.campaignWinStreakCount)
        .Int("pvpWinStreakCount", s => ref s.pvpWinStreakCount)
        .Long("nextQuestRefrestTime", s => ref s.nextQuestRefrestTime)
        .Int("questRewardsPoints", s => ref s.questRewardsPoints)
        .Int("questBriefCaseIndex", s => ref s.questBriefCaseIndex)
        .Int("LevelRetryCount", s => ref s.LevelRetryCount)
        .Int("gsRows", s => ref s.gsRows)
        .Int("playerDeathCount", s => ref s.playerDeathCount)
        .Int("genericCheckpointX", s => ref s.genericCheckpointX)
        .Int("genericCheckPointy", s => ref s.genericCheckPointy)
        .Long("leaderBoardScore", s => ref s.leaderBoardScore)
        .Long("oldLeaderBoardScore", s => ref s.oldLeaderBoardScore)
        .Long("enemiesKilled", s => ref s.enemiesKilled)
        .Long("heroDeaths", s => ref s.heroDeaths)
        .Flag("nameEdited", s => ref s.nameEdited)
        .Flag("HardModePlayed", s => ref s.HardModePlayed)
        .Long("HardModeGameTime", s => ref s.hardModeGameTime)
        .Long("EasyModeGameTime", s => ref s.easyModeGameTime)
        .Int("highestLevel", s => ref s.highestLevel)
        .Text("GuestName", s => ref s.GuestName)
        .Flag("showHardModePopUp", s => ref s.showHardModePopUp)
        .Flag("displayedHMPopUp", s => ref s.displayedHMPopUp)
        .Int("lbId", s => ref s.lbId)
        .Int("lbOldId", s => ref s.lbOldId)
        .Flag("lbResponseRecieved", s => ref s.lbResponseRecieved)
        .List("allArmories", s => ref s.armoryData.allArmories, ArmoryModel.GetBaseJson, ArmoryModel.GetBaseModel)
        .List("allBluePrints", s => ref s.armoryData.allBluePrints, BluePrintModel.GetBaseJson, BluePrintModel.GetBaseModel)
        .List("baseItemsBackUp", s => ref s.baseItemsBackUp, item => item, json => (InventoryModel)json)
        .List("questsList", s => ref s.questsList, quest => quest, json => (QuestModal)json)
        .List("ingameActiveQuests", s => ref s.ingameActiveQuests, quest => quest, json => (QuestModal)json)
        .List("inventory", s => ref s.inventory, item => item, json => (InventoryModel)json)
        .List("allCollections", s => ref s.allCollections, find => find, json => (CollectibleObjectModal)json)
        .Texts("cutSceneCodes", s => ref s.cutSceneCodes)
        .Text("purchasePacks", s => ref s.purchasedPacks)
        .Text("offersShown", s => ref s.offersShown)
        .Text("offersRedeemed", s => ref s.offersRedeemed)
        .Text("recentBattleAttackId", s => ref s.recentBattleAttackId)
        .Text("recentBattleDefenceId", s => ref s.recentBattleDefenceId)
        .Int("adNetTwoAdDisplayedCount", s => ref s.adNetTwoAdDisplayedCount)
        .Int("adNetOneAdDisplayedCount", s => ref s.adNetOneAdDisplayedCount)
        .Int("totalAdsDisplayedCount", s => ref s.totalAdsDisplayedCount)
        .Int("adNetThreeAdDisplayedCount", s => ref s.adNetThreeAdDisplayedCount)
        .Text("currentLeagueid", s => ref s.currentLeagueid)
        .Int("currentLeagueRank", s => ref s.currentLeagueRank)
        .Long("currentLeagueEndTimeStamp", s => ref s.currentLeagueEndTimeStamp)
        .Int("newBaseID", s => ref s.newBaseID)
        .Text("currentSavedLevelCode", s => ref s.currentSavedLevelCode)
        .Int("userrank", s => ref s.userRank)
        .Int("oldUserRank", s => ref s.oldUserRank)
        .Texts("states", s => ref s.states)
        .Int("raids", s => ref s.raids)
        .Long("raidIntel", s => ref s.raidIntel)
        .Int("raidHonor", s => ref s.raidHonor)
        .Int("raidDefended", s => ref s.raidDefended)
        .Int("badgeTurnover", s => ref s.badgeTurnover)
        .Flag("beganOffline", s => ref s.beganOffline)
        .Int("launch", s => ref s.launch)
        .Int("save", s => ref s.save);

    /// <summary>No play reaches it.</summary>
    private const int Most = 1_000_000_000;

    /// <summary>What was read, with the values of later versions: the player may go on with one of them, here or on another computer.</summary>
    private JsonRecord document = new();

    /// <summary>
    /// The current fields come from the form, and Complete gets the record that was read, for keys
    /// that the form does not have. A session that was not read from JSON has an empty document, so
    /// only the form's keys count. Converting writes no file.
    /// </summary>
    public static implicit operator JsonRecord(GameSession session) => Form.Write(session).Complete(session.document);

    /// <summary>
    /// The conversion is explicit because it can change values: a score above the limit comes out
    /// lower than it is in the record. The name that State makes from such a session is then that
    /// of the limited values.
    /// </summary>
    public static explicit operator GameSession(JsonRecord json)
    {
        // The record is attached here, before the fields are read, because a later save needs it
        // to complete its output.
        GameSession session = Form.Read(json, new GameSession { document = json });
        // The file may have been edited by hand: beyond the largest number, a gain would take everything.
        (session.xp, session.intel, session.honorPoints) = (Math.Min(session.xp, Most), Math.Min(session.intel, Most), Math.Min(session.honorPoints, Most));
        // Badges have a lower limit too: -1 is their value in a new record, so it must survive,
        // while -5 becomes -1. The scores above are only cut at the top, which also keeps the -1
        // in xp and intel by which IsNew knows a new player. At the limit of 1,000,000,000, an int
        // still has room for a gain of 1,147,483,647.
        session.badges = Math.Clamp(session.badges, -1, Most);
        return session;
    }
}
