namespace Velbrand;

// A step of the launch has failed: it is tried again, or the game starts offline with what it has.
public sealed partial class OWApiHandler
{
    private const float RetryDelay = 1;
    private const float AlertRetryDelay = 8;

    public bool offlineAlertShowing;
    public bool initialLaunchInOffline;

    public void CheckAndLaunchGameInOfflineMode()
    {
        if (GameConstants.ALLOW_OFFLINE_LAUNCH && InternetValidator.Instance.IsInternetAvailable)
        {
            RetryForTheFailedRequest();
        }
        else if (GameConstants.ALLOW_OFFLINE_LAUNCH && Utility.CanPlayOffline())
        {
            if (offlineAlertShowing || World.Scenes.Active.Name != SceneNames.Launch)
                return;
            offlineAlertShowing = true;
            ClearAlerts();
            ShowAlert("TL252", "TL255", "TL51", "TL42", AlertType.NormalOkCancelAlert, OfflineCheck);
        }
        else
        {
            initialLaunchInOffline = true;
            ShowErrorMessage("TL252", "TL258");
        }
    }

    /// <summary>The player's answer to playing offline.</summary>
    public void OfflineCheck(bool status, bool isBack)
    {
        Forget(OfflineCheck);
        offlineAlertShowing = false;
        ClearAlerts();
        if (status)
        {
            AnalyticsManager.FireAnalyticsEvent("OFFLINE_GAME_LAUNCH", null);
            GameManager.Instance.isOfflineMode = true;
            GameManager.Instance.isOfflineSessionSync = true;
            LaunchWithStoredData();
        }
        else
        {
            RetryForTheFailedRequest();
        }
    }

    public void RetryForTheFailedRequest()
    {
        var failed = currentlyFailedRequest;
        currentlyFailedRequest = APIStatus.NONE;
        switch (failed)
        {
            case APIStatus.USER_DETAILS_FAILED or APIStatus.USER_OFFLINE_FAILED:
                Later(RetryDelay, GetCurrentUserDetails);
                break;
            case APIStatus.ADD_USER_FAILED:
                Later(RetryDelay, AddUser);
                break;
            case APIStatus.DOWNLOAD_GAMEINFO_FAILED when InternetValidator.Instance.IsInternetAvailable:
                Later(RetryDelay, DownloadGameInfo);
                break;
            case APIStatus.DOWNLOAD_SESSION_FAILED when InternetValidator.Instance.IsInternetAvailable:
                Later(RetryDelay, DownloadUserSession);
                break;
            case APIStatus.DOWNLOAD_GAMEINFO_FAILED or APIStatus.DOWNLOAD_SESSION_FAILED when Utility.CanPlayOffline():
                LaunchWithStoredData();
                break;
            case APIStatus.DOWNLOAD_GAMEINFO_FAILED:
                currentlyFailedRequest = failed;
                ShowErrorMessage("TL38", "TL252");
                break;
        }
    }

    public void ShowErrorMessage(string title, string message) =>
        ShowAlert(title, message, "", "TL51", AlertType.NormalOkAlert, TryAgainAction);

    public void TryAgainAction(bool isRightButton, bool isBack)
    {
        Forget(TryAgainAction);
        Later(AlertRetryDelay, RetryForTheFailedRequest);
    }

    public void NetworkRetry(bool isRightButton, bool isBack)
    {
        Forget(NetworkRetry);
        Later(AlertRetryDelay, CheckAndLaunchGameInOfflineMode);
    }

    public void ServerDownError(bool status) => RetryForTheFailedRequest();

    public void LocalGameInfoLaunchAction(bool isRightButton, bool isBack)
    {
        Forget(LocalGameInfoLaunchAction);
        ReadLocalGameInfo();
        OWStatusCallback(APIStatus.READYTO_LAUNCH_GAME);
    }

    public void UnderAttackRetry(bool isRightButton, bool isBack)
    {
        Forget(UnderAttackRetry);
        Later(RetryDelay, GetCurrentUserDetails);
    }

    private void LaunchWithStoredData()
    {
        ReadGameInfo();
        OWStatusCallback(APIStatus.READYTO_LAUNCH_GAME);
    }

    private static void ClearAlerts() => GameManager.Instance.uiManager.AlertControllerInstance.RemoveAndDeQueueAlert();
}
