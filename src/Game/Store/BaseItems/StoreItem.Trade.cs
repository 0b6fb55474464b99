/*
 * Handles a tap on the buy button in two stages. While addedOnBaseEdit is false, a tap only starts
 * the timed change of view; AddItemAfterSwitchingToBaseEditMode sets it and runs BuyButtonClick
 * again, which then reports the purchase or, if the balance is short, asks the player to get more.
 * Nothing here takes the price from the balance.
 */
namespace Velbrand;

// Buying leads to the hideout's workshop. This game has none, so the change of view plays and nothing follows.
public partial class StoreItem
{
    private const float SwitchTime = 0.8f;

    /// <summary>The workshop is open, and the item goes there now.</summary>
    public bool addedOnBaseEdit;

    public void BuyButtonClick()
    {
        if (owModel is not { } item)
            return;
        if (!addedOnBaseEdit)
        {
            StartRoutine(SwitchToBaseEditMode());
            return;
        }
        // The player already has this item, so the balance is not checked.
        if (is_inventory_item)
        {
            AnalyticsManager.FireAnalyticsEvent("base_asset_added", new()
            {
                ["assetName"] = $"{item.objectCode}_{item.objectLevel}",
                ["drivenType"] = isInventoryItemInStore ? "inventoryMain" : "inventoryTray",
            });
        }
        else if (!GameConstants.PURCHASE_ALL_ITEMS_IN_BASE_BUILDER && Balance < upgradedIntelCost)
        {
            AskForMore(upgradedIntelCost - Balance);
            return;
        }
        Dictionary<string, object?> details = PlayerDetails.Collect();
        details["tabName"] = GetTabName(item.categoryCode);
        details["assetpurchased"] = item.objectCode;
        // The price is in one currency, so one of these two figures is 0.
        details["intelSpent"] = Invariant.Text(IsPaidWithBadges ? 0 : upgradedIntelCost);
        details["badgeSpent"] = Invariant.Text(IsPaidWithBadges ? upgradedIntelCost : 0);
        AnalyticsManager.FireAnalyticsEvent("build_tap_buy", details);
    }

    public void AddItemAfterSwitchingToBaseEditMode()
    {
        // Holds for this one call only, so the next tap on the card starts with the change of view
        // again.
        addedOnBaseEdit = true;
        BuyButtonClick();
        addedOnBaseEdit = false;
    }

    public IEnumerator<Wait> SwitchToBaseEditMode()
    {
        yield return SwitchTime;
    }

    public void PurchaseAlertDismissed(bool status, bool isBack)
    {
        // The first argument follows the currency of the price: 2 for badges, 1 for intel.
        if (status)
            MainCanvas.MainCanvasInstance?.hudView?.Get<HudView>()?.PlusButtonsAction(IsPaidWithBadges ? 2 : 1, "out of resource alert");
    }

    /// <summary>
    /// Other categories give null, which goes into the event as it is.
    /// </summary>
    public string? GetTabName(string categoryCode) => categoryCode switch
    {
        Constants.ROOMS => "ROOMS",
        Constants.RESOURCE_CATEGORY => "RESOURCES",
        Constants.PORTALS_CATEGORY => "PORTALS",
        Constants.DEFENCE_CATEGORY or Constants.GUARDS_CATEGORY => "DEFENSES",
        Constants.DECORS => "DECORS",
        _ => null,
    };

    /// <summary>
    /// A price of 120 with a balance of 119 leaves 1 missing and picks the singular text.
    /// </summary>
    private string MissingText(long missing) => IsPaidWithBadges
        ? missing == 1 ? "oneMoreBadge" : "getMissingbadges"
        : missing == 1 ? "oneMoreIntel" : "getMissingIntel";

    private void AskForMore(long missing)
    {
        AlertController alerts = Manager.uiManager.AlertControllerInstance;
        alerts.Ask(Text("purchase"), Text(MissingText(missing), missing), Text("cancel"), Text("get"), PurchaseAlertDismissed);
    }
}
