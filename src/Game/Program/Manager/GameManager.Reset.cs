namespace Velbrand;

// The player starts again: his data is deleted on the server first, then on this device.
public sealed partial class GameManager
{
    private static readonly string[] SessionFiles =
    [
        SavedFiles.OwnSession, SavedFiles.OwnBase, SavedFiles.OwnOtherBase, SavedFiles.Lessons, SavedFiles.BaseLessons,
    ];

    // Everything else that belongs to the deleted player. The videos stay.
    private static readonly string[] PlayerFiles = [SavedFiles.Catalogue, SavedFiles.User, SavedFiles.Mission, LocalSocialService.File];
    private static readonly string[] PlayerFolders =
        [SavedFiles.Offline, SavedFiles.Visited, "GameInfo", SavedFiles.Archives, SavedFiles.ReplayFolder, "AnalyticsData"];

    /// <summary>Those that belong to the player, not to the machine.</summary>
    private static readonly string[] OwnPreferences = [Tower.BestFloor, OWAnalytics.ConsentKey];

    private Routine? deletion;
    private WebRequest? farewell;

    /// <summary>The player's id on the server; empty before the first login.</summary>
    public string Username => gameSessionHandler?.userInfo?.ServerName ?? "";

    public void ResetGame()
    {
        resetClicked = true;
        DeleteUserFromServer();
    }

    public void DeleteUserFromServer()
    {
        if (GameConstants.ORRINWELL_URL.Length > 0)
            ShowThatItWaits();
        deletion = StartRoutine(DeletingUser());
    }

    /// <summary>The server is asked only while the alert is open, so that no game is deleted after the player has forgotten the request.</summary>
    private void ShowThatItWaits()
    {
        LocalizationManager texts = LocalizationManager.Instance;
        AlertController alerts = uiManager.AlertControllerInstance;
        alerts.Ask(texts.GetText("uiDelete"), texts.GetText("deletingAccount"), "", texts.GetText("cancel"), CancelReset);
        alerts.LetBackKeyAnswer();
    }

    private void CancelReset(bool isRightButton, bool isBack)
    {
        deletion?.Stop();
        // A busy server would delete the player as soon as it has time.
        farewell?.Cancel();
        resetClicked = false;
    }

    /// <summary>Repeats the request until the server has deleted the player. Until then his files here stay.</summary>
    private IEnumerator<Wait> DeletingUser()
    {
        var pause = new GrowingPause(first: 1, longest: 60);
        while (OWApiHandler.HasServer)
        {
            WebRequest request = farewell = WebRequest.Get(WebRequest.Address(GameConstants.URL_PREFIX + "/users/delete.json", ("username", Username)))
                .GiveUpAfter(GameConstants.REQUEST_TIMEOUT);
            yield return Wait.For(request);
            if (request.Error.Length == 0 && owApiHandler!.IsSuccess(request.Text))
                break;
            Log.Write($"The server has not deleted the player yet: {request.Error}");
            yield return pause.Begin();
        }
        OnDeleteUserSuccess();
    }

    private void OnDeleteUserSuccess()
    {
        RemoveAllData();
        ClearAllDataAndObjects();
        // The first scene launches again.
        LoadScene(SceneNames.Launch, "", LOADED_LEVEL_TYPE.NONE, LoadTime.Usual);
    }

    public void RemoveAllData()
    {
        IEnumerable<string> files = SessionFiles.Concat(PlayerFiles);
        UserInfo? owner = null;
        // Whoever played here before a visitor, and never chose a name, is known by this id alone: the disk must never be without it.
        if (gameSessionHandler?.userInfo is { EarlierPlayers: [var first, .. var others] } visitor)
        {
            // The owner has been in the menu before: a first launch would lead past his checkpoint, into the first mission.
            owner = new() { owUDID = first, EarlierPlayers = others, firstLaunch = false, isChanging = true };
            owner.TakeSettings(visitor);
            UserInfo.SaveToFile(owner);
            files = files.Except([SavedFiles.User]);
        }
        foreach (string file in files)
            GameFiles.Persistent.Delete(file);
        foreach (string folder in PlayerFolders)
            GameFiles.Persistent.DeleteFolder(folder);
        // The keys of what others have left here end with their public ids.
        string deleted = gameSessionHandler?.userInfo?.PublicId ?? "";
        Preferences.Player.DeleteAll(kept: key => key.Contains(' ') && !key.EndsWith($" {deleted}", StringComparison.Ordinal));
        if (owner is null)
            return;
        owner.isChanging = false;
        ChangePlayer("", null, owner);
    }

    /// <summary>Another player takes over this machine. What each has left or chosen here waits for him.</summary>
    /// <param name="to">Already has his own id, but still the other's count of raids.</param>
    internal static void ChangePlayer(string from, GameSession? session, UserInfo to)
    {
        const string raids = "practiceRaids";
        Preferences.Player.Set($"{raids} {from}", to.pvpBotBattleCount);
        to.pvpBotBattleCount = Preferences.Player.Int($"{raids} {to.PublicId}");
        UserInfo.SaveToFile(to);
        ReloadLevelSession.ChangePlayer(from, session, to.PublicId);
        foreach (string key in OwnPreferences)
            Preferences.Player.ChangeOwner(key, from, to.PublicId);
    }

    /// <summary>In older saves, all players of a machine have these in common. Whoever has left it by now keeps them as they are.</summary>
    private static void ShareOutPreferences()
    {
        foreach (string key in OwnPreferences)
            Preferences.Player.Share(key, ReloadLevelSession.PlayedTime);
    }

    public void ClearAllDataAndObjects()
    {
        // There is nothing to save until a new game starts.
        gameLaunched = false;
        foreach (Component? service in new Component?[] { owApiHandler, gameSessionHandler, owDataRefiner, timeManager })
            service?.Remove();
        owApiHandler = null;
        // The menu is visible until the doors have closed, and needs a player to show.
        gameSessionHandler = AddComponent<GameSessionHandler>();
        owDataHolder = new();
        timeManager = AddComponent<TimeManager>();
    }

    public void ReinitialiseTheGame() => StartRoutine(Init());

    /// <summary>Replaces the player's session by the delivered one, before another one arrives from the server.</summary>
    public void RefreshUserSession()
    {
        foreach (string file in SessionFiles)
            GameFiles.Persistent.Delete(file);
        GameFiles.Persistent.DeleteFolder(SavedFiles.Own);
        GameSession.ForgetOfflineCopy();
        // Whoever begins here is told what the player before him knows.
        StabHint.Forget();
        KeyHints.Forget();
        new Bootstrap().MoveBasicFilesToDocPath();
        gameSessionHandler?.Remove();
        UpdateDefaultGameSessionHandler();
    }

    public void UpdateDefaultGameSessionHandler()
    {
        gameSessionHandler = AddComponent<GameSessionHandler>();
        gameSessionHandler.LoadLocalUserDeatils();
    }
}
