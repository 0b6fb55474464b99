namespace Velbrand;

/// <summary>Reads the server's announcements and shows them when the player is in the hideout.</summary>
public sealed class OffersController : Component
{
    internal const string Document = "GameInfo/announcements.json";
    private const float Delay = 1;

    /// <summary>Null until the announcements have been read.</summary>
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

    /// <summary>Reads the announcements; those before a faulty one are kept.</summary>
    public void ReadAllOffers()
    {
        if (!GameFiles.Persistent.Exists(Document))
            return;
        try
        {
            GameInfoNode news = GameInfoNode.Parse(GameFiles.Persistent.ReadText(Document), Document);
            allOffers = [];
            foreach (GameInfoNode group in news.Each("announcements"))
                foreach (GameInfoNode offer in group.Each("offers"))
                    allOffers.Add(OfferModal.Read(offer));
        }
        catch (FormatException fault)
        {
            Log.Write(fault.Message);
        }
    }

    public void CheckandShowOffersOnDelay() => Manager.gameSessionHandler.CheckAndShowOffers();
}
