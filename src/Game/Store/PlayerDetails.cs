/*
 * Collects the player's levels and honor points as invariant text, in a new dictionary for each
 * call, so that a caller can add its own keys before sending it.
 */
namespace Velbrand;

/// <summary>The player's progress, reported with events outside of missions.</summary>
internal static class PlayerDetails
{
    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    public static Dictionary<string, object?> Collect() => new()
    {
        ["campaignLevel"] = Invariant.Text(Player.CurrentCampaignLevel),
        ["playerLevel"] = Invariant.Text(Player.level),
        ["securityRoomLevel"] = Invariant.Text(Player.FetchLevel()),
        ["honorPoints"] = Invariant.Text(Player.honorPoints),
    };
}
