namespace Velbrand;

/// <summary>An announcement of the server, with a gift or without one.</summary>
public sealed class OfferModal
{
    public string offerType = "", offerCode = "", offerDescription = "", offerName = "";
    public Cost reward = new();

    /// <summary>The first and the last day of the announcement, if they are given as dates.</summary>
    public string fromDate = "", toDate = "";
    public string hdImageUrl = "", ldImageUrl = "";

    /// <summary>How often an alert shows it to the player.</summary>
    public int visibilityCount;

    public bool HasGift => reward.intel > 0 || reward.badges > 0;

    public bool IsRunning => !ServerTimer.Instance.IsBefore(fromDate) && !ServerTimer.Instance.IsAfter(toDate);

    /// <summary>Every key is required. A value that should be a text and is not counts as empty.</summary>
    internal static OfferModal Read(GameInfoNode offer)
    {
        GameInfoNode income = offer.Object("income");
        return new()
        {
            // Commas separate the codes in a session: one with a comma would be found in none, and its gift could be taken again and again.
            offerCode = offer.RequiredText("id").Replace(',', ' '),
            offerName = offer.RequiredText("offerTitle"),
            offerType = offer.RequiredText("alertType"),
            fromDate = offer.RequiredText("fromDate"),
            toDate = offer.RequiredText("toDate"),
            offerDescription = offer.RequiredText("description"),
            visibilityCount = offer.Int("displayFlag"),
            ldImageUrl = offer.Texts("ipodImage").FirstOrDefault() ?? "",
            hdImageUrl = offer.Texts("ipadImage").FirstOrDefault() ?? "",
            reward = new() { points = income.Int("points"), intel = income.Int("intel"), badges = income.Int("badges") },
        };
    }
}
