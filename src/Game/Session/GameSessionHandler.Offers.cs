namespace Velbrand;

// Remembers which announcements the player has seen, and which gifts and rewards for full collections he has taken.
public sealed partial class GameSessionHandler
{
    /// <param name="code">The code of an announcement or a collection.</param>
    public bool HasRedeemed(string code) => Codes(gameSession?.offersRedeemed).Contains(code);

    /// <summary>Whether the player has not seen the announcement yet, or can still take its gift: the alert that tells of it does not hand it out.</summary>
    public bool IsNew(OfferModal offer) =>
        offer.IsRunning && !HasRedeemed(offer.offerCode) && (offer.HasGift || TimesShown(offer) == 0);

    /// <summary>Shows the first announcement that the player has not seen often enough.</summary>
    public void CheckAndShowOffers()
    {
        if (gameSession is null || GameManager.Instance.offersController?.allOffers?.Find(IsDue) is not { } offer)
            return;
        GameManager.Instance.uiManager.AlertControllerInstance.ShowCommonAlert(offer.offerName, offer.offerDescription, "OK", "OK");
        NoteShown(offer);
    }

    /// <summary>The player reads the announcement in the paper. However often he does, it counts as one alert.</summary>
    internal void NoteRead(OfferModal offer)
    {
        if (TimesShown(offer) == 0)
            NoteShown(offer);
    }

    /// <summary>Credits a gift or a reward, once.</summary>
    public void Redeem(string code, int intel, int badges)
    {
        if (HasRedeemed(code))
            return;
        gameSession?.AddOfferRedeemed(code);
        UpdateScore(0, intel, badges, 0, forceAdd: true);
    }

    private bool IsDue(OfferModal offer)
    {
        int shown = TimesShown(offer);
        return offer.IsRunning && !HasRedeemed(offer.offerCode) && (shown == 0 || shown < offer.visibilityCount);
    }

    private void NoteShown(OfferModal offer)
    {
        gameSession?.AddOfferShown(offer.offerCode);
        SaveSoon();
    }

    private int TimesShown(OfferModal offer) => Codes(gameSession?.offersShown).Count(code => code == offer.offerCode);

    private static string[] Codes(string? list) => list?.Split(',') ?? [];
}
