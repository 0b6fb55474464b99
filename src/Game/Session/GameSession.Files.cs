namespace Velbrand;

// Where sessions are kept. Paths are below the player's folder.
public sealed partial class GameSession
{
    private const string PlainWord = "level";
    private const string DefaultDocument = "DataFiles/DefaultFiles/GameSession";

    private static string PlayerFile => Utility.DataPathWithDirectory(SavedFiles.Own) + "/" + SavedFiles.Session;

    private static string OfflineFile => Utility.DataPathWithDirectory(SavedFiles.Offline) + "/" + SavedFiles.Session;

    private static string OpponentFile => Utility.DataPathWithDirectory(SavedFiles.Visited) + "/" + SavedFiles.Session;

    /// <summary>
    /// The player's session with this device's record. A first launch starts from the delivered session; the first launch
    /// online after one offline takes over what was reached meanwhile.
    /// </summary>
    public static GameSession LoadFromFile(bool loadAll = true)
    {
        GameSession session = Read(PlayerFile) ?? ReadDefault();
        session.userInfo = UserInfo.LoadFromFile();
        GameManager manager = GameManager.Instance;
        if (!manager.isOfflineMode && session.userInfo.isOfflineModeInPreviousLaunch)
        {
            manager.isOfflineSessionSync = true;
            // An offline copy that is older than the session has nothing new. From 2038 on, the seconds need all 32 bits.
            if (Read(OfflineFile) is { } offline && (uint)offline.localTimeStamp > (uint)session.localTimeStamp)
            {
                session.TakeOver(offline);
                // The mark below may reach the disk before the next save of the session.
                SaveToFile(session);
            }
            ForgetOfflineCopy();
        }
        session.userInfo.isOfflineModeInPreviousLaunch = manager.isOfflineMode;
        if (manager.gameSessionHandler?.userInfo is { } user)
            user.isOfflineModeInPreviousLaunch = manager.isOfflineMode;
        return session;
    }

    /// <summary>Keeps the session; offline a second copy too, which the next launch online takes over.</summary>
    public static void SaveToFile(GameSession session)
    {
        string text = ((JsonRecord)session).ToString();
        SavedText.Write(PlayerFile, text);
        if (GameManager.Instance is { isOfflineMode: true })
            SavedText.Write(OfflineFile, text);
    }

    /// <summary>The session of this device as it was last saved; null when there is no progress yet.</summary>
    internal static GameSession? Begun => Read(PlayerFile) is { IsNew: false } session ? session : null;

    /// <summary>
    /// The session has just arrived from another computer. The mission that was left here can still be resumed: its record never leaves this computer.
    /// </summary>
    internal static void KeepCheckpointOf(GameSession here)
    {
        if (Read(PlayerFile) is not { } arrived)
            return;
        (arrived.currentSavedLevelCode, arrived.LevelRetryCount, arrived.playerDeathCount) = (here.currentSavedLevelCode, here.LevelRetryCount, here.playerDeathCount);
        (arrived.genericCheckpointX, arrived.genericCheckPointy) = (here.genericCheckpointX, here.genericCheckPointy);
        SaveToFile(arrived);
    }

    /// <summary>Restores a lost session from the copy of earlier offline launches, if there is one.</summary>
    public static void RestoreOfflineCopy()
    {
        if (Read(OfflineFile) is { } offline)
            SavedText.Write(PlayerFile, ((JsonRecord)offline).ToString());
    }

    public static void ForgetOfflineCopy() => GameFiles.Persistent.Delete(OfflineFile);

    public static GameSession LoadFromPVPFile() => Read(OpponentFile) ?? new GameSession();

    public static void SavePvpSessionToFile(GameSession session) =>
        GameFiles.Persistent.WriteText(OpponentFile, ((JsonRecord)session).ToString());

    public static GameSession LoadFromBotFile(string path) => ReadBuiltIn($"DataFiles/BotUsers/{path}/GameSession");

    public static GameSession LoadFromPvPTutorialFile(string bot) => LoadFromBotFile($"PvPSession_Tutorial/{bot}");

    private static GameSession? Read(string path) =>
        SavedText.Read(path, PlainWord) is { } text ? (GameSession)JsonRecord.Parse(text) : null;

    private static GameSession ReadDefault()
    {
        if (World.Current.Resources.Load<string>(DefaultDocument) is not { } text)
            return new GameSession();
        GameFiles.Persistent.WriteText(PlayerFile, text);
        return (GameSession)JsonRecord.Parse(text);
    }

    private static GameSession ReadBuiltIn(string document) =>
        World.Current.Resources.Load<string>(document) is { } text ? (GameSession)JsonRecord.Parse(text) : new GameSession();

    private void TakeOver(GameSession offline)
    {
        if (offline.intel > 0)
            intel = offline.intel;
        if (offline.level > 0)
            level = offline.level;
        if (offline.intelCap > 0)
            intelCap = offline.intelCap;
        if (offline.badges > 0 || badges < 0)
            badges = offline.badges;
        xp = offline.xp;
        currentEnergy = offline.currentEnergy;
        honorPoints = offline.honorPoints;
        episodeData = offline.episodeData;
        questsList = offline.questsList;
        ingameActiveQuests = offline.ingameActiveQuests;
        armoryData = offline.armoryData;
        allCollections = offline.allCollections;
        // A redeemed offer stays redeemed.
        offersRedeemed = Join(offersRedeemed, offline.offersRedeemed);
        purchasedPacks = Join(purchasedPacks, offline.purchasedPacks);
        currentDayCollectedIndex = Math.Max(currentDayCollectedIndex, offline.currentDayCollectedIndex);
        localTimeStamp = offline.localTimeStamp;
    }
}
