namespace Velbrand;

// Requests for opponents and their houses.
public sealed partial class OWPvPHandler
{
    /// <summary>The opponents in the server's order, each once.</summary>
    public List<Dictionary<string, object?>> pvpUserList = [];

    private OnOwPvpOperationsCompletion? callBack;

    /// <summary>The running requests for opponents and for a house.</summary>
    private Routine? list, house;

    public void getPvpUsers(OnOwPvpOperationsCompletion? callback)
    {
        callBack = callback;
        list = Ask(GetPvpUsersList(), PVPAPIStatus.GET_PVP_USERS_FAILED, PVPAPIStatus.NO_INTERNET);
    }

    public IEnumerator<Wait> GetPvpUsersList()
    {
        GameSessionHandler player = Game.gameSessionHandler;
        WebRequest request = OWApiHandler.Get("/battle/validBaseUsers.json", ("username", Username), ("limit", "10"),
            ("trophies", Invariant.Text(player.honorPoints)), ("baseLevel", Invariant.Text(player.FetchLevel())));
        yield return Wait.For(request);
        if (Tree(request)?.GetValueOrDefault("users") is List<object?> users)
        {
            Dictionary<string, object?>[] offered = [.. users.OfType<Dictionary<string, object?>>()];
            // An offer ends after an hour, or when somebody else has raided that player.
            pvpUserList.RemoveAll(known => !Array.Exists(offered, user => IsSame(user, known)));
            pvpUserList.AddRange(offered.Where(user => !pvpUserList.Exists(known => IsSame(user, known))));
        }
        else
            OWStatusCallback(PVPAPIStatus.GET_PVP_USERS_FAILED);
        callBack?.Invoke();
    }

    /// <param name="username">The opponent, by the id that others know.</param>
    /// <param name="isRevenge">The player has chosen this opponent, so no other will do.</param>
    /// <param name="callback">Called when the opponent's session has arrived.</param>
    public void DownloadPvpSession(string username, bool isRevenge, OnOwPvpOperationsCompletion? callback)
    {
        if (!isRevenge)
            house = Ask(DownloadingPvpUserSession(username, false, callback), PVPAPIStatus.GET_PVP_USER_SESSION_FAILED, PVPAPIStatus.NO_INTERNET);
        else if (InternetValidator.Instance.IsInternetAvailable)
            house = StartRoutine(DownloadingPvpUserSession(username, true, callback));
        else
            RefuseRevenge();
    }

    public IEnumerator<Wait> DownloadingPvpUserSession(string username, bool isRevenge, OnOwPvpOperationsCompletion? callback)
    {
        // In a raid on the same opponent, the server would take the result of the last one for that of the new one.
        yield return TellResults();
        WebRequest request = OWApiHandler.Get("/users/getPvPSession.json", ("username", username));
        yield return Wait.For(request);
        bool isThere = request.Error.Length == 0 && !Unheard.Has(username);
        if (isThere)
        {
            // Files of the last opponent would be sent back as this one's.
            GameFiles.Persistent.DeleteFolder(SavedFiles.Visited);
            isThere = OWApiHandler.Unpack(request.Bytes, SavedFiles.SessionArchive, SavedFiles.Visited, SavedFiles.Session, SavedFiles.WholeSession);
        }
        if (!isThere && isRevenge)
            RefuseRevenge();
        else if (!isThere)
            OWStatusCallback(PVPAPIStatus.GET_PVP_USER_SESSION_FAILED);
        else if (callback is not null)
            callback();
        else if (!isRevenge)
            OWStatusCallback(PVPAPIStatus.GET_PVP_USER_SESSION_SUCCESS);
    }

    /// <summary>Cancels the search: late answers change nothing.</summary>
    internal void DropSearch()
    {
        list?.Stop();
        house?.Stop();
        apiFailedRetryCount = 0;
    }

    /// <summary>A text in an answer; null when the value is something else.</summary>
    internal static string? TextOf(Dictionary<string, object?> values, string key) => values.GetValueOrDefault(key) as string;

    internal static void RefuseRevenge()
    {
        Game.uiManager.AlertControllerInstance.Tell("alert", "youCantAttackNow");
        Raids?.RevengeRefused();
    }

    private static bool IsSame(Dictionary<string, object?> one, Dictionary<string, object?> other) => TextOf(one, "username") == TextOf(other, "username");
}
