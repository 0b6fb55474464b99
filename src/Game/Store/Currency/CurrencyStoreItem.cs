namespace Velbrand;

/// <summary>Something that is sold for badges: a pack of intel, hours of a shield, or what a video gives.</summary>
public sealed partial class CurrencyStoreItem : Component
{
    private const float CaseScale = 1.5f;

    public Label countText = null!, typeText = null!;
    public Label? discountText, intelSpecialPackText;

    /// <summary>The price, written in a text below it.</summary>
    public Node bedgeIcon = null!;
    public Button? buyButton;
    public Image itemIcon = null!;
    public Node? glow, tutorialArrow;

    /// <summary>The product; null for a video.</summary>
    public StoreModel? storeData;

    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => Manager.gameSessionHandler;

    public void Init(StoreModel record)
    {
        storeData = record;
        setUI();
    }

    public void setUI()
    {
        StoreModel item = storeData!;
        countText.Text = item.storeType is StoreModel.StoreType.Shield or StoreModel.StoreType.Energy
            ? HudView.HoursText(item.count) : Invariant.Text(item.count);
        typeText.Text = NameOf(item);
        itemIcon.Sprite = PictureOf(item) ?? itemIcon.Sprite;
        if (item.storeType == StoreModel.StoreType.Briefcase)
            itemIcon.Node.Scale = new(CaseScale, CaseScale, 1);
        ShowPrice(item);
    }

    /// <summary>Fills the cell with a pack as large as the storage now has room for, and its price.</summary>
    /// <param name="index">1: the small pack, 2: the large one, 3: the whole storage.</param>
    public void SetIntelPackData(int index)
    {
        OWDataHolder data = Manager.owDataHolder;
        storeData = new()
        {
            storeType = StoreModel.StoreType.Intel,
            premiumCurrency = data.GetPurchaseIntelCostPackOfType(index),
            count = (int)data.GetPurchasedIntelRewardForType(index),
        };
        // An offer that was just used up still shows what it gave.
        if (storeData.count > 0)
            intelSpecialPackText?.Text = Text("uiIntelCount").Replace("#", Invariant.Text(storeData.count));
        ShowPrice(storeData);
    }

    public void SetVideoData(string offer, int amount)
    {
        typeText.Text = Text(offer);
        countText.Text = $"+{amount}";
        buyButton?.Interactable = true;
    }

    private void ShowPrice(StoreModel item)
    {
        bedgeIcon.Active = item.premiumCurrency > 0;
        bedgeIcon.GetBelow<Label>(hidden: true)?.Number = item.premiumCurrency;
        buyButton?.Interactable = buyButton.Node.Active = GameSessionHandler.CanBuy(item);
    }

    /// <summary>The item's own picture, or the one of its kind.</summary>
    private Sprite? PictureOf(StoreModel item) => World.Resources.Load<Sprite>($"Sprites/icons/Store/{item.objectCode}_1")
        ?? World.Resources.Load<Sprite>(item.storeType == StoreModel.StoreType.Briefcase
            ? "Sprites/Store_Icons/leather_box" : $"Sprites/UIIcons/{item.storeType}");

    private static string NameOf(StoreModel item)
    {
        if (item.storeType == StoreModel.StoreType.Briefcase)
            return Invariant.Upper(item.objectName);
        string kind = item.storeType.ToString(), name = Text(Invariant.Lower(kind));
        return Invariant.Upper(name) == "-NULL-" ? Invariant.Upper(kind) : name;
    }

    private static string Text(string key) => LocalizationManager.Instance.GetText(key);
}
