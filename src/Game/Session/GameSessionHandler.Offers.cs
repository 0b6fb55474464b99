namespace Velbrand;

// Remembers which announcements the player has seen, and which gifts and rewards for full collections he has taken.
public sealed partial class GameSessionHandler
{
    /// <param name="code">The code of an announcement or a collection.</param>
    public bool HasRedeemed(string code) => Codes(gameSession?.offersRedeemed).Contains(code);

    /// <summary>Whether the player has neither seen the announcement nor taken its gift.</summary>
    public bool IsNew(OfferModal offer) => offer.IsRunning && !HasRedeemed(offer.offerCode) && !Codes(gameSession?.offersShown).Contains(offer.offerCode);

    /// <summary>Shows the first announcement that the player has not seen often enough.</summary>
    public void CheckAndShowOffers()
    {
        if (gameSession is not { } session || GameManager.Instance.offersController?.allOffers?.Find(IsDue) is not { } offer)
            return;
        GameManager.Instance.uiManager.AlertControllerInstance.ShowCommonAlert(offer.offerName, offer.offerDescription, "OK", "OK");
        session.AddOfferShown(offer.offerCode);
    }

    /// <summary>Credits a gift or a reward, once.</summary>
    public void Redeem(string code, int intel, int badges)
    {
        if (HasRedeemed(code))
            return;
        gameSession?.AddOfferRedeemed(code);
        UpdateScore(0, intel, badges, 0, forceAdd: true);
    }

    /// <summary>Earlier versions noted in the catalogue which collections were paid, and paid again with every new catalogue.</summary>
    private void TakePaidCollections(GameSession session)
    {
        OWDataHolder data = GameManager.Instance.owDataHolder;
        List<CollectibleCategoryModal> paid = data.collections.FindAll(static collection => collection.isCompleted);
        if (paid.Count == 0)
            return;
        foreach (CollectibleCategoryModal collection in paid)
        {
            collection.isCompleted = false;
            if (!HasRedeemed(collection.collectibleCatCode))
                session.AddOfferRedeemed(collection.collectibleCatCode);
        }
        // In this order, so that stopping the game in between does not pay twice.
        GameSession.SaveToFile(session);
        OWDataHolder.SaveToFile(data);
    }

    private bool IsDue(OfferModal offer)
    {
        int shown = Codes(gameSession?.offersShown).Count(code => code == offer.offerCode);
        return offer.IsRunning && !HasRedeemed(offer.offerCode) && (shown == 0 || shown < offer.visibilityCount);
    }

    private static string[] Codes(string? list) => list?.Split(',') ?? [];
}
