namespace Velbrand;

// Begins a launch with the saved session, or with the scores of a new player.
public sealed partial class GameSessionHandler
{
    private const string FirstEpisode = "E1";

    /// <summary>How much intel a new player can store.</summary>
    private static long FirstStorage
    {
        get
        {
            OWDataHolder data = GameManager.Instance.owDataHolder;
            return data.GetMaxStorageForEntity(Constants.SECURITY_ROOM_CATEGORY, Constants.SECURITY_ROOM, 1).intel
                + data.GetMaxStorageForEntity(Constants.RESOURCE_CATEGORY, Constants.SERVER, 1).intel;
        }
    }

    public void ResumeUserSession()
    {
        GameSession session = gameSession = GameSession.LoadFromFile();
        OWApiHandler? server = GameManager.Instance.owApiHandler;
        session.NoteState(session.State);
        // Another player's session, or one from another computer, may have fewer chapters than the one before.
        campaignLevelNumber = 0;
        server?.SettleRaids(session);
        level = session.level;
        xp = session.xp;
        intel = session.intel;
        badges = session.badges;
        totalIntelStorage = session.intelCap;
        // Raids change honour on the server. The older values of an upload that never arrived must not undo that.
        bool isOld = server is not { HasLastSave: true };
        honorPoints = isOld || server!.serverHonorPoints <= 0 ? session.honorPoints : server.serverHonorPoints;
        weeklyHonorPoints = isOld || GameManager.Instance.isOfflineMode ? session.weeklyHonorPoints : server!.serverWHP;
        shieldEndTime = session.shieldEndTime;
        shieldCoolDown = session.shieldCoolDown;
        energyFreeTime = session.energyFreeTime;
        attacksWon = session.attacksWon;
        defenseWon = session.defenseWon;
        isProgressLost = session.IsNew && GameFiles.Persistent.HasLost(SavedFiles.OwnSession);
        if (session.IsNew)
        {
            UpdateDefaultScores();
            session.beganOffline = GameManager.Instance.isOfflineMode;
            // Any session on the server is newer than a new player's.
            userInfo?.sessionNumber = 0;
            userInfo?.userGameLevel = level;
        }
        SetDeafultCampaignLevelData();
        // A player whose record was lost is not a new player, but aims as one does. The menu begins with his newest chapter.
        if (CurrentCampaignLevel > 1 && userInfo is { firstLaunch: true } record)
        {
            (record.firstLaunch, record.currentLevel) = (false, CurrentCampaignLevel - 1);
            GameManager.Instance.IsTrajectoryControlReversed = false;
        }
        // The menu begins with a chapter that this session has.
        userInfo?.currentLevel = Math.Min(userInfo.currentLevel, CurrentCampaignLevel - 1);
    }

    /// <summary>A new version may give more room, and ask prices that need it. Whoever began before gets it too.</summary>
    internal void TakeLargerStorage() => ResetMaxIntelCap(Math.Max(totalIntelStorage, FirstStorage));

    /// <summary>Sets a new player's scores. His record still counts as new until the next save.</summary>
    public void UpdateDefaultScores()
    {
        level = 1;
        xp = 0;
        OWDataHolder data = GameManager.Instance.owDataHolder;
        if (data is not { levelsInfo: [var first, ..] })
        {
            intel = 10;
            badges = 2;
            totalIntelStorage = 300;
            return;
        }
        intel = first.income?.intel ?? 0;
        badges = first.income?.badges ?? 0;
        honorPoints = GameManager.Instance.owApiHandler is { serverHonorPoints: > 0 } server
            ? server.serverHonorPoints
            : data.masterValues?.defaultHonorPoints ?? 0;
        weeklyHonorPoints = 0;
        shieldCoolDown = 0;
        energyFreeTime = 0;
        shieldEndTime = 0;
        totalIntelStorage = FirstStorage;
    }

    /// <summary>Every player has the first chapter with its first level open.</summary>
    public void SetDeafultCampaignLevelData()
    {
        currentEpisode = FirstEpisode;
        if (gameSession is null || gameSession.episodeData.Exists(episode => episode.objectCode == FirstEpisode))
            return;
        gameSession.episodeData.Add(new EpisodeModel
        {
            objectCode = FirstEpisode,
            AllLevels = [new LevelModel { objectCode = "L1", levelUnlocked = true }],
        });
    }
}
