using System.Globalization;

namespace Velbrand;

// The first scene after the start: announcements, and the count of active time from then on.
public sealed partial class GameManager
{
    private const float AchievementsDelay = 0.8f;

    /// <summary>An entry in the list of cut-scenes that the player has seen.</summary>
    private const string HardCampaignWon = "hardWon";

    /// <summary>Game time at which the next second of active time counts.</summary>
    public float secondPulse = 0.6f;
    public bool canUpdateOnlineTime;

    /// <summary>The main menu listens while it stands.</summary>
    public Action? showHardDifficultPopUp;
    public Action? UpdateLeaderBoardBadge;

    public event Action? gameLaunchEvent;

    /// <summary>Aiming by pulling back instead of pointing.</summary>
    public bool IsTrajectoryControlReversed
    {
        get => gameSessionHandler.gameSession?.userInfo?.trajectroyReversed ?? true;
        set
        {
            if (gameSessionHandler.gameSession?.userInfo is { } loaded)
                loaded.trajectroyReversed = value;
            if (gameSessionHandler.userInfo is { } saved)
                saved.trajectroyReversed = value;
        }
    }

    /// <summary>Called once for each launch, with the scene that it leads to.</summary>
    public void GameSceneLoaded(string sceneName)
    {
        if (sceneName == SceneNames.Launch)
            return;
        sceneSwitcher.OnLevelLoaded -= GameSceneLoaded;
        if (gameSessionHandler?.gameSession is not { } session)
            return;
        checkCurrentDayTimeStamp(session);
        session.NoteDay();
        gameSessionHandler.UpdateScore(0, 0, 0, 0, false);
        if (isOfflineMode || sceneName is SceneNames.BaseBuilder or SceneNames.Mission or SceneNames.LevelMap)
        {
            splashContainer?.Destroy();
            splashContainer = null;
            gameLaunched = true;
            gameLaunchEvent?.Invoke();
        }
        gameLaunched = true;
        Later(AchievementsDelay, LoadAchievementsData);
        if (CampaignLevels.IsCampaignWon && !session.displayedHMPopUp)
            session.showHardModePopUp = true;
    }

    public void OnBaseLoaded(string sceneName)
    {
    }

    /// <summary>After the campaign the player is told once about the hard mode.</summary>
    public void CheckAndShowHardModeUnlockPopup()
    {
        if (!CampaignLevels.IsCampaignWon || gameSessionHandler.gameSession is not { showHardModePopUp: true, displayedHMPopUp: false } session)
            return;
        showHardDifficultPopUp?.Invoke();
        // Once in this launch. Whether the player has read it is noted when it closes.
        session.showHardModePopUp = false;
        SetMode(isHard: true);
    }

    /// <summary>After winning every chapter on hard the player is congratulated once, but not while the hard mode itself is announced.</summary>
    private void TellOfHardCampaign()
    {
        if (!CampaignLevels.IsWonOnHard || gameSessionHandler.gameSession is not { } session || session.cutSceneCodes.Contains(HardCampaignWon)
            || World.FindFirst<MainMenu>() is { ShowingHMUnlockPopup: true })
            return;
        // Whoever closes the program in front of it has not read it yet.
        uiManager.AlertControllerInstance.Tell("hardWonTitle", "hardWonText", (_, _) =>
        {
            session.cutSceneCodes.Add(HardCampaignWon);
            gameSessionHandler.SaveSoon();
        });
    }

    public void LoadAchievementsData()
    {
        gameCenterManager.LoadAchievements();
        gameCenterManager.LoadAchievementDescriptions();
    }

    private void checkCurrentDayTimeStamp(GameSession session)
    {
        string today = ConvertFromUnixTimestamp(ServerTimer.Instance.ServerTimeStamp).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        if (session.currentDateString.Length == 0)
            session.currentDateString = today;
        if (session.currentDayActiveTime == 0 || session.currentDateString != today)
            session.currentDayActiveTime = 1;
        session.currentDateString = today;
        canUpdateOnlineTime = true;
    }

    private void CountActiveTime()
    {
        if (!canUpdateOnlineTime || World.Time.Now < secondPulse || gameSessionHandler?.gameSession is not { } session)
            return;
        secondPulse = (int)World.Time.Now + 1;
        session.currentDayActiveTime++;
    }
}
