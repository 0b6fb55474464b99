using System.Diagnostics;

namespace Velbrand;

// Repeats a failed or slow step of the launch, and offers the player to begin offline.
public sealed partial class OWApiHandler
{
    private const float RetryDelay = 1;
    /// <summary>Seconds between two attempts while the player reads the alert.</summary>
    private const float AlertRetryDelay = 5;
    private const int FewFailures = 3;

    /// <summary>Real time since the server was first asked, or since the player chose to wait on.</summary>
    private readonly Stopwatch waiting = new();
    private int failures;

    public bool offlineAlertShowing;
    public bool initialLaunchInOffline;

    /// <summary>A whole launch may take as long as a single request.</summary>
    private bool IsPatient => failures < FewFailures && waiting.Elapsed.TotalSeconds < GameConstants.REQUEST_TIMEOUT;

    private bool IsCutOff => failures > 0 && !InternetValidator.Instance.IsReachable;

    /// <summary>Offers the player to begin offline when the launch takes too long, at whatever step.</summary>
    public override void EachFrame()
    {
        if (isLaunching && GameManager.Instance.IsSplashLoadingCompleted && (!IsPatient || IsCutOff))
            CheckAndLaunchGameInOfflineMode();
    }

    /// <summary>Offers to start without the server. Requests go on meanwhile: when the server answers, the alert closes.</summary>
    public void CheckAndLaunchGameInOfflineMode()
    {
        if (!isLaunching || offlineAlertShowing)
            return;
        offlineAlertShowing = true;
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
        GameManager.Instance.isOfflineSessionSync = true;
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
            case APIStatus.DOWNLOAD_GAMEINFO_FAILED when IsPatient:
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
        failures++;
        Later(offlineAlertShowing ? AlertRetryDelay : RetryDelay, RetryForTheFailedRequest);
    }

    private void WaitOn()
    {
        offlineAlertShowing = false;
        failures = 0;
        waiting.Restart();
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
