namespace Velbrand;

/// <param name="newSessionDownloaded">Another session has replaced the one here.</param>
public delegate void OnSyncCompletion(bool newSessionDownloaded);

/// <summary>
/// Ties the player to a social id, so that his progress follows him from machine to machine. A player already known by the id brings his
/// session along; otherwise the id is linked to the player of this machine.
/// </summary>
public sealed class SessionSyncHandler : Component
{
    public bool isUserExists;
    public bool isSessionExists;
    // What the server knows of the player with the social id
    public int usergameLevel = 1;
    public int userSessionsCount = -1;
    public string profileName = "";

    private OnSyncCompletion? callBackOnSyncProcessCompletion;
    private int saves;

    /// <summary>Of the player who was here when the request began.</summary>
    private GameSession? before;

    /// <summary>The level of the player whose session was found last.</summary>
    public int FoundLevel { get; private set; }

    /// <summary>The highest chapter that this player has won; null: an older server does not tell it.</summary>
    public int? FoundWon { get; private set; }

    /// <summary>Raised before another session replaces the one here. The text names its player.</summary>
    public Action<string, Action<bool>> MayReplace { get; set; } = static (_, answer) => answer(true);

    /// <summary>
    /// Raised when an id that nobody has is entered where somebody without one had played first. The text names him; true: he is back, and gets the id.
    /// </summary>
    public Action<string, Action<bool>> IsForEarlierPlayer { get; set; } = static (_, answer) => answer(true);

    /// <summary>
    /// Raised when the player here has a social id, and enters one that nobody has: false gives it to him too, since he may have forgotten the first.
    /// </summary>
    public Action<Action<bool>> IsForNewPlayer { get; set; } = static answer => answer(true);

    /// <summary>Asked before an id that nobody has is given to a player.</summary>
    public Func<bool> MayBeNew { get; set; } = static () => true;

    private static GameManager Manager => GameManager.Instance;

    private static UserInfo User => Manager.gameSessionHandler.userInfo!;

    public void CheckForSessionSyncOptions(string gameCenterID, OnSyncCompletion callBack)
    {
        callBackOnSyncProcessCompletion = callBack;
        (usergameLevel, userSessionsCount, saves, profileName) = (1, -1, 0, "");
        if (gameCenterID.Length == 0 || User.thirdPartyUDId == gameCenterID || !InternetValidator.Instance.IsInternetAvailable)
        {
            Complete(false);
            return;
        }
        StartRoutine(Begin(gameCenterID));
    }

    /// <summary>The player here may be replaced on this machine in a moment: he would lose whatever the server has not taken before.</summary>
    private IEnumerator<Wait> Begin(string gameCenterID)
    {
        OWApiHandler server = Manager.owApiHandler!;
        before = Manager.gameSessionHandler.gameSession;
        Manager.gameSessionHandler.SaveAndUploadSession(updateToServer: false);
        yield return StartRoutine(server.UploadUserSessionWithCoroutine());
        GameFiles.Settle();
        // A player is several files. On a full disk, his small ones would replace those here, and his progress would not.
        if (server.IsUploaded && !GameFiles.Persistent.HasUnsaved)
            CheeckForUserExistancy(gameCenterID, User.thirdPartyUDId.Length > 0);
        else
            Complete(false);
    }

    /// <summary>The request was cancelled: late answers change nothing.</summary>
    internal void Drop()
    {
        callBackOnSyncProcessCompletion = null;
        StopAllRoutines();
    }

    /// <param name="isCurrentSessionSyncedToGc">This machine plays under another social id.</param>
    public void CheeckForUserExistancy(string gameCenterID, bool isCurrentSessionSyncedToGc) =>
        StartRoutine(CheckForUserInOw(gameCenterID, (isThere, name, owUDID) =>
        {
            if (isThere && owUDID == User.owUDID)
                // The server has linked them before, but its answer was lost.
                Tie(gameCenterID, owUDID);
            else if (isThere)
                LoadGCSessionFromOw(gameCenterID, name, owUDID);
            else if (!MayBeNew())
                Complete(false);
            else
                UseBackup(gameCenterID, () =>
                {
                    if (isCurrentSessionSyncedToGc)
                        CreateFreshSession(gameCenterID);
                    else
                        Login(Manager.Username, gameCenterID, (_, id) => Tie(gameCenterID, id));
                });
        }));

    /// <summary>Looks for a player with a session. A player without one is deleted.</summary>
    public IEnumerator<Wait> CheckForUserInOw(string userId, Action<bool, string, string> callback)
    {
        WebRequest request = OWApiHandler.Get("/game-info/latest-version.json", ("username", userId), ("owUDID", ""), ("useridfa", ""), ("doNotCheckUDID", "1"));
        yield return Wait.For(request);
        // Whoever takes a player's place needs all of it: without an id he would be nobody at the next start.
        if (Read(request) is not { } reply || !reply.Has("isLogin", "isUserSessionExists", "level", "name")
            || (reply.Flag("isUserSessionExists") && reply.Text("owUDID").Length == 0))
        {
            Complete(false);
            yield break;
        }
        isUserExists = reply.Flag("isLogin");
        isSessionExists = reply.Flag("isUserSessionExists");
        FoundLevel = reply.Int("level");
        FoundWon = reply.Has("highestLevel") ? reply.Int("highestLevel") : null;
        if (!User.EarlierPlayers.Contains(userId))
        {
            (usergameLevel, profileName, saves) = (reply.Int("level"), reply.Text("name"), reply.Int("sessionSaveCount"));
            if (reply.Has("sessionCount"))
                userSessionsCount = reply.Int("sessionCount");
        }
        if (isUserExists && isSessionExists)
            callback(true, reply.Text("name"), reply.Text("owUDID"));
        else if (isUserExists)
            StartRoutine(DeleteUser(userId, _ => callback(false, "", "")));
        else
            callback(false, "", "");
    }

