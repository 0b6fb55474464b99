namespace Velbrand;

// A bundle: a gift to take, or a case that is opened first.
public sealed partial class CurrencyStoreItem
{
    private StoreModel? offer;

    public bool isSpecialPack;
    public OWSpecialPackModal? specialPackmodel;

    /// <summary>How much of each currency the pack holds; a currency that it does not hold is not shown.</summary>
    public Label? intelReward, badgesReward, energyReward;

    /// <summary>The text on a gift's button, and the button of packs that open a page of their own instead.</summary>
    public Label? takeText;
    public Button? openButton;

    public void InitSpecialPack(StoreModel record)
    {
        (offer, specialPackmodel, isSpecialPack) = (record, record.specialPack, true);
        setSpecialPackUI();
    }

    public void setSpecialPackUI()
    {
        if (offer is not { specialPack: { } pack } entry)
            return;
        countText.Text = "";
        glow?.Active = false;
        typeText.Text = LocalizationManager.Instance.Translate(pack.packName);
        itemIcon.Sprite = World.Resources.Load<Sprite>($"Sprites/icons/Store/{pack.objectCode}_1") ?? itemIcon.Sprite;
        ShowReward(intelReward, pack.intelReward);
        ShowReward(badgesReward, pack.badgesReward);
        ShowReward(energyReward, pack.energyReward / SpecialPack.Hour);

        bool isTaken = Player.HasTaken(entry), isOpened = pack.packType != PackType.StoreOffer && !isTaken;
        bedgeIcon.Active = entry.premiumCurrency > 0;
        bedgeIcon.GetBelow<Label>(hidden: true)?.Number = entry.premiumCurrency;
        takeText?.Text = entry.premiumCurrency > 0 ? "" : Text(isTaken ? "uiTaken" : "uiTake");
        buyButton?.Interactable = !isTaken;
        buyButton?.Node.Active = !isOpened;
        openButton?.Node.Active = isOpened;
    }

    /// <summary>A page over the store shows what is inside.</summary>
    public void OpenPack()
    {
        if (offer is { } pack)
            Manager.uiManager.CreateScreen("SpecialPack", popPreviousScreen: false, keepPreviousScreenAlive: true)?.Get<SpecialPack>()?.Show(this, pack);
    }

    public void BuySpecialPackAction()
    {
        if (offer is not { } entry)
            return;
        ShowGain(CollectSpecialPack());
        Player.TakePack(entry);
        setSpecialPackUI();
    }

    /// <summary>First the badges fly to the bar, then the intel.</summary>
    public IEnumerator<Wait> CollectSpecialPack() =>
        Fly((StoreModel.StoreType.Badge, specialPackmodel!.badgesReward), (StoreModel.StoreType.Intel, specialPackmodel.intelReward));

    private static void ShowReward(Label? text, int amount)
    {
        text?.Number = amount;
        text?.Node.Parent?.Active = amount > 0;
    }
}
