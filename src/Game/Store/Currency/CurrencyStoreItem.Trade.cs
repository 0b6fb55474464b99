/*
 * Sells the cell's item or pack for badges. BuyButtonClick checks the offer, the badges and, for a
 * shield, the connection; then it takes the price and calls buyItem, which hands over the goods. A
 * player short of badges is asked first, and a yes leads through PurchaseAlertDismissed to the
 * resource bar.
 */
namespace Velbrand;

// Paying with badges.
public sealed partial class CurrencyStoreItem
{
    private readonly PurchasePause pause = new();

    private static AlertController Alerts => Manager.uiManager.AlertControllerInstance;

    private static bool InMission => Manager.sceneSwitcher.CurrentLoadedLevel == SceneNames.Mission;

    public void BuyButtonClick()
    {
        if (!pause.Allows() || (offer ?? storeData) is not { } item || !(isSpecialPack ? Player.IsOffered(item) : GameSessionHandler.CanBuy(item)))
            return;
        if (Player.badges < item.premiumCurrency)
        {
            // With 29 badges and a price of 30 one is missing, which has its own wording;
            // otherwise the number replaces the # in the text.
            int missing = item.premiumCurrency - Player.badges;
            Alerts.Ask(Text("purchase"), Text(missing == 1 ? "oneMoreBadge" : "moreBadges").Replace("#", Invariant.Text(missing)),
                Text("cancel"), Text("get"), PurchaseAlertDismissed);
            return;
        }
        if (item.storeType == StoreModel.StoreType.Shield && (Manager.owApiHandler is { IsClockWrong: true } || !RaidEntry.IsSomebodyThere))
        {
            // Raiders would come all the same until the server hears of the shield. After a sleep, its hours would count from the evening before.
            Alerts.Tell("unableToConnect", "checkNetwork");
            return;
        }
        // Begun only after the checks, so a refused click does not start the pause.
        pause.Begin();
        // Started before buyItem credits anything, since the flight notes the old amount to count
        // up from. A pack starts its own flight in BuySpecialPackAction.
        if (!InMission && !isSpecialPack)
            ShowGain(StartIntelAnimation());
        Player.UpdateScore(0, 0, -item.premiumCurrency, 0, forceAdd: false);
        buyItem();
    }

    public void PurchaseAlertDismissed(bool status, bool isBack)
    {
        if (status)
            Bar?.PlusButtonsAction(2, "out of resource alert");
    }

    /// <summary>
    /// Takes no payment itself: the price must already be paid. Outside a pack storeData must be
    /// set.
    /// </summary>
    public void buyItem()
    {
        if (isSpecialPack)
            BuySpecialPackAction();
        else
            Player.BuyStoreItem(storeData!);
        // The offers depend on what the player owns.
        Node.GetAbove<CurrencyStoreScreen>()?.CountPacks();
        if (InMission)
            Manager.uiManager.BackClick();
    }
}
