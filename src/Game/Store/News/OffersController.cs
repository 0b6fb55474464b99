namespace Velbrand;

/// <summary>Reads what the server has to announce, and tells the player once he is at home.</summary>
public sealed class OffersController : Component
{
    internal const string Document = "GameInfo/announcements.json";
    private const float Delay = 1;

    /// <summary>Null until they have been read.</summary>
    public List<OfferModal>? allOffers;

    private static GameManager Manager => GameManager.Instance;

    public override void Created() => Manager.offersController = this;

    public override void FirstFrame()
    {
        ReadAllOffers();
        Later(Delay, CheckandShowOffersOnDelay);
    }

    public override void Destroyed()
    {
        if (GameManager.Instance is { } manager && ReferenceEquals(manager.offersController, this))
            manager.offersController = null;
    }

    /// <summary>Those before a faulty one stay.</summary>
    public void ReadAllOffers()
    {
        if (!GameFiles.Persistent.Exists(Document))
            return;
        try
        {
            GameInfoNode news = GameInfoNode.Parse(GameFiles.Persistent.ReadText(Document), Document);
            allOffers = [];
            foreach (GameInfoNode group in news.List("announcements"))
                foreach (GameInfoNode offer in group.List("offers"))
                    allOffers.Add(OfferModal.Read(offer));
        }
        catch (FormatException fault)
        {
            Log.Write(fault.Message);
        }
    }

    public void CheckandShowOffersOnDelay() => Manager.gameSessionHandler.CheckAndShowOffers();
}
