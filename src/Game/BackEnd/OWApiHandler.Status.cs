namespace Velbrand;

public delegate void OnOwUserSessionOperationsCompletion();

// Handles the end of each request: starts the next step, or reports a failure.
public sealed partial class OWApiHandler
{
    private OnOwUserSessionOperationsCompletion? callBack;
    private bool isLaunching;

    /// <summary>The launch step that failed last, to be tried again.</summary>
    public APIStatus currentlyFailedRequest;

    public void OWStatusCallback(APIStatus status, string message = "", string url = "")
    {
        switch (status)
        {
            case APIStatus.NO_INTERNET:
                ShowAlert("TL252", "checkNetwork", "", "TL42", NetworkRetry);
                break;
            case APIStatus.USER_DETAILS_SUCCESS:
                UserInfo.SaveToFile(User);
                break;
            case APIStatus.USER_DETAILS_FAILED or APIStatus.ADD_USER_FAILED or APIStatus.DOWNLOAD_GAMEINFO_FAILED
                or APIStatus.DOWNLOAD_SESSION_FAILED:
                if (isLaunching)
                    TryAgainLater(status);
                break;
            case APIStatus.ADD_USER_SUCCESS:
                // The player keeps his id even if the program ends during the launch.
                UserInfo.SaveToFile(User);
                if (isLaunching)
                    CheckAndDownloadGameInfo();
                break;
            case APIStatus.DOWNLOAD_GAMEINFO_SUCCESS:
                RefineGameInfo();
                break;
            case APIStatus.DOWNLOAD_SESSION_SUCESS:
                (User.sessionNumber, User.sessionSaveNumber) = (serverSessionCount, sessionSaveCountFromServer);
                // Otherwise the server's session would count as newer at every launch, and replace later progress.
                User.userGameLevel = serverLevel;
                // A name chosen here went with the progress that the player has given up.
                if (there.Name.Length > 0)
                    User.profileName = there.Name;
                break;
            case APIStatus.READYTO_LAUNCH_GAME when isLaunching:
                isLaunching = false;
                EndWaitNotice();
                if (offlineAlertShowing)
                    ClearAlerts();
                offlineAlertShowing = false;
                if (CheckIfGameNotAllowedOnLaunch())
                    break;
                OnGameSceneLoadingStart();
                callBack?.Invoke();
                break;
        }
    }

    private static void ShowAlert(string title, string message, string left, string right, Action<bool, bool> answer)
    {
        AlertController alerts = GameManager.Instance.uiManager.AlertControllerInstance;
        alerts.Ask(Text(title), Text(message), Text(left), Text(right), answer);
        alerts.LetBackKeyAnswer();
        // The interface ignores touches during a launch, but the player has to answer.
        GameManager.Instance.IsLoading = false;

        static string Text(string key) => key.Length == 0 ? "" : LocalizationManager.Instance.GetText(key);
    }
}
