namespace Velbrand;

// The search for an opponent: the server's players in their order, or a built-in one when there are none.
public sealed partial class PVPController
{
    /// <summary>With fewer left, more are asked for.</summary>
    private const int FewOpponents = 5;
    private const int LastFirstBot = 4;

    /// <summary>Starts the search for an opponent.</summary>
    public void GetRandomPVPusers()
    {
        isRevengeBattle = isBotGameplay = false;
        currentOpponentId = currentGuestName = "";
        BeginWaiting(whenOver: CheckAndProceedBotGameplay);
        if (OWApiHandler.HasServer)
            owPvPHandler?.getPvpUsers(OnPvpUsersListDownloadComplete);
        else
            GetPvpUserSession();
    }

    public void OnPvpUsersListDownloadComplete() => GetPvpUserSession();

    public void GetPvpUserSession()
    {
        isPvpBotGamePlay = false;
        if (pvpBotIndex <= LastFirstBot && Player.gameSession is { IsBaseBuilt: true })
        {
            pvpBotIndex++;
            PerformPVPBotGamePlay();
            return;
        }
        if (owPvPHandler is not { pvpUserList: [var opponent, ..] } client)
        {
            CheckAndProceedBotGameplay();
            return;
        }
        if (Know(opponent))
            client.DownloadPvpSession(currentOpponentId, false, OnPvpUsersDownloadSessionComplete);
        else
            NextPvpSession(false);
    }

    /// <summary>Reads an opponent from the server's list.</summary>
    private bool Know(Dictionary<string, object?> opponent)
    {
        if (opponent.GetValueOrDefault("scores") is not Dictionary<string, object?> scores)
            return false;
        currentOpponentId = OWPvPHandler.TextOf(opponent, "username") ?? "";
        oppName = OWPvPHandler.TextOf(opponent, "name") ?? "";
        currentGuestName = ShownName(opponent);
        oppDeviceName = OWPvPHandler.TextOf(scores, "deviceName") ?? "";
        return true;
    }

    /// <summary>The name that the opponent has chosen, or his given one.</summary>
    internal static string ShownName(Dictionary<string, object?> opponent) =>
        opponent.GetValueOrDefault("scores") is Dictionary<string, object?> scores && OWPvPHandler.TextOf(scores, "profileName") is { Length: > 0 } chosen
            ? chosen : OWPvPHandler.TextOf(opponent, "name") ?? "";

    /// <param name="showAnim">The player has rejected the last opponent.</param>
    public void NextPvpSession(bool showAnim)
    {
        if (showAnim)
            BeginWaiting(whenOver: CheckAndProceedBotGameplay);
        if (isPvpBotGamePlay)
        {
            pvpBotIndex++;
            if (pvpBotIndex <= LastFirstBot + 1)
            {
                PerformPVPBotGamePlay();
                return;
            }
            if (showAnim)
                HideSearchAnim();
            isPvpBotGamePlay = false;
            GetRandomPVPusers();
        }
        else if (!isBotGameplay)
        {
            PopUserFromList();
            GetPvpUserSession();
            if (owPvPHandler is { pvpUserList.Count: <= FewOpponents })
                GetNextRandomPVPusersInBackground();
        }
        else
        {
            botIndex++;
            // Without a server the list starts again at the first opponent.
            if (!OWApiHandler.HasServer && botList is { users.Length: > 0 } list)
                botIndex %= list.users.Length;
            if (botIndex >= botList?.users.Length && showAnim)
                HideSearchAnim();
            PerformBotGamePlay();
        }
    }

    public void PopUserFromList()
    {
        if (owPvPHandler is { pvpUserList: { Count: > 0 } opponents })
            opponents.RemoveAt(0);
    }

    public void GetNextRandomPVPusersInBackground()
    {
        if (OWApiHandler.HasServer)
            owPvPHandler?.GetMoreUsers(OnPvpUsersListBackgroundDownloadComplete);
    }

    public void OnPvpUsersListBackgroundDownloadComplete()
    {
    }

    public void OnPvpUsersDownloadSessionComplete() => PlayPvpSession();

    /// <summary>Opens the house that was fetched.</summary>
    public void PlayPvpSession()
    {
        Report("pvp_Battle_Revenge", ("energyUsed", Invariant.Text(EnergyUsed)));
        // The opponent's id differs for each raid, this name never changes.
        Open(GameSession.LoadFromPVPFile(), oppName);
    }

    /// <summary>The price of looking at one opponent's house.</summary>
    public long pvpSearchCost() => Manager.owDataHolder.GetSearchCostForSecurityRoomLevel(Player.FetchLevel());

    /// <summary>No opponent was found: back to the hideout.</summary>
    public void OKAction(bool status, bool isBack) =>
        Manager.LoadScene(SceneNames.BaseBuilder, "", LOADED_LEVEL_TYPE.BASEB_UILDER_EDITOR, LoadTime.Usual);

    private void TellNobodyIsThere()
    {
        GiveUpWaiting();
        Manager.uiManager.AlertControllerInstance.Tell("alert", "noOpponentFound", OKAction);
    }
}