    /// <summary>Makes a player known under one more id.</summary>
    public IEnumerator<Wait> UpdateUserIdWithThirdPartyUDID(string currentId, string updatedId, Action<bool, string, string> callback)
    {
        WebRequest request = OWApiHandler.Get("/users/login.json", ("username", currentId), ("deviceId", User.udid), ("facebookId", updatedId),
            ("platform", "Android"));
        yield return Wait.For(request);
        if (Read(request)?.Part("userDet") is { } details && details.Text("owUDID").Length > 0)
            callback(true, details.Text("name"), details.Text("owUDID"));
        else
            Complete(false);
    }

    public IEnumerator<Wait> DeleteUser(string userID, Action<bool> callback)
    {
        yield return Wait.For(OWApiHandler.Get("/users/delete.json", ("username", userID), ("owUDID", "")));
        callback(true);
    }

    /// <summary>Creates a new player with the id. The previous player stays on the server.</summary>
    public void CreateFreshSession(string newID) => IsForNewPlayer(isNew =>
    {
        if (!isNew)
        {
            Login(Manager.Username, newID, (_, id) => Tie(newID, id));
            return;
        }
        Login(newID, "", (name, owUDID) =>
        {
            Manager.RefreshUserSession();
            Move(newID, owUDID, name, launches: 1, level: 1);
            LaunchGameWithUpdatedSession(newID);
            // Not before he has his first scores: his other computer would speak of level 0.
            StartRoutine(Manager.owApiHandler!.UploadUserSessionWithCoroutine());
        });
    });

    public void LoadGCSessionFromOw(string newID, string profileName, string owUDID) => MayReplace(profileName, isAllowed =>
    {
        if (isAllowed)
            TakeOver(newID, profileName, owUDID);
        else
            Complete(false);
    });

    public void LaunchGameWithUpdatedSession(string newID)
    {
        if (Manager.gameSessionHandler is null)
            Manager.UpdateDefaultGameSessionHandler();
        Manager.gameSessionHandler!.ResumeUserSession();
        // The menu opens at the newest chapter of whoever has come, not where the player before him stood.
        User.currentLevel = Manager.gameSessionHandler.CurrentCampaignLevel - 1;
        UserInfo.SaveToFile(User);
        Complete(true);
    }

    /// <summary>Gives the id to the player who was here before a visitor, if it is he. The visitor may have deleted his account elsewhere since.</summary>
    /// <param name="asked">How many earlier players it is not.</param>
    private void UseBackup(string gameCenterID, Action otherwise, int asked = 0)
    {
        if (User.EarlierPlayers.ElementAtOrDefault(asked) is not { } backup)
        {
            otherwise();
            return;
        }
        StartRoutine(CheckForUserInOw(backup, (isThere, name, _) =>
        {
            if (!isThere)
            {
                AskNext();
                return;
            }
            IsForEarlierPlayer(name, isBack =>
            {
                if (isBack)
                    Login(backup, gameCenterID, (_, id) => TakeOver(gameCenterID, name, id));
                else
                    AskNext();
            });
        }));

        void AskNext() => UseBackup(gameCenterID, otherwise, asked + 1);
    }

    /// <summary>Downloads a player's session, and checks it before anything here is replaced.</summary>
    private void TakeOver(string newID, string profileName, string owUDID) => StartRoutine(Manager.owApiHandler!.DownloadingSession(isThere =>
    {
        if (!isThere)
        {
            Complete(false);
            return;
        }
        Move(newID, owUDID, profileName, userSessionsCount, usergameLevel);
        LaunchGameWithUpdatedSession(newID);
    }, newID));

    private void Login(string currentId, string socialId, Action<string, string> done) =>
        StartRoutine(UpdateUserIdWithThirdPartyUDID(currentId, socialId, (_, name, owUDID) => done(name, owUDID)));

    /// <summary>Links the id to the player of this machine.</summary>
    private void Tie(string socialId, string owUDID)
    {
        (User.thirdPartyUDId, User.owUDID) = (socialId, owUDID);
        UserInfo.SaveToFile(User);
        Complete(false);
    }

    /// <summary>Replaces the player of this machine by another one.</summary>
    private void Move(string socialId, string owUDID, string name, int launches, int level)
    {
        string leaving = User.PublicId;
        // A previous player without a social id can still be found by his own id, until he comes back with one.
        string[] unnamed = User.thirdPartyUDId.Length == 0 ? [User.owUDID] : [];
        User.EarlierPlayers = [.. unnamed.Concat(User.EarlierPlayers).Where(id => id != owUDID)];
        (User.thirdPartyUDId, User.owUDID, User.profileName) = (socialId, owUDID, name);
        (User.sessionNumber, User.sessionSaveNumber, User.userGameLevel) = (launches, saves, level);
        // The server's word about the leaving player: a new one would begin with his honour and his rank.
        (Manager.owApiHandler!.serverHonorPoints, Manager.owApiHandler.leaderBoardInfo) = (0, null);
        GameManager.ChangePlayer(leaving, before, User);
    }

    private static ServerReply? Read(WebRequest request) =>
        request.Error.Length == 0 && OWApiHandler.IsAPISuccess(request.Text) ? ServerReply.Read(request.Text) : null;

    private void Complete(bool newSessionDownloaded)
    {
        OnSyncCompletion? callBack = callBackOnSyncProcessCompletion;
        callBackOnSyncProcessCompletion = null;
        callBack?.Invoke(newSessionDownloaded);
    }
}
