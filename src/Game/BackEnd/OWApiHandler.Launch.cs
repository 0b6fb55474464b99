namespace Velbrand;

// The steps of a launch: who the player is, the master data, his session, the version; then the game may begin.
public sealed partial class OWApiHandler
{
    private static readonly string[] NeededDetails = ["isLogin", "version", "isUserSessionExists", "manuallyModified", "level"];

    /// <summary>Runs the launch and calls back once when the game may load its first scene.</summary>
    public void ProcessOwOperations(OnOwUserSessionOperationsCompletion callback)
    {
        callBack = callback;
        isLaunching = true;
        currentlyFailedRequest = APIStatus.NONE;
        offlineAlertShowing = false;
        wait = new();
        ForgetDamagedGameInfo();
        if (HasServer && WebRequest.RefusalOf(GameConstants.URL_PREFIX) is { Length: > 0 } reason)
            Log.Write($"The server {GameConstants.ORRINWELL_URL} is not asked: {reason}. It needs https://, or http://localhost on this machine.");
        if (HasServer)
            GetCurrentUserDetails();
        else
            LaunchWithoutServer();
    }

    public void GetCurrentUserDetails()
    {
        if (InternetValidator.Instance.IsReachable)
            StartRoutine(InitUserDetailsAPI());
        else
            OWStatusCallback(APIStatus.USER_DETAILS_FAILED);
    }

    public IEnumerator<Wait> InitUserDetailsAPI()
    {
        WebRequest request = AskForUserDetails();
        yield return Wait.For(request);
        if (ReadUserDetails(request) is not { } reply)
        {
            OWStatusCallback(APIStatus.USER_DETAILS_FAILED);
            yield break;
        }
        if (reply.Flag("isDeleted"))
            ForgetDeletedPlayer();
        TakeUserDetails(reply);
        if (isUserExists)
        {
            OWStatusCallback(APIStatus.USER_DETAILS_SUCCESS);
            CheckAndDownloadGameInfo();
        }
        else
        {
            AddUser();
        }
    }

    public void AddUser()
    {
        if (InternetValidator.Instance.IsReachable)
            StartRoutine(AddingUser());
        else
            ReportNoInternet(APIStatus.ADD_USER_FAILED);
    }

    public IEnumerator<Wait> AddingUser()
    {
        WebRequest request = Get("/users/login.json", ("username", Username), ("deviceId", Device.Identifier), ("facebookId", ""),
            ("installAppVersion", GameManager.Instance.currentGameVersion), ("useridfa", ""), ("deviceType", Device.Model), ("platform", "Android"));
        yield return Wait.For(request);
        if (request.Error.Length > 0 || !IsSuccess(request.Text) || ServerReply.Read(request.Text)?.Part("userDet") is not { } details)
        {
            OWStatusCallback(APIStatus.ADD_USER_FAILED);
            yield break;
        }
        if (details.Text("name") is { Length: > 0 } name)
            User.profileName = name;
        if (details.Text("username") is { Length: > 0 } id)
            User.owUDID = id;
        Preferences.Player.Set("Username", User.owUDID);
        Preferences.Player.Set("GuestName", User.profileName);
        OWStatusCallback(APIStatus.ADD_USER_SUCCESS);
    }

    /// <summary>True when this version may not be played any more; an alert tells the player.</summary>
    public bool CheckIfGameNotAllowedOnLaunch()
    {
        string version = GameManager.Instance.currentGameVersion;
        if (version.Length == 0)
            return true;
        bool isAllowed = GameManager.Instance.owDataHolder.masterValues is { } values && values.forceUpdateCheckAndroid != 1
            && (values.supportedAppVersions.Length == 0 || values.supportedAppVersions.Split(',', StringSplitOptions.TrimEntries).Contains(version));
        if (!isAllowed)
            ShowAlert("TL257", "TL256", "", "TL42", RedirectToStore);
        return !isAllowed;
    }

