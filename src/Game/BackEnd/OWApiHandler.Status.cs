namespace Velbrand;

public delegate void OnOwUserSessionOperationsCompletion();

// What follows the end of a step.
public sealed partial class OWApiHandler
{
    private OnOwUserSessionOperationsCompletion? callBack;
    private bool isLaunching;

    /// <summary>The launch step that failed last, to be tried again.</summary>
    public APIStatus currentlyFailedRequest;

    /// <summary>A step of the launch has failed and waits to be tried again.</summary>
    public bool IsLaunchHeldUp => isLaunching && currentlyFailedRequest != APIStatus.NONE;

    public void OWStatusCallback(APIStatus status, string message = "", string url = "")
    {
        switch (status)
        {
            case APIStatus.NO_INTERNET:
                ShowAlert("TL252", "TL252", "TL51", "TL51", AlertType.NormalOkAlert, NetworkRetry);
                break;
            case APIStatus.USER_DETAILS_SUCCESS:
                UserInfo.SaveToFile(User);
                break;
            case APIStatus.USER_DETAILS_FAILED:
                currentlyFailedRequest = status;
                // Before that the splash is playing; its end comes back to this.
                if (GameManager.Instance.IsSplashLoadingCompleted)
                    CheckAndLaunchGameInOfflineMode();
                break;
            case APIStatus.DOWNLOAD_GAMEINFO_FAILED or APIStatus.ADD_USER_FAILED or APIStatus.DOWNLOAD_SESSION_FAILED:
                currentlyFailedRequest = status;
                CheckAndLaunchGameInOfflineMode();
                break;
            case APIStatus.ADD_USER_SUCCESS:
                CheckAndDownloadGameInfo();
                break;
            case APIStatus.DOWNLOAD_GAMEINFO_SUCCESS:
                RefineGameInfo();
                break;
            case APIStatus.DOWNLOAD_SESSION_SUCESS:
                User.sessionNumber = serverSessionCount;
                // Else the server's level would look newer at every launch and replace what was reached since.
                User.userGameLevel = serverLevel;
                break;
            case APIStatus.READYTO_LAUNCH_GAME when isLaunching && !CheckIfGameNotAllowedOnLaunch():
                isLaunching = false;
                OnGameSceneLoadingStart();
                callBack?.Invoke();
                break;
        }
    }

    private static void ShowAlert(string title, string message, string left, string right, AlertType type, Action<bool, bool> answer)
    {
        var alerts = GameManager.Instance.uiManager.AlertControllerInstance;
        alerts.ShowCommonAlert(Text(title), Text(message), Text(left), Text(right), type);
        alerts.AlertDismissAction += answer;

        static string Text(string key) => key.Length == 0 ? "" : LocalizationManager.Instance.GetText(key);
    }

    private static void Forget(Action<bool, bool> answer) =>
        GameManager.Instance.uiManager.AlertControllerInstance.AlertDismissAction -= answer;
}
