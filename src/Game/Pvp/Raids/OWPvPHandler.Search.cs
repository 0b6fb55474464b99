namespace Velbrand;

// Requests for opponents and their houses. A search waits for one of them at a time, and only that one leads on, to the next opponent or into a raid.
public sealed partial class OWPvPHandler
{
    /// <summary>The opponents in the server's order, each once.</summary>
    public List<Dictionary<string, object?>> pvpUserList = [];

    private OnOwPvpOperationsCompletion? callBack;

    /// <summary>The request that the search waits for.</summary>
    private Routine? awaited;

    public void getPvpUsers(OnOwPvpOperationsCompletion? callback)
    {
        callBack = callback;
        awaited = Ask(GetPvpUsersList(), PVPAPIStatus.GET_PVP_USERS_FAILED, PVPAPIStatus.NO_INTERNET);
    }

    public IEnumerator<Wait> GetPvpUsersList()
    {
        WebRequest request = AskForUsers();
        yield return Wait.For(request);
        if (TakeUsers(request))
            callBack?.Invoke();
        else
            OWStatusCallback(PVPAPIStatus.GET_PVP_USERS_FAILED);
    }

    /// <summary>Asks for further opponents while the search goes on with those who are known. Nobody waits for them, so no failure is reported.</summary>
    internal void GetMoreUsers(OnOwPvpOperationsCompletion callback) => StartRoutine(GettingMoreUsers(callback));

    private IEnumerator<Wait> GettingMoreUsers(OnOwPvpOperationsCompletion callback)
    {
        WebRequest request = AskForUsers();
        yield return Wait.For(request);
        TakeUsers(request);
        callback();
    }

    private WebRequest AskForUsers() => OWApiHandler.Get("/battle/validBaseUsers.json", ("username", Username), ("limit", "10"),
        ("trophies", Invariant.Text(Game.gameSessionHandler.honorPoints)), ("baseLevel", Invariant.Text(Game.gameSessionHandler.FetchLevel())));

    /// <summary>False when the answer names no opponents.</summary>
    private bool TakeUsers(WebRequest request)
    {
        if (Tree(request)?.GetValueOrDefault("users") is not List<object?> users)
            return false;
        Dictionary<string, object?>[] offered = [.. users.OfType<Dictionary<string, object?>>()];
        // An offer ends after an hour, or when somebody else has raided that player.
        pvpUserList.RemoveAll(known => !Array.Exists(offered, user => IsSame(user, known)));
        pvpUserList.AddRange(offered.Where(user => !pvpUserList.Exists(known => IsSame(user, known))));
        return true;
    }

    /// <param name="username">The opponent, by the id that others know.</param>
    /// <param name="isRevenge">The player has chosen this opponent, so no other will do.</param>
    /// <param name="callback">Called when the opponent's session has arrived.</param>
    public void DownloadPvpSession(string username, bool isRevenge, OnOwPvpOperationsCompletion? callback)
    {
        if (!isRevenge)
            awaited = Ask(DownloadingPvpUserSession(username, false, callback), PVPAPIStatus.GET_PVP_USER_SESSION_FAILED, PVPAPIStatus.NO_INTERNET);
        else if (InternetValidator.Instance.IsInternetAvailable)
            awaited = StartRoutine(DownloadingPvpUserSession(username, true, callback));
        else
            RefuseRevenge();
    }

    public IEnumerator<Wait> DownloadingPvpUserSession(string username, bool isRevenge, OnOwPvpOperationsCompletion? callback)
    {
        // In a raid on the same opponent, the server would take the result of the last one for that of the new one. A search that is cancelled ends
        // the routines that it waits for, and this one must go on.
        for (Routine results = TellResults(); !results.IsDone;)
            yield return Wait.Frame;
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

    /// <summary>The search is over, or a new one begins: a late answer changes nothing.</summary>
    internal void DropSearch()
    {
        awaited?.Stop();
        apiFailedRetryCount = 0;
    }

    /// <summary>A text in an answer; null when the value is something else.</summary>
    internal static string? TextOf(Dictionary<string, object?> values, string key) => values.GetValueOrDefault(key) as string;

    internal static void RefuseRevenge()
    {
        Game.uiManager.AlertControllerInstance.Tell("alert", "youCantAttackNow");
        Raids?.GiveUpWaiting();
    }

    private static bool IsSame(Dictionary<string, object?> one, Dictionary<string, object?> other) => TextOf(one, "username") == TextOf(other, "username");
}
