namespace Velbrand;

// A card of the tray shows an item of the player's, who drags it into the hideout.
public partial class StoreItem
{
    /// <summary>Heights above the lower edge, in pixels: a card leaves the tray, and the tray stops scrolling.</summary>
    private const float OutOfTray = 100, EndOfScrolling = 150;

    private bool objectAdded;

    /// <summary>The list of cards, which scrolls when a card is dragged along it.</summary>
    public ScrollView? scrollRect;

    public override void FirstFrame() => scrollRect ??= Node.Parent?.GetAbove<ScrollView>();

    public void IntialiseInventoryMenuItem(OWBaseModal ow_base_model, InventoryModel _inventoryModel)
    {
        inventoryModel = _inventoryModel;
        InitBase(ow_base_model);
        is_inventory_item = true;
        itemName?.Text = LocalizationManager.Instance.Translate(ow_base_model.objectName);
        ShowNumber(inventoryCount, _inventoryModel.count);
        ShowNumber(levelNumber_Text, _inventoryModel.objectLevel);
        lockPanel?.Active = false;
        itemImage?.Sprite = GetImageFor(ow_base_model.categoryCode, ow_base_model.objectCode);
        if (!isInventoryItemInStore)
            return;
        if (HasValues)
            UpdateUIData();
        else
            descriptionText?.Text = LocalizationManager.Instance.Translate(ow_base_model.objectDescription);
        if (isRooom)
            ShowRoomSign();
    }

    public void DragBegan(in Press press) => scrollRect?.DragBegan(press);

    public void Dragged(in Press press)
    {
        if (is_inventory_item && !objectAdded && press.Point.Y > OutOfTray)
        {
            objectAdded = true;
            BuyButtonClick();
        }
        else if (!is_inventory_item || press.Point.Y < EndOfScrolling)
            scrollRect?.Dragged(press);
    }

    public void DragEnded(in Press press)
    {
        objectAdded = false;
        scrollRect?.DragEnded(press);
    }

    private static void ShowNumber(Label? text, int number)
    {
        text?.Number = number;
        text?.Node.Active = true;
        text?.Node.Parent?.Active = true;
    }
}
