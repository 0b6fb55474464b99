namespace Velbrand;

// The two ends of a mission.
public sealed partial class LevelManager
{
    private const string ResultScreen = "Victory/MissionCompleted_New";

    /// <summary>The hero died or gave up. Only a revive makes a success possible again.</summary>
    private bool hasFailed;

    public bool HasFailed => hasFailed;

    /// <summary>The hero has done it all: only the last film, a few words or a climb into the sky are left of the mission.</summary>
    internal bool IsNearlyWon { get; set; }

    /// <summary>The mission is won.</summary>
    public void MissionAchieved()
    {
        if (!hasFailed)
            AdvanceStoredProgress();
        ShowCompleteAlertOnDelay();
    }

    /// <summary>The player ends the mission himself. Whoever does that during the last film or the last words has won all the same.</summary>
    internal void CreditWhatIsWon()
    {
        if (IsNearlyWon && playerController is { isDead: false })
            MissionAchieved();
    }

    public void CheckIfLevelFinished() => ShowCompleteAlertOnDelay();

    public void ShowMissionFinishedScreen() => ShowCompleteAlertOnDelay();

    public void alertDismissed(bool status)
    {
        if (!status)
            ShowCompleteAlertOnDelay();
    }

    public void ShowCompleteAlertOnDelay()
    {
        // A closing dialogue or video may end after the hero has died.
        if (hasFailed)
            return;
        IsNearlyWon = false;
        GameManager manager = GameManager.Instance;
        if (manager.isInfiniteLevel)
            qvPlayerController?.SetVelocityZero();
        else
        {
            playerController?.SetVelocityZero();
            DialogueController.instance?.DisableHUD();
        }
        SoundManager sounds = SoundManager.Instance;
        foreach (string clip in (string[])["sfx_alarm", "CufflinkMineBeep", "sfx_chopper_loop"])
            sounds.Stop(clip);
        manager.restoreFromCheckpoint = false;
        if (raid is null)
            manager.SetCurrentLevel();
        StopCountdown();
        timeManager.Resume();
        if (!manager.isInfiniteLevel)
            CreditTheEnd();
        sounds.StopAllSound();

        if (raid is not null)
        {
            if (!missionCompleted)
                raid.End(this, isWon: true);
            missionCompleted = true;
            return;
        }
        if (!missionCompleted)
            ReportSuccess();
        missionCompleted = true;
        UpdateLevelRecord();
        // Not before all that the mission has brought is saved, at once: after a power cut the player has either that or his checkpoint.
        ReloadLevelSession.DeleteSavedFile();
    }

    /// <summary>The mission is lost: first comes the banner.</summary>
    public void LevelFailed()
    {
        if (missionCompleted)
            return;
        missionCompleted = hasFailed = true;
        StopCountdown();
        if (GameManager.Instance.isInfiniteLevel)
        {
            EndRun();
            return;
        }
        SoundManager.Instance.Stop(AudioSources.Instance.music);
        // A dialogue or lesson would cover the banner.
        DialogueController.instance?.DismissDialogue(false);
        DialogueController.instance?.DisableHUD();
        mainDriver?.ShowMissionFailed();
    }

    /// <summary>The banner has gone: the failure screen follows.</summary>
    public void LevelFailed(Dictionary<string, object?>? info)
    {
        // The clock may run out while the mission is being won.
        if (missionCompleted && !hasFailed)
            return;
        DialogueController.instance?.DismissDialogue(false);
        missionCompleted = hasFailed = true;
        if (raid is not null)
        {
            timeManager.Resume();
            raid.End(this, isWon: false);
            return;
        }
        // The hero's time ran out.
        if (playerController is { isDead: false })
            CountDefeat();
        GameManager manager = GameManager.Instance;
        manager.restoreFromCheckpoint = HasActiveCheckPoint;
        timeManager.Resume();
        manager.recentCompletedLevel = 0;
        if (Player.gameSession is { } session)
            session.campaignWinStreakCount = 0;
        OpenResult()?.UpdateScreenForFailure();
        Player.SaveAndUploadSession(updateToServer: true);
    }

    internal void CountDefeat()
    {
        playerDeathCount++;
        // Another mission may wait at its checkpoint, with a count of its own.
        if (HasActiveCheckPoint)
            Player.gameSession?.playerDeathCount = playerDeathCount;
    }

    /// <summary>The player has left. The mission goes on until the doors have closed, but it can no longer be won or lost.</summary>
    internal void Leave() => missionCompleted = hasFailed = true;

    private void ReportSuccess()
    {
        OpenResult()?.UpdateScreenForSuccessAndCalculateLeaderBoardScore();
        if (Player.gameSession is { } session)
        {
            session.campaignWinStreakCount++;
            session.currentSavedLevelCode = "";
        }
        GameManager.Instance.ReloadGameplayFromSavePoint = false;
    }

    public void UpdateIntelObjectiveCount() => objectiveController.UpdateObjective(ObjectiveType.IntelReceived);

    /// <summary>Stops the countdown that a hacked computer may have started, which ends in <see cref="LevelFailed()"/>.</summary>
    private void StopCountdown() => timeManager.RemoveTimer(LevelFailed);

    private void CreditTheEnd()
    {
        if (playerController?.DoesPlayerHasFullHealth() is true)
            objectiveController.UpdateObjective(ObjectiveType.ExitBaseWithoutdamage);
        if (playerController?.isPlayerDetectedAtleaseOnce is false)
            objectiveController.UpdateObjective(ObjectiveType.ExitUndetected);
        if (mainDriver?.alarmsTriggered is false)
            objectiveController.UpdateObjective(ObjectiveType.DonotTriggerAlarm);
    }

    private MissionCompleteScene? OpenResult()
    {
        Node? screen = GameManager.Instance.uiManager?.CreateScreen(ResultScreen, isFirst: true, IsLoadFromResources: true);
        if (screen is not null && mainDriver is { } driver)
            screen.Attach(driver.Node);
        return screen?.GetBelow<MissionCompleteScene>(hidden: true);
    }

    /// <summary>An older version left a count of finished levels on the device; it is only continued where it exists.</summary>
    private static void AdvanceStoredProgress()
    {
        const string reached = "GameLevel", finished = "levelFinished";
        Preferences preferences = Preferences.Player;
        if (preferences.Int(reached) <= 0 || preferences.Int(finished) >= preferences.Int(reached))
            return;
        if (preferences.Int(finished) is var step and < 3)
            preferences.Set(finished, step + 1);
        preferences.Set("completedLevel", preferences.Int(finished));
    }
}
