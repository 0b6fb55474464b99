namespace Velbrand;

// Raids on a certain opponent: revenge, or another visit.
public sealed partial class PVPController
{
    public bool isRevengeBattle;

    /// <summary>The opponent whose session is being loaded, and the battle to avenge.</summary>
    public string oppId = "", batId = "";

    private Action? whenBegun;

    /// <param name="whenBegun">Called when the hero is in the house: only then does the raid cost its price.</param>
    public void CanStartPvpRevengeBattle(string opponentId, string battleId, string? guestname, Action? whenBegun = null)
    {
        if (isPvpBotGamePlay)
            return;
        BeginWaiting(whenOver: OWPvPHandler.RefuseRevenge);
        (oppId, batId, this.whenBegun) = (opponentId, battleId, whenBegun);
        if (guestname is not null)
            currentGuestName = guestname;
        owPvPHandler?.DownloadPvpSession(opponentId, true, OnCanStartPvpRevengeBattleComplete);
    }

    /// <summary>Raids a player who has raided this one.</summary>
    /// <param name="raid">The raid's entry in the log.</param>
    internal void TakeRevenge(Dictionary<string, object?> raid, Action whenBegun)
    {
        isPvpBotGamePlay = isBotGameplay = false;
        if (Know(raid))
            CanStartPvpRevengeBattle(currentOpponentId, IdOf(raid), currentGuestName, whenBegun);
    }

    public void OnCanStartPvpRevengeBattleComplete()
    {
        isRevengeBattle = true;
        UpdateRevengeStatus(oppId, batId);
        currentOpponentId = oppId;
        PlayPvpSession();
    }

    public void UpdateRevengeStatus(string username, string battleId) => owPvPHandler?.UpdateRevengeStatus(username, battleId, OnUpdateRevengeStatusComplete);

    public void OnUpdateRevengeStatusComplete()
    {
    }
}
