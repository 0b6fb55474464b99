namespace Velbrand;

// Announcements of the server: which the player has been told of, and whose gifts he has.
public sealed partial class GameSessionHandler
{
    public bool HasRedeemed(OfferModal offer) => Codes(gameSession?.offersRedeemed).Contains(offer.offerCode);

    /// <summary>The player has neither been told of it nor taken its gift.</summary>
    public bool IsNew(OfferModal offer) => offer.IsRunning && !HasRedeemed(offer) && !Codes(gameSession?.offersShown).Contains(offer.offerCode);

    /// <summary>Tells the player of the first announcement that he has not been told of often enough.</summary>
    public void CheckAndShowOffers()
    {
        if (gameSession is not { } session || GameManager.Instance.offersController?.allOffers?.Find(IsDue) is not { } offer)
            return;
        GameManager.Instance.uiManager.AlertControllerInstance.ShowCommonAlert(offer.offerName, offer.offerDescription, "OK", "OK");
        session.AddOfferShown(offer.offerCode);
    }

    /// <summary>Credits the gift, once.</summary>
    public void Redeem(OfferModal offer)
    {
        if (HasRedeemed(offer))
            return;
        gameSession?.AddOfferRedeemed(offer.offerCode);
        UpdateScore(0, offer.reward.intel, offer.reward.badges, 0, forceAdd: true);
    }

    private bool IsDue(OfferModal offer)
    {
        int shown = Codes(gameSession?.offersShown).Count(code => code == offer.offerCode);
        return offer.IsRunning && !HasRedeemed(offer) && (shown == 0 || shown < offer.visibilityCount);
    }

    private static string[] Codes(string? list) => list?.Split(',') ?? [];
}