    public void RedirectToStore(bool isRightButton, bool isBack)
    {
        Device.OpenPage(GameConstants.ORRINWELL_URL);
        // Nothing else would be left on the screen.
        CheckIfGameNotAllowedOnLaunch();
    }

    /// <summary>The player's state is there; this launch is counted.</summary>
    public void OnGameSceneLoadingStart()
    {
        GameManager.Instance.gameSessionHandler.ResumeUserSession();
        GameManager.Instance.gameSessionHandler.TakeLargerStorage();
        User.gameVersion = GameManager.Instance.currentGameVersion;
        User.sessionNumber++;
        User.sessionSaveNumber = 0;
        UserInfo.SaveToFile(User);
        GameFiles.Persistent.DeleteFolder(SavedFiles.Archives);
        // After an offline start the server may have a session that never arrived here: the next upload must not pass for its continuation.
        if (isSessionExists && there.State.Length > 0 && !IsForked && !GameManager.Instance.isOfflineMode)
            GameManager.Instance.gameSessionHandler.gameSession?.NoteState(there.State);
        // What was reached offline has been promised to the server.
        if (GameManager.Instance is { isOfflineSessionSync: true, isOfflineMode: false })
            UploadUserSession(false);
        if (HasServer && !GameManager.Instance.isOfflineMode)
            GameManager.Instance.owPvPHandler?.TellResults();
        LookOutForOtherComputers();
    }

    private WebRequest AskForUserDetails()
    {
        asked = ServerTimer.Instance.LocalTimeStamp;
        return Get("/game-info/latest-version.json", ("username", Username), ("useridfa", ""),
            ("language", LocalizationManager.Instance.GetCurrentLanguage()), ("userudid", Device.Identifier), ("owUDID", User.owUDID),
            ("state", GameSession.Begun?.State ?? ""));
    }

    /// <summary>The server has deleted the player. The progress here stays, under a new name.</summary>
    private void ForgetDeletedPlayer()
    {
        // A player without a link has no other computer to hear of. He may have taken his own wish back too late.
        isDeletionUntold = User.thirdPartyUDId.Length > 0;
        User.thirdPartyUDId = User.owUDID = "";
        UserInfo.SaveToFile(User);
        GameFiles.Persistent.Delete(LocalSocialService.File);
    }

    /// <summary>Null when the answer reports a failure or is incomplete.</summary>
    private ServerReply? ReadUserDetails(WebRequest request) =>
        request.Error.Length == 0 && IsSuccess(request.Text) && ServerReply.Read(request.Text) is { } reply && reply.Has(NeededDetails) ? reply : null;

    private void TakeUserDetails(ServerReply reply)
    {
        SetClock(reply);
        isUserExists = reply.Flag("isLogin");
        TakeSessionState(reply);
        // A first launch may have been broken off before it had noted the name that the server gave.
        if (User.profileName.Length == 0)
            User.profileName = there.Name;
        isUnderAttack = serverHonorPoints = serverWHP = 0;
        TakeLeague(reply);
        if (reply.Text("owUDID") is { Length: > 0 } id)
        {
            User.owUDID = id;
            Preferences.Player.Set("Username", id);
        }
    }

    private void TakeSessionState(ServerReply reply)
    {
        isSessionExists = reply.Flag("isUserSessionExists");
        serverGameInfoVersion = reply.Text("version");
        manuallyModified = reply.Int("manuallyModified");
        serverLevel = reply.Int("level");
        serverSessionCount = reply.Int("sessionCount");
        sessionSaveCountFromServer = reply.Int("sessionSaveCount");
        there = new(reply);
    }

    /// <summary>In a launch it is one of the failures that it gets over; later the player hears of it.</summary>
    private void ReportNoInternet(APIStatus failed)
    {
        currentlyFailedRequest = failed;
        OWStatusCallback(isLaunching ? failed : APIStatus.NO_INTERNET);
    }
}
