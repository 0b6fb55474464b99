namespace Velbrand;

/// <summary>How far the player is, told with what he does outside of missions.</summary>
internal static class PlayerDetails
{
    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    public static Dictionary<string, object?> Collect() => new()
    {
        ["campaignLevel"] = Neutral.Text(Player.CurrentCampaignLevel),
        ["playerLevel"] = Neutral.Text(Player.level),
        ["securityRoomLevel"] = Neutral.Text(Player.FetchLevel()),
        ["honorPoints"] = Neutral.Text(Player.honorPoints),
    };
}
