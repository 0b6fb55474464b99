namespace Velbrand;

// The player may have played on another computer meanwhile. While he stands in the main menu the server is asked: who has done nothing here
// gets what he has won there, everybody else is asked which progress he wants to keep.
public sealed partial class OWApiHandler
{
    private const float LongestUnawareness = 300, LookoutTick = 0.5f;

    /// <summary>The state of the session on the server, and whether it goes on from the one here. Empty from servers that know no states.</summary>
    private string serverState = "";
    private bool hadState;
    private long serverIntel;

    /// <summary>What raids have cost the player in total.</summary>
    private ServerReply? raids;

    /// <summary>When to ask next, in real time.</summary>
    private double nextLook;
    private Routine? lookout;
    private bool isDeletionUntold;

    /// <summary>The player has made progress here and on another computer, so he has to choose.</summary>
    private bool IsForked => !hadState && HasOther;

    /// <summary>The server has something that the session here does not go on from.</summary>
    private bool HasOther => isSessionExists && serverState.Length > 0
        && GameManager.Instance.gameSessionHandler.gameSession is { } session && !session.GoesOnFrom(serverState);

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
            if (!manager.IsIdleInMenu)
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
                continue;
            // The game's own clock stands still while the computer sleeps.
            if (reply.Has("ts"))
                ServerTimer.Instance.ServerStartupTime = reply.Long("ts");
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
            if (IsForked)
            {
                // The server keeps both, whatever the player decides.
                yield return StartRoutine(UploadUserSessionWithCoroutine());
                AskWhichToKeep();
            }
            else if (hadState && HasOther)
            {
                yield return StartRoutine(DownloadingSession(TakeOther));
            }
        }
    }

    private string StateHere => GameManager.Instance.gameSessionHandler.gameSession?.State ?? "";

    private void AskWhichToKeep()
    {
        GameSessionHandler player = GameManager.Instance.gameSessionHandler;
        LocalizationManager texts = LocalizationManager.Instance;
        AlertController alerts = GameManager.Instance.uiManager.AlertControllerInstance;
        string here = texts.GetText("thisComputer"), there = texts.GetText("otherComputer");
        alerts.ShowCommonAlert(texts.GetText("keepWhich"), $"{Describe(here, player.level, player.intel)}\n{Describe(there, serverLevel, serverIntel)}",
            there, here, AlertType.NormalOkCancelAlert);
        // The back key decides nothing: the player is asked again.
        alerts.AlertDismissAction += Answered;

        string Describe(string computer, int level, long intel) =>
            texts.GetText("progressOf").Replace("#", computer).Replace("%", Invariant.Text(level)).Replace("$", Invariant.Text(intel));

        void Answered(bool isRightButton, bool isBack)
        {
            alerts.AlertDismissAction -= Answered;
            if (isRightButton)
                KeepMine();
            else
                StartRoutine(DownloadingSession(TakeOther));
        }
    }

    private void KeepMine()
    {
        GameSessionHandler player = GameManager.Instance.gameSessionHandler;
        player.gameSession?.NoteState(serverState);
        player.SaveAndUploadSession(updateToServer: true);
    }

    /// <summary>What lies in the folder now is the progress of the other computer.</summary>
    private void TakeOther(bool isThere)
    {
        if (!isThere)
        {
            nextLook = 0;
            return;
        }
        GameManager manager = GameManager.Instance;
        OWStatusCallback(APIStatus.DOWNLOAD_SESSION_SUCESS);
        UserInfo.SaveToFile(User);
        ReloadLevelSession.DeleteSavedFile();
        manager.gameSessionHandler.ResumeUserSession();
        manager.ReloadGame();
    }
}
