namespace Velbrand;

// The player may have played on another computer meanwhile. The main menu asks the server: without new progress here the other computer's
// is taken, otherwise the player chooses.
public sealed partial class OWApiHandler
{
    private const float LongestUnawareness = 300, LookoutTick = 0.5f, PauseForNews = 5;

    private ServerSession there = new(ServerReply.Nothing);

    /// <summary>The number of the last save, and when to send it, in real time.</summary>
    private int lastSave;
    private double newsDue = double.PositiveInfinity;

    /// <summary>When to ask next, in real time.</summary>
    private double nextLook;

    private readonly GrowingPause pauseToLook = new(first: 5, LongestUnawareness);

    private Routine? lookout, takeover;
    private bool isDeletionUntold;

    /// <summary>The player has made progress here and on another computer, so he has to choose.</summary>
    private bool IsForked => !there.ContinuesOurs && HasOther;

    /// <summary>The server has progress that the session here does not contain.</summary>
    private bool HasOther => isSessionExists && there.State.Length > 0
        && GameManager.Instance.gameSessionHandler.gameSession is { } session && !session.GoesOnFrom(there.State);

    private void LookOutForOtherComputers()
    {
        lookout?.Stop();
        lookout = null;
        if (!HasServer || GameManager.Instance.isOfflineMode)
            return;
        nextLook = World.Time.RealNow + (IsForked ? 0 : LongestUnawareness);
        lookout = StartRoutine(LookingOut());
    }

    private IEnumerator<Wait> LookingOut()
    {
        GameManager manager = GameManager.Instance;
        while (true)
        {
            yield return LookoutTick;
            // Not only in the main menu: the hideout sells shields by the hour.
            if (LevelManager.Instance is null && IsClockWrong && World.Time.RealNow >= nextQuestion)
                yield return StartRoutine(SettingClock());
            if (HasNews())
                yield return StartRoutine(UploadUserSessionWithCoroutine());
            // The server's word of a moment before an upload arrives would pass for that of another computer.
            if (!manager.IsIdleInMenu || takeover is { IsDone: false } || upload is { IsDone: false })
                continue;
            if (isDeletionUntold)
            {
                isDeletionUntold = false;
                manager.uiManager.AlertControllerInstance.Tell("uiLink", "deletedElsewhere");
                continue;
            }
            if (World.Time.RealNow < nextLook)
                continue;
            nextLook = World.Time.RealNow + LongestUnawareness;
            string state = StateHere;
            WebRequest request = AskForUserDetails();
            yield return Wait.For(request);
            if (ReadUserDetails(request) is not { } reply)
            {
                // A computer that has just woken up needs a moment to find its network. Meanwhile the player may begin a mission with old progress.
                nextLook = World.Time.RealNow + pauseToLook.Begin();
                continue;
            }
            pauseToLook.Reset();
            manager.owPvPHandler?.TellResults();
            SetClock(reply);
            if (!manager.IsIdleInMenu || state != StateHere)
            {
                nextLook = 0;
                continue;
            }
            if (reply.Flag("isDeleted"))
            {
                manager.ReloadGame();
                yield break;
            }
            TakeSessionState(reply);
            if (there.Raids is { } raids)
                manager.gameSessionHandler.SettleRaids(raids);
            if (!reply.Flag("isLogin"))
                yield return StartRoutine(BeginningAnewThere());
            else if (IsForked)
            {
                // The server keeps both, whatever the player decides.
                yield return StartRoutine(UploadUserSessionWithCoroutine());
                if (manager.IsIdleInMenu)
                    AskWhichToKeep();
                else
                    nextLook = 0;
            }
            else if (there.ContinuesOurs && HasOther)
                takeover = StartRoutine(TakingOver());
        }
    }

