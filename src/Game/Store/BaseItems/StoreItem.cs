namespace Velbrand;

/// <summary>
/// The card of something that a hideout can be built from: what it is, what it costs, and how many more of it the player may have.
/// The back of the card shows what the item can do.
/// </summary>
public partial class StoreItem : Component, IDragged
{
    private const int Unlimited = -1;

    public OWBaseModal? owModel;

    /// <summary>The player's own item, on a card of the tray.</summary>
    public InventoryModel? inventoryModel;
    public Node? lockPanel, mainPanel, infoPanel;
    public Button? buyButton, useButton;
    public Image? costIcon, itemImage, roomInfoIcon;
    public Label? itemName, nameOnBack, itemsLeftText, unlocksAtText, costLabel, inventoryCount, levelNumber_Text, descriptionText, _descriptionText;

    /// <summary>Names and numbers of the item's values, on the front and on the back.</summary>
    public Label[] infoText = [], valueText = [], _infoText = [], _valueText = [];

    /// <summary>The card is in the store of the player's own items, or shows one of them among those for sale.</summary>
    public bool isInventoryStoreItem, isInventoryItemInStore;

    /// <summary>Colours of a price that the player can pay, of one that he cannot, and of a locked item.</summary>
    public Colour affordable, tooDear, locked;

    /// <summary>The price now, in intel or in badges.</summary>
    public int upgradedIntelCost;
    public bool is_inventory_item, IsRoomInStore, isRooom;

    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => Manager.gameSessionHandler;

    private bool IsSpecialRoom => owModel!.categoryCode == Constants.SPECIAL_ROOMS_CATEGORY;

    private bool IsPaidWithBadges => owModel!.isPremiumResource || IsSpecialRoom;

    private long Balance => IsPaidWithBadges ? Player.badges : Player.intel;

    public void Init(OWBaseModal? data)
    {
        InitBase(data);
        if (owModel is not null)
            SetUI();
    }

    public void InitBase(OWBaseModal? data)
    {
        if (data is null)
            return;
        owModel = data;
        isRooom = data.categoryCode is Constants.ROOMS or Constants.SPECIAL_ROOMS_CATEGORY;
        Node.Name = data.objectName;
    }

    public virtual void SetUI()
    {
        UnlockInfoModal? row = Manager.owDataHolder.GetUnlockInfoForEntity(owModel!.categoryCode, owModel.objectCode, Player.FetchLevel());
        if (HasValues)
            UpdateUIData();
        if (isInventoryStoreItem)
        {
            SetInventoryStoreItemUI(row);
            return;
        }
        inventoryCount?.Node.Active = false;
        SetBasicUiWithUnlockInfo(row);
    }

    public void InfoButtonAction() => Turn(infoPanel, mainPanel);

    public void InfoBackButtonAction() => Turn(mainPanel, infoPanel);

    /// <summary>Turns the card over: it narrows to a line and widens again with its other side.</summary>
    private void Turn(Node? shown, Node? hidden)
    {
        const float half = 0.075f;
        Node.ScaleTo(new(0, 1, 1), half).Then(() =>
        {
            shown?.Active = true;
            hidden?.Active = false;
            Node.ScaleTo(Vector3.One, half);
        });
    }

    private static string Text(string key) => LocalizationManager.Instance.GetText(key);

    private static string Text(string key, long number) => Text(key).Replace("#", Invariant.Text(number));
}
