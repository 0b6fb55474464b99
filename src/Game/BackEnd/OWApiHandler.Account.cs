namespace Velbrand;

// The player's account, messages to support, and chosen names.
public sealed partial class OWApiHandler
{
    private const string FilterMark = "*";

    /// <summary>The letter to support that is under way, and what it says.</summary>
    private Routine? letter;
    private (string Address, string Text) written;

    internal bool IsLetterUnderWay => letter is { IsDone: false };

    /// <summary>Of the name that the player has chosen last. A slow answer about the one before would bring that back.</summary>
    private Routine? nameCheck;

    /// <summary>The last name was refused only because nobody could be asked about it.</summary>
    internal bool IsNameUnchecked { get; private set; }

    /// <summary>
    /// Sends a message to support from the settings. The callback gets whether it has arrived, or false when the server is silent. A double click
    /// sends one.
    /// </summary>
    public void SendSupportMail(string email, string subject, string description, Action<bool>? callback)
    {
        if (IsLetterUnderWay && written == (email, description))
            return;
        written = (email, description);
        if (InternetValidator.Instance.IsInternetAvailable)
            letter = StartRoutine(SendingSupportMail(email, subject, description, callback));
        else
            ReportNoInternet(APIStatus.SEND_SUPPORT_MAIL_FAILED);
    }

    public IEnumerator<Wait> SendingSupportMail(string email, string subject, string description, Action<bool>? callback)
    {
        GameManager manager = GameManager.Instance;
        WebRequest request = Get("/support/send.json", ("username", Username), ("udid", Device.Identifier),
            ("name", manager.gameSessionHandler.gameSession?.GuestProfileName ?? ""), ("email", email), ("subject", subject),
            ("description", description), ("appVersion", manager.currentGameVersion),
            ("level", Invariant.Text(manager.gameSessionHandler.level)), ("deviceType", Device.Kind));
        yield return Wait.For(request);
        Report(request.Error.Length == 0 && IsSuccess(request.Text), callback,
            APIStatus.SEND_SUPPORT_MAIL_SUCCESS, APIStatus.SEND_SUPPORT_MAIL_FAILED);
    }

    /// <summary>Finds out whether a name is offensive. A name that cannot be checked counts as offensive, because others would read it.</summary>
    public void CheckForCurseInWord(string word, Action<bool> callback)
    {
        nameCheck?.Stop();
        if (GameConstants.WORD_FILTER_URL.Length > 0 && InternetValidator.Instance.IsInternetAvailable)
            nameCheck = StartRoutine(CheckCurseWord(word, callback));
        else
        {
            // Without a server no other player sees the name.
            IsNameUnchecked = HasServer;
            callback(HasServer);
        }
    }

    public IEnumerator<Wait> CheckCurseWord(string word, Action<bool> callback)
    {
        string address = WebRequest.Address(GameConstants.WORD_FILTER_URL + "/service/json", ("text", word));
        WebRequest request = WebRequest.Get(address).GiveUpAfter(GameConstants.REQUEST_TIMEOUT);
        yield return Wait.For(request);
        ServerReply? answer = request.Error.Length == 0 && ServerReply.Read(request.Text) is { } reply && reply.Has("result") ? reply : null;
        IsNameUnchecked = answer is null;
        callback(answer is null || answer.Text("result").Contains(FilterMark, StringComparison.Ordinal));
    }

    /// <summary>Deletes the account on the server, and then its files here.</summary>
    public void DeleteUser() => StartRoutine(DeletingUser());

    public IEnumerator<Wait> DeletingUser()
    {
        WebRequest request = Get("/users/delete.json", ("username", Username));
        yield return Wait.For(request);
        if (request.Error.Length > 0 || !IsSuccess(request.Text))
            yield break;
        Preferences.Player.DeleteAll();
        GameFiles.Persistent.DeleteFolder("");
    }

    public void updateOfflineStatus()
    {
    }

    public IEnumerator<Wait> UpdateOfflineStatusToOW()
    {
        WebRequest request = Get("/users/logoutUser.json", ("username", Username));
        yield return Wait.For(request);
        Report(request.Error.Length == 0 && IsSuccess(request.Text), null, APIStatus.USER_OFFLINE_SUCCESS, APIStatus.USER_OFFLINE_FAILED);
    }

    /// <summary>Ties the account to an id of the social service. The callback hears of every end, so no status is needed for a silent server.</summary>
    public IEnumerator<Wait> UpdateUserIdWithOWName(string currentId, string newId, APIStatus timeOutStatus, Action<bool> callback)
    {
        if (User.thirdPartyUDId.Length > 0 || newId == User.udid)
        {
            callback(false);
            yield break;
        }
        WebRequest request = Get("/users/login.json", ("username", currentId), ("deviceId", User.udid), ("facebookId", newId), ("platform", "Android"));
        yield return Wait.For(request);
        callback(request.Error.Length == 0 && IsAPISuccess(request.Text));
    }

    /// <summary>Whether the server has newer master data or a newer session than this device.</summary>
    public IEnumerator<Wait> CheckForUpdatesFromOwOnGameActive(Action<bool> callback)
    {
        WebRequest request = AskForUserDetails();
        yield return Wait.For(request);
        if (ReadUserDetails(request) is not { } reply)
        {
            callback(false);
            yield break;
        }
        SetClock(reply);
        TakeSessionState(reply);
        callback(serverGameInfoVersion != User.gameInfoVersion || (isSessionExists && IsServerSessionNewer()));
    }

    /// <summary>Replaces the player's session by the delivered one.</summary>
    public void DeleteRawDataAndCache()
    {
        BundleCache.Clear();
        Preferences.Player.DeleteAll();
        PutDelivered("GameSession", SavedFiles.WholeSession[..1]);
        PutDelivered("BaseSession1", SavedFiles.WholeSession[1..]);
        Log.Write("Player Session Deleted from persistent path");
    }

    /// <summary>Replaces all of these files by the delivered document, unless none of them exists.</summary>
    private void PutDelivered(string document, string[] names)
    {
        string[] paths = [.. names.Select(static name => $"{SavedFiles.Own}/{name}")];
        if (!paths.Any(GameFiles.Persistent.Exists) || World.Resources.Load<string>($"DataFiles/DefaultSession/{document}") is not { } text)
            return;
        foreach (string path in paths)
            GameFiles.Persistent.WriteText(path, text);
    }
}
