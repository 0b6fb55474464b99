namespace Velbrand;

// Where the buttons lead.
public sealed partial class MissionCompleteScene
{
    /// <summary>The screen closes for something other than the main menu.</summary>
    public bool tappedOnRestartButton;

    /// <summary>Buttons to the hideout, which needs a connection; the main menu has a button of its own.</summary>
    public Node[] homeButtons = [];

    private bool CanRevive =>
        isMissionfailed && LevelManager.Instance is { HasActiveCheckPoint: true } && Player.gameSession is { LevelRetryCount: > 0 };

    public override bool HasWayBack => successButtons.Active || failureButtons.Active;

    public override void BackButtonPress()
    {
        if (!tappedOnRestartButton)
            Manager.LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.NONE, LoadTime.Usual);
    }

    public void OnClickedMapButton()
    {
        Manager.restoreFromCheckpoint = false;
        Manager.uiManager.BackClick();
    }

    /// <summary>Home: to the hideout, or to the main menu while there is no connection.</summary>
    public void OnClickMainMenuButton()
    {
        Manager.restoreFromCheckpoint = false;
        if (Manager.isOfflineMode)
            Manager.LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.NONE, LoadTime.Usual);
        else
            Manager.LoadScene(SceneNames.BaseBuilder, "", LOADED_LEVEL_TYPE.BASEB_UILDER_EDITOR, LoadTime.Usual);
    }

    /// <summary>Restarts from the checkpoint if that is possible, otherwise from the beginning.</summary>
    public void OnClickedRestartButton()
    {
        if (!CanRevive)
        {
            RestartLevel();
            return;
        }
        Close();
        LevelManager.Instance!.CreateNewPlayerFromCheckPoint();
    }

    /// <summary>"Play again" is next to the way back to the checkpoint, and means the same to many: it asks before it gives that up.</summary>
    public void RestartLevel()
    {
        if (CanRevive)
            WaitingMission.Warn(LocalizationManager.Instance.GetText("TL71"), Manager.currentLevelCode, Restart);
        else
            Restart();
    }

    private void Restart()
    {
        Manager.RestartMission();
        AnalyticsManager.FireAnalyticsEvent($"{Player.currentLevel}_player_{(starsCount > 0 ? "replay" : "retry")}", null);
    }

    private void Close()
    {
        tappedOnRestartButton = true;
        Manager.uiManager.BackClick();
        tappedOnRestartButton = false;
    }
}
