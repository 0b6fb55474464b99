/*
 * Fills the front of a card. SetBasicUiWithUnlockInfo serves items for sale and may end by showing
 * the card as locked, while SetInventoryStoreItemUI serves the player's own items. Both go through
 * ShowBasics, which works out the price and then the picture. The model must be set first, as
 * InitBase does; labels and icons may be missing and are then skipped.
 */
namespace Velbrand;

// Name, picture, price, and how many are left.
public partial class StoreItem
{
    private const string Pictures = "Sprites/Store_Icons/", RoomPictures = "Sprites/Store_Icons/Rooms/", RoomSigns = "Sprites/RoomIcons/";
    /// <summary>
    /// Stands in for a missing row, so that such an item has no limit. The cards share it, so it
    /// must not be altered.
    /// </summary>
    private static readonly UnlockInfoModal noLimit = new() { count = Unlimited };

    public void SetBasicUiWithUnlockInfo(UnlockInfoModal? row)
    {
        row ??= noLimit;
        int owned = Owned, left = row.count - owned;
        descriptionText?.Text = LocalizationManager.Instance.Translate(owModel!.objectDescription);
        // Free rooms do not raise the price: with 3 owned and 2 of them free, 1 counts. A result
        // below zero leaves the base price.
        ShowBasics(row, owned - FreeRooms(owModel!.objectCode));
        if (IsRoomInStore || IsSpecialRoom)
            ShowRoomSign();
        // Unlimited is -1, so what is left falls below zero even when nothing is owned; without
        // the second test such items would be locked.
        if (left <= 0 && row.count != Unlimited && !GameConstants.PURCHASE_ALL_ITEMS_IN_BASE_BUILDER)
            ShowLocked(row);
    }

    /// <summary>Fills the card in the store of the player's own items, where nothing is locked.</summary>
    public void SetInventoryStoreItemUI(UnlockInfoModal? row)
    {
        row ??= noLimit;
        ShowBasics(row, Owned);
        if (row.count != Unlimited && row.count <= Owned)
            itemsLeftText?.Text = "";
    }

    /// <summary>The item's own picture, or its category's.</summary>
    public Sprite? GetImageFor(string categoryCode, string objectCode)
    {
        bool isInTray = is_inventory_item && !isInventoryStoreItem && !isInventoryItemInStore;
        // Set here as a side effect of choosing the picture. SetBasicUiWithUnlockInfo reads it to
        // decide on the room sign, so ShowBasics has to run before that.
        IsRoomInStore = categoryCode == Constants.ROOMS && !isInTray;
        string folder = IsRoomInStore || categoryCode == Constants.SPECIAL_ROOMS_CATEGORY ? RoomPictures
            : categoryCode == Constants.ROOMS ? RoomSigns : Pictures;
        // The category's picture is sought in the general folder, for rooms too, and a common icon
        // is the last resort.
        return World.Resources.Load<Sprite>($"{folder}{objectCode}_1") ?? World.Resources.Load<Sprite>($"{Pictures}{categoryCode}_1")
            ?? World.Resources.Load<Sprite>("Sprites/UpgradeScreen/vq_icon");
    }

    private int Owned => Player.ObjectOccurence(owModel!.objectCode, owModel.categoryCode, false).Count;

    private void ShowBasics(UnlockInfoModal row, int counted)
    {
        itemName?.Text = LocalizationManager.Instance.Translate(owModel!.objectName);
        lockPanel?.Active = false;
        ShowPrice(counted);
        itemImage?.Sprite = GetImageFor(owModel!.categoryCode, owModel.objectCode);
        itemsLeftText?.Text = row.count == Unlimited ? Text("unlimited") : $"{Text("itemsAvailable")}{row.count - Owned}";
    }

    /// <summary>Each copy that the player owns makes the next one dearer.</summary>
    private void ShowPrice(int counted)
    {
        upgradedIntelCost = owModel!.purchaseCost?.intel ?? 0;
        // The result is cut to a whole number at each step, not once at the end: 100 with a
        // multiplier of 1.5 and 3 counted copies goes 150, 225, 337. A multiplier of zero or less
        // keeps the base price.
        if (owModel.costMultiplier > 0)
            for (int i = 0; i < counted; i++)
                upgradedIntelCost = (int)(upgradedIntelCost * owModel.costMultiplier);
        costIcon?.Node.Active = upgradedIntelCost > 0;
        costIcon?.Sprite = World.Resources.Load<Sprite>(IsPaidWithBadges ? "Sprites/UIIcons/Badge" : "Sprites/UIIcons/Intel");
        costLabel?.Text = upgradedIntelCost > 0 ? Invariant.Text(upgradedIntelCost) : Text("free");
        costLabel?.Colour = Balance < upgradedIntelCost ? tooDear : affordable;
    }

    private void ShowRoomSign()
    {
        roomInfoIcon?.Node.Active = true;
        roomInfoIcon?.Sprite = World.Resources.Load<Sprite>($"{RoomSigns}{owModel!.objectCode}_1");
    }

    private void ShowLocked(UnlockInfoModal row)
    {
        // Zero or less means that no later level allows more copies.
        bool isForGood = row.nextObjectUnlockLevel <= 0;
        itemsLeftText?.Text = "";
        buyButton?.Interactable = false;
        buyButton?.Node.Active = false;
        costIcon?.Node.Active = false;
        lockPanel?.Active = true;
        unlocksAtText?.Text = isForGood ? Text("max") : Text("unlocksAtLevel", row.nextObjectUnlockLevel);
        if (costLabel is not { } label)
            return;
        // The reason is shown in place of the button.
        label.Text = isForGood ? Text("reachedMaxLimit") : Text("locked", row.nextObjectUnlockLevel);
        label.Colour = locked;
        label.Align = Spot.Centre;
        label.Area.At = new(24, label.Area.At.Y);
        label.Area.Width = 344;
    }

    /// <summary>A hideout comes with some rooms, which do not count.</summary>
    private static int FreeRooms(string objectCode) => objectCode switch
    {
        "o2" => GameConstants.ONE_ONE_ROOMS_COUNT,
        "o3" => GameConstants.ONE_TWO_ROOMS_COUNT,
        "o4" => GameConstants.ONE_THREE_ROOMS_COUNT,
        "o5" => GameConstants.TWO_TWO_ROOMS_COUNT,
        "o6" => GameConstants.TWO_THREE_ROOMS_COUNT,
        "o8" => GameConstants.THREE_THREE_ROOMS_COUNT,
        _ => 0,
    };
}
