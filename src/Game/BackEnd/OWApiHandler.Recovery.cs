namespace Velbrand;

// Repeats a failed or slow step of the launch, and offers the player to begin offline.
public sealed partial class OWApiHandler
{
    private const float RetryDelay = 1;
    /// <summary>Seconds between two attempts while the player reads the alert.</summary>
    private const float AlertRetryDelay = 5;
    /// <summary>Seconds that a menu may ignore its player without a word.</summary>
    private const float ShortWait = 1;

    private LaunchWait wait = new();

    /// <summary>A notice over the menu says that it is loading again.</summary>
    private bool isWaitTold;

    public bool offlineAlertShowing;
    public bool initialLaunchInOffline;

    private bool IsCutOff => wait.Failures > 0 && !InternetValidator.Instance.IsReachable;

    /// <summary>Offers the player to begin offline when the launch takes too long, at whatever step.</summary>
    public override void EachFrame()
    {
        if (!isLaunching || !GameManager.Instance.IsSplashLoadingCompleted)
            return;
        if (wait.IsTooLong || IsCutOff)
            CheckAndLaunchGameInOfflineMode();
        else if (wait.Seconds > ShortWait && World.Scenes.Active.Name != SceneNames.Launch
            && GameManager.Instance.uiManager.alertController.CurrentAlert is null)
            TellThatItWaits();
    }

    /// <summary>A menu that loads again looks as before, but its buttons do not answer.</summary>
    private void TellThatItWaits()
    {
        isWaitTold = true;
        LocalizationManager texts = LocalizationManager.Instance;
        GameManager.Instance.uiManager.AlertControllerInstance.ShowCommonAlert(texts.GetText("uiLoading"), texts.GetText("waitingForServer"),
            type: AlertType.OnlyMessageAlert);
    }

    private void EndWaitNotice()
    {
        if (isWaitTold)
            GameManager.Instance.uiManager.AlertControllerInstance.RemoveAlert(isBackButton: false);
        isWaitTold = false;
    }

    /// <summary>Offers to start without the server. Requests go on meanwhile: when the server answers, the alert closes.</summary>
    public void CheckAndLaunchGameInOfflineMode()
    {
        if (!isLaunching || offlineAlertShowing)
            return;
        offlineAlertShowing = true;
        EndWaitNotice();
        ClearAlerts();
        if (GameConstants.ALLOW_OFFLINE_LAUNCH)
        {
            ShowAlert("TL252", "TL255", "TL51", "TL42", OfflineCheck);
            return;
        }
        initialLaunchInOffline = true;
        ShowErrorMessage("TL252", "TL258");
    }

    /// <summary>The player's answer to playing offline.</summary>
    public void OfflineCheck(bool status, bool isBack)
    {
        if (!status)
        {
            WaitOn();
            return;
        }
        // A late answer must not change the files of the running game.
        StopAllRoutines();
        CancelAllLater();
        AnalyticsManager.FireAnalyticsEvent("OFFLINE_GAME_LAUNCH", null);
        GameManager.Instance.isOfflineMode = true;
        LaunchWithStoredData();
        StartRoutine(WaitingForServer());
    }

    /// <summary>Repeats the step of the launch that failed last.</summary>
    public void RetryForTheFailedRequest()
    {
        APIStatus failed = currentlyFailedRequest;
        currentlyFailedRequest = APIStatus.NONE;
        switch (failed)
        {
            case APIStatus.USER_DETAILS_FAILED or APIStatus.USER_OFFLINE_FAILED:
                GetCurrentUserDetails();
                break;
            case APIStatus.ADD_USER_FAILED:
                AddUser();
                break;
            case APIStatus.DOWNLOAD_GAMEINFO_FAILED when !wait.IsTooLong:
                DownloadGameInfo();
                break;
            case APIStatus.DOWNLOAD_GAMEINFO_FAILED:
                // Older master data do as well.
                ReadStoredGameInfo();
                CheckAndDownloadSession();
                break;
            case APIStatus.DOWNLOAD_SESSION_FAILED:
                DownloadUserSession();
                break;
        }
    }

    public void ShowErrorMessage(string title, string message) =>
        ShowAlert(title, message, "", "TL51", TryAgainAction);

    public void TryAgainAction(bool isRightButton, bool isBack) => WaitOn();

    /// <summary>Has no effect: the player only had to know.</summary>
    public void NetworkRetry(bool isRightButton, bool isBack)
    {
    }

    public void ServerDownError(bool status) => RetryForTheFailedRequest();

    public void LocalGameInfoLaunchAction(bool isRightButton, bool isBack)
    {
        ReadLocalGameInfo();
        OWStatusCallback(APIStatus.READYTO_LAUNCH_GAME);
    }

    public void UnderAttackRetry(bool isRightButton, bool isBack) => Later(RetryDelay, GetCurrentUserDetails);

    /// <summary>A step of the launch has failed.</summary>
    private void TryAgainLater(APIStatus failed)
    {
        currentlyFailedRequest = failed;
        wait.Failures++;
        Later(offlineAlertShowing ? AlertRetryDelay : RetryDelay, RetryForTheFailedRequest);
    }

    private void WaitOn()
    {
        offlineAlertShowing = false;
        wait = new();
        GameManager.Instance.IsLoading = true;
        if (!IsLater(RetryForTheFailedRequest))
            return;
        CancelLater(RetryForTheFailedRequest);
        Later(RetryDelay, RetryForTheFailedRequest);
    }

    private void LaunchWithStoredData()
    {
        ReadStoredGameInfo();
        OWStatusCallback(APIStatus.READYTO_LAUNCH_GAME);
    }

    private static void ClearAlerts() => GameManager.Instance.uiManager.AlertControllerInstance.RemoveAndDeQueueAlert();
}
