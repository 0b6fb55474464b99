/*
 * Fills the end screen through one of two entries, UpdateScreenForSuccess or
 * UpdateScreenForFailure. Both pass the mission's counts through Report, which grades them and
 * fills a sheet, and send analytics through Tell. Success also credits intel and keeps a grade
 * that beats the stored one; failure settles the fate of the checkpoint and the retry buttons.
 * Without a LevelManager both stop early.
 */
namespace Velbrand;

/// <summary>The end of a mission, won or lost: grades, and where to go from here.</summary>
public sealed partial class MissionCompleteScene : UIBase
{
    /// <summary>Enemies of level 6 whom the hero can avoid.</summary>
    private const int UncountedInLevel6 = 4;

    public Node successBorder = null!, failureBorder = null!;
    public ResultReport successReport = null!, failureReport = null!;
    public Label retryButtonText = null!, retryBadgeText = null!, collectedIntel = null!;
    public Node retryBadge = null!, replayFailureButton = null!;
    public bool isMissionfailed;

    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => Manager.gameSessionHandler;

    public void UpdateScreenForSuccess()
    {
        starsCount = LevelManager.Instance?.objectiveController.levelStars ?? 0;
        StartRoutine(FadeIn());
        // Stops without a level manager, and also for a raid, which gets no sheet, intel, grade or
        // analytics here.
        if (LevelManager.Instance is not { raid: null } mission)
            return;
        MissionScore score = Report(successReport, mission);
        CreditIntel(mission);
        if (Player.gameSession is { } session)
            Keep(session, MissionScore.Grade(score.Overall));
        Tell("success", mission.Now - mission.levelTimer, Manager.owDataHolder.GetLevel(Player.currentLevel)?.levelStealthKillCount ?? 0);
    }

    public void UpdateScreenForFailure()
    {
        // Set before CanRevive is read below, which is false as long as this is.
        isMissionfailed = true;
        Open(failureBorder, failureReport);
        if (LevelManager.Instance is not { } mission)
            return;
        Report(failureReport, mission);
        Tell("failure", mission.Now - mission.gamePlayTime, mission.stealthKills);
        mission.CountTime();
        // A possible revival keeps the time already played; an active checkpoint that CanRevive
        // refuses is dropped.
        if (CanRevive)
            ReloadLevelSession.PlayedSeconds = mission.levelCompletionTime;
        else if (mission.HasActiveCheckPoint)
            ForgetCheckpoint();
        ShowRetry(CanRevive);
    }

    public string GetRatingForScore(int score) => MissionScore.Grade(score);

    /// <summary>A grade never changes after it was given.</summary>
    public string GetOverAllRatingForScore(int score, string currentRating) => currentRating;

    private static MissionScore Report(ResultReport report, LevelManager mission)
    {
        bool hasComputers = Player.currentLevel != "L1";
        // In level 6 with 12 guards, 8 count. Killing 10 gives 125 percent for kills, which
        // MissionScore caps at 100 within the overall value, and Math.Max below makes the sheet
        // read 10/10 instead of 10/8.
        int enemies = mission.GuardsInAll - (Player.currentLevel == "L6" ? UncountedInLevel6 : 0);
        int computers = mission.ComputersInAll;
        var score = MissionScore.Of(mission.enemiesKilled, enemies, mission.computersHacked, computers, mission.playerDeathCount, hasComputers);
        report.Show(mission, Math.Max(enemies, mission.enemiesKilled), computers, score, hasComputers);
        return score;
    }

    private static void Keep(GameSession session, string grade)
    {
        if (CampaignLevels.Current is not { } level)
            return;
        // Must come before the grade is stored: an empty levelRating marks the first win, and the
        // assignment below may fill it.
        if (Manager.currentChapterIndex == GameConstants.LAST_CHAPTER && string.IsNullOrEmpty(level.levelRating))
            session.showHardModePopUp = true;
        // A ref, so that assigning best writes into the level itself. An empty rating has index -1
        // in IsBetter, so even a D at 0 replaces it; an equal grade does not.
        ref string best = ref Manager.hardLevelSelected ? ref level.hardLevelRating : ref level.levelRating;
        if (MissionScore.IsBetter(grade, best))
            best = grade;
    }

    /// <summary>The intel of the mission's computers, and half as much again on hard.</summary>
    private void CreditIntel(LevelManager mission)
    {
        // Whole-number division: 25 collected add 12. This precedes the reading of had, so won
        // measures only what UpdateCollectedIntel changes.
        if (Manager.hardLevelSelected && mission.mainDriver is { } driver)
            driver.AddScore(driver.collectedIntel / 2, 0, 0);
        long had = Player.intel;
        mission.mainDriver?.UpdateCollectedIntel();
        // What does not fit into the storage is lost.
        long won = Player.intel - had;
        collectedIntel.Node.Parent?.Active = mission.mainDriver is { collectedIntel: > 0 };
        // The parent is hidden unless collectedIntel is above 0, so "max" is seen only when there
        // was intel but none was added.
        collectedIntel.Text = won > 0 ? $"+{won}" : LocalizationManager.Instance.GetText("max");
    }

    private static void ForgetCheckpoint()
    {
        Manager.ReloadGameplayFromSavePoint = false;
        ReloadLevelSession.DeleteSavedFile();
    }

    /// <summary>
    /// Callers work out the seconds, as success counts from levelTimer and failure from
    /// gamePlayTime.
    /// </summary>
    private static void Tell(string end, long seconds, int stealthKills)
    {
        AnalyticsManager.FireAnalyticsEvent("time_level", new() { ["timeSpentInLevel"] = seconds });
        AnalyticsManager.FireAnalyticsEvent("stealthKills", new() { ["stealthKills"] = stealthKills });
        AnalyticsManager.FireAnalyticsEvent($"{Player.currentLevel}_mission_{end}", null);
    }

    /// <summary>Without a checkpoint the large button restarts the mission, and the small one that does the same is hidden.</summary>
    private void ShowRetry(bool canRevive)
    {
        retryButtonText.Text = LocalizationManager.Instance.GetText(canRevive ? "TL52" : "uiReplay");
        retryBadgeText.Number = Player.gameSession?.LevelRetryCount ?? 0;
        retryBadge.Active = replayFailureButton.Active = canRevive;
    }
}
