namespace Velbrand;

/// <summary>A request of a raid is over; its result is stored already.</summary>
public delegate void OnOwPvpOperationsCompletion();

/// <summary>
/// The raids' part of the server: requests opponents and their houses, reports battles, and fetches the log of raids. A failure
/// during the search leads to the next opponent; other failures are not shown.
/// </summary>
public sealed partial class OWPvPHandler : Component
{
    private const int MostFailures = 6;

    public PVPAPIStatus currentApiRequest;
    public string currentBattleId = "";

    /// <summary>How many houses in a row could not be fetched.</summary>
    public int apiFailedRetryCount;

    public string Username => Game.Username;

    private static GameManager Game => GameManager.Instance;

    private static PVPController? Raids => GameManager.Instance.pvpController;

    public void OWStatusCallback(PVPAPIStatus status, string message = "", string url = "")
    {
        switch (status)
        {
            case PVPAPIStatus.NO_INTERNET:
                Game.uiManager.AlertControllerInstance.Tell("alert", "internetUnavailable", NetworkRetry);
                Raids?.GiveUpWaiting();
                break;
            case PVPAPIStatus.GET_PVP_USER_SESSION_SUCCESS:
                apiFailedRetryCount = 0;
                break;
            case PVPAPIStatus.GET_PVP_USER_SESSION_FAILED when ++apiFailedRetryCount < MostFailures:
                Raids?.NextPvpSession(false);
                break;
            case PVPAPIStatus.GET_PVP_USER_SESSION_FAILED:
                apiFailedRetryCount = 0;
                Raids?.CheckAndProceedBotGameplay();
                break;
            case PVPAPIStatus.GET_PVP_USERS_FAILED:
                Raids?.CheckAndProceedBotGameplay();
                break;
            case PVPAPIStatus.PVP_UPLOAD_SESSION_SUCCESS:
                Raids?.UploadReplayForBattleId(currentBattleId);
                break;
        }
    }

    /// <summary>Ends the search when the alert about the missing connection was closed.</summary>
    public void NetworkRetry(bool status, bool isBack)
    {
        if (currentApiRequest is PVPAPIStatus.GET_PVP_USER_SESSION_FAILED or PVPAPIStatus.GET_PVP_USERS_FAILED)
            Raids?.HideSearchAnim();
    }

    /// <summary>Starts the request, or reports a failure when there is no connection.</summary>
    /// <param name="failure">The request that a retry repeats.</param>
    /// <param name="told">The status that is reported.</param>
    private Routine? Ask(IEnumerator<Wait> request, PVPAPIStatus failure, PVPAPIStatus told)
    {
        if (InternetValidator.Instance.IsInternetAvailable)
            return StartRoutine(request);
        currentApiRequest = failure;
        OWStatusCallback(told);
        return null;
    }

    private static Dictionary<string, object?>? Tree(WebRequest request) =>
        request.Error.Length == 0 && OWApiHandler.IsAPISuccess(request.Text) && JsonTree.TryRead(request.Text, out object? tree, out _)
            ? tree as Dictionary<string, object?> : null;
}
