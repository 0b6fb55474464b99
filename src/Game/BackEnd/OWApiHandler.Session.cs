namespace Velbrand;

// Compares the session here with the one on the server, and downloads it if it is newer.
public sealed partial class OWApiHandler
{
    private const int ShortestSession = 7;

    public void CheckAndDownloadSession()
    {
        if (!isSessionExists)
            UploadSessionForFirstTime();
        if (isSessionExists && IsServerSessionNewer())
            DownloadUserSession();
        else
            OWStatusCallback(APIStatus.READYTO_LAUNCH_GAME);
    }

    public void UploadSessionForFirstTime()
    {
        GameSessionHandler player = GameManager.Instance.gameSessionHandler;
        if (player.gameSession is null)
            player.ResumeUserSession();
        player.SaveAndUploadSession(updateToServer: true);
    }

    public void DownloadUserSession()
    {
        if (InternetValidator.Instance.IsReachable)
            StartRoutine(DownloadingSession());
        else
            ReportNoInternet(APIStatus.DOWNLOAD_SESSION_FAILED);
    }

    /// <param name="callback">Called with whether the session has arrived, in place of the status handler.</param>
    /// <param name="player">The owner of the session; null: the player here.</param>
    public IEnumerator<Wait> DownloadingSession(Action<bool>? callback = null, string? player = null)
    {
        WebRequest request = AskForSession(player ?? Username);
        yield return Wait.For(request);
        bool isThere = TakeSession(request, isOther: player is not null);
        if (callback is not null)
        {
            callback(isThere);
            yield break;
        }
        OWStatusCallback(isThere ? APIStatus.DOWNLOAD_SESSION_SUCESS : APIStatus.DOWNLOAD_SESSION_FAILED);
        if (isThere)
            OWStatusCallback(APIStatus.READYTO_LAUNCH_GAME);
    }

    private static WebRequest AskForSession(string player) => Get("/users/get-static-session.json", ("username", player));

    /// <summary>Replaces the session files here by those that have arrived; false when they are missing or damaged.</summary>
    /// <param name="isOther">They are another player's.</param>
    private bool TakeSession(WebRequest request, bool isOther = false)
    {
        if (request.Error.Length > 0)
            return false;
        GameSession? here = User.isChanging ? null : GameSession.Begun;
        // Everything in the copy is in the session here too. Left until later, it would pass for newer than what has arrived if the power failed.
        GameSession.ForgetOfflineCopy();
        if (isOther)
        {
            User.isChanging = true;
            UserInfo.SaveToFile(User);
            GameFiles.Settle();
        }
        bool isThere = Unpack(request.Bytes, SavedFiles.SessionArchive, SavedFiles.Own, SavedFiles.Session, SavedFiles.WholeSession);
        // The next save of this mark follows the session to the disk.
        if (isThere || isOther)
            User.isChanging = false;
        if (!isThere)
            return false;
        EncipherSessionFiles();
        if (here is not null && !isOther)
            GameSession.KeepCheckpointOf(here);
        // This session is the server's own, and already contains the losses in all raids.
        (there.ContinuesOurs, there.Raids) = (true, null);
        return true;
    }

    /// <summary>Whether the last save here has reached the server, and no other computer has replaced it there.</summary>
    public bool HasLastSave => !HasOther && (serverSessionCount, sessionSaveCountFromServer).CompareTo((User.sessionNumber, User.sessionSaveNumber)) >= 0;

    /// <summary>Subtracts the losses in new raids from the session, and keeps what the player has won meanwhile.</summary>
    internal void SettleRaids(GameSession session)
    {
        if (there.Raids is { } raids && !GameManager.Instance.isOfflineMode)
            session.SettleRaids(raids);
    }

    private bool IsServerSessionNewer()
    {
        // The session here was lost and started again, or may be another player's; nothing in it is worth keeping.
        if (User.isChanging || GameSession.Begun is not { } mine)
            return true;
        // Offline progress continues the server's session, unless that has been replaced since.
        bool isReachedOffline = User.isOfflineModeInPreviousLaunch && User.sessionNumber > serverSessionCount;
        if (!isReachedOffline && manuallyModified != 0)
            return true;
        // A player with progress here and on another computer is asked in the menu.
        if (there.State.Length > 0 && (there.ContinuesOurs || mine.States.Count > 0))
            return there.ContinuesOurs && !mine.GoesOnFrom(there.State);
        // Older sessions have numbers only.
        there.ContinuesOurs = true;
        (int launch, int save) = mine.launch > 0 ? (mine.launch, mine.save) : (User.sessionNumber, User.sessionSaveNumber);
        return !isReachedOffline && (GameFiles.Persistent.Length(SavedFiles.OwnBase) < ShortestSession
            || (serverLevel, serverSessionCount, sessionSaveCountFromServer).CompareTo((User.userGameLevel, launch, save)) > 0);
    }

    private static void EncipherSessionFiles()
    {
        if (!GameConstants.FILE_ENCRYPTION_ENABLED || !AESCryptography.HasKey)
            return;
        foreach (string path in SavedFiles.WholeSession.Select(name => $"{SavedFiles.Own}/{name}").Where(GameFiles.Persistent.Exists))
            GameFiles.Persistent.WriteText(path, AESCryptography.Encrypt(GameFiles.Persistent.ReadText(path)));
    }
}