    /// <summary>The server has moved to an empty database, or an older copy was restored there: it does not know a player who never left the game.</summary>
    private IEnumerator<Wait> BeginningAnewThere()
    {
        string before = User.owUDID;
        yield return StartRoutine(AddingUser());
        if (User.owUDID != before)
            yield return StartRoutine(UploadUserSessionWithCoroutine());
    }

    /// <summary>
    /// The player has bought or won something in the menus, and pauses. He may shut his laptop without leaving the game, and go on at another computer.
    /// </summary>
    private bool HasNews()
    {
        if (lastSave != User.sessionSaveNumber)
            (lastSave, newsDue) = (User.sessionSaveNumber, World.Time.RealNow + PauseForNews);
        if (World.Time.RealNow < newsDue || LevelManager.Instance is not null || !GameManager.Instance.gameLaunched)
            return false;
        newsDue = double.PositiveInfinity;
        string state = StateHere;
        return state != sent && state != there.State;
    }

    /// <summary>The game stands still behind another window, and the player may go on at another computer without coming back.</summary>
    private void SendNewsAtOnce()
    {
        (lastSave, newsDue) = (User.sessionSaveNumber, 0);
        if (HasNews())
            UploadUserSession(useCoroutine: true);
    }

    /// <summary>The server has not taken the session. The player may make no further progress here, and go on at another computer.</summary>
    private void SendAgainLater() => (sent, newsDue) = ("", World.Time.RealNow + pauseToLook.Begin());

    private string StateHere => GameManager.Instance.gameSessionHandler.gameSession?.State ?? "";

    private void AskWhichToKeep()
    {
        GameSessionHandler player = GameManager.Instance.gameSessionHandler;
        LocalizationManager texts = LocalizationManager.Instance;
        string here = texts.GetText("thisComputer"), elsewhere = texts.GetText("otherComputer");
        // The back key decides nothing: the player is asked again.
        GameManager.Instance.uiManager.AlertControllerInstance.Ask(texts.GetText("keepWhich"),
            $"{Describe(here, player.gameSession?.highestLevel, player.level, player.intel)}\n{Describe(elsewhere, there.Won, serverLevel, there.Intel)}",
            elsewhere, here, Answered, AlertController.Choice);

        // Only raids raise the level: whoever plays the campaign alone knows his progress by its chapter.
        string Describe(string computer, int? won, int level, long intel) => texts.GetText("progressOf")
            .Replace("#", won is { } chapter ? $"{computer} ({CampaignLevels.NameOfNext(chapter)})" : computer)
            .Replace("%", Invariant.Text(level)).Replace("$", Invariant.Text(intel));

        void Answered(bool isRightButton, bool isBack)
        {
            if (isRightButton)
                KeepMine();
            else
                takeover = StartRoutine(TakingOver(isChosen: true));
        }
    }

    private void KeepMine()
    {
        GameSessionHandler player = GameManager.Instance.gameSessionHandler;
        player.gameSession?.NoteState(there.State);
        player.SaveAndUploadSession(updateToServer: true);
    }

    /// <summary>Replaces the progress here by that of the other computer, unless the player has made more while it was on its way.</summary>
    /// <param name="isChosen">The player waits for it: if it fails, he would go on with what he has just given up.</param>
    private IEnumerator<Wait> TakingOver(bool isChosen = false)
    {
        GameManager manager = GameManager.Instance;
        string state = StateHere;
        WebRequest request = AskForSession(Username);
        yield return Wait.For(request);
        // A mission begun meanwhile is not interrupted.
        while (!manager.IsIdleInMenu)
            yield return LookoutTick;
        if (state != StateHere || !TakeSession(request))
        {
            nextLook = 0;
            if (isChosen)
                manager.uiManager.AlertControllerInstance.Tell("uiLink", "tryAgainLater");
            yield break;
        }
        OWStatusCallback(APIStatus.DOWNLOAD_SESSION_SUCESS);
        UserInfo.SaveToFile(User);
        manager.gameSessionHandler.ResumeUserSession();
        manager.ReloadGame();
    }
}
