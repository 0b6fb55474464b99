/*
 * Sells ammunition, upgrades and the weapon itself for intel from one card. Ammunition and
 * upgrades are first refused for a weapon that is locked or has no room or level left. A purchase
 * then compares the price with the player's intel, changes Owned, takes the price through Pay and
 * redraws the card. Both ammunition panels share BuyAmmo, and the other buttons open help or swap
 * the main panel for the info panel.
 */
namespace Velbrand;

// What the player pays for.
public sealed partial class ArmoryUpgradeCell
{
    private static AlertController Alerts => GameManager.Instance.uiManager.AlertControllerInstance;

    /// <summary>
    /// False without level data, so BuyAmmo tests for that case first and gives it its own message.
    /// </summary>
    private bool IsFull => levelData is { } level && ammoCount >= level.ammoMaxStorage;

    public void AmmoBuyClick()
    {
        if (isLocked)
            Refuse("locked");
        else
            onAmmoClick?.Invoke(this);
    }

    /// <summary>One more; each makes the next one dearer for a day.</summary>
    public void AmmoPurchasePanelClick()
    {
        TapSound.Play();
        // Only a completed purchase records the price and its time; a refused one leaves both
        // alone.
        if (BuyAmmo(1, lastAmmoCost))
            Owned.UpdateLastAmmoCost(Code, lastAmmoCost, setTime: true);
        ShowAmmo();
    }

    /// <summary>As many as there is room for, at the price of the next one each.</summary>
    public void AmmoPACKPurchasePanelClick()
    {
        TapSound.Play();
        BuyAmmo(ammoPackCount, ammoPackCost);
        ShowAmmo();
    }

    public void ArmoryUpgradeClick()
    {
        TapSound.Play();
        // With five entries in armoryLevelData, level 4 can still be upgraded and level 5 is
        // refused.
        if (isLocked)
            Refuse("locked");
        else if (levelData is not { } level || levelNo >= weaponData!.armoryLevelData.Length || Owned.IsArmoryLocked(Code))
            Refuse("maxLevelReached");
        else if (CanPay(level.upgradeCost))
        {
            Owned.UpdateArmoryLevel(Code, 1);
            // The level was taken before the upgrade, so the price charged is the one that CanPay
            // checked.
            Pay(level.upgradeCost);
            Owned.UpdateLastAmmoCost(Code, 0, setTime: false);
            setData();
            setLevelUI();
            setAmmoUI();
            ReportUpgrade();
        }
    }

    public void ArmoryBuyClick()
    {
        TapSound.Play();
        int price = weaponData!.weaponCost;
        // CanPay is not used here, because this alert offers a choice and needs a handler for the
        // answer.
        if (Player.intel < price)
        {
            Alerts.ShowCommonAlert(Text("alert"), ShortOf(price), Text("cancel"), Text("get"), AlertType.NormalOkCancelAlert);
            Alerts.AlertDismissAction += PurchaseAlertDismissed;
            return;
        }
        Owned.UnlockArmory(Code);
        Pay(price);
        Reload();
        // Has to follow Reload, whose setUI hides this panel again.
        unLockPanel?.Active = true;
        AnalyticsManager.FireAnalyticsEvent("weapon_purchase", new()
        {
            ["weaponName"] = weaponData.objectName,
            ["campaignLevel"] = GameManager.Instance.recentCompletedLevel,
            ["playerLevel"] = Player.level,
            ["intelSpent"] = price,
            ["drivenType"] = "armory",
            ["playingCampaignLevel"] = Player.CurrentCampaignLevel,
        });
    }

    /// <summary>The shop for intel is in other scenes; here the question is only closed.</summary>
    public void PurchaseAlertDismissed(bool status, bool isBack)
    {
        TapSound.Play();
        // Removed at the first answer; otherwise later alerts would call this card too, and each
        // failed purchase would add another call.
        Alerts.AlertDismissAction -= PurchaseAlertDismissed;
        if (status && World.Scenes.Active.Name == "BaseBuilder")
            MainCanvas.MainCanvasInstance?.hudView?.Get<HudView>()?.PlusButtonsAction(1, "out of resource alert");
    }

    public void TutorialButtonAction()
    {
        TapSound.Play();
        Node.GetAbove<MainMenu>()?.showHelpScreenForWeapon(Code);
    }

    public void InfoButtinAction()
    {
        if (!isLocked)
            ShowInfo(true);
    }

    public void InfoBackButtinAction() => ShowInfo(false);

    /// <summary>
    /// The price is for the whole count and is not multiplied here. The check for room looks only
    /// at the present ammoCount, so the caller must pass a count that fits. True means that the
    /// ammunition was added and paid for.
    /// </summary>
    private bool BuyAmmo(int count, int price)
    {
        if (levelData is null)
            Refuse("maxLevelReached");
        else if (IsFull || Owned.IsArmoryLocked(Code))
            Refuse("reachedMaxLimit");
        else if (CanPay(price))
        {
            ammoCount += count;
            Owned.UpdateAmmoCount(Code, count);
            Pay(price);
            return true;
        }
        return false;
    }

    private void ShowAmmo()
    {
        setArmoryData();
        setAmmoUI();
    }

    /// <summary>Says how much is missing.</summary>
    private static bool CanPay(int price)
    {
        if (Player.intel >= price)
            return true;
        Alerts.ShowCommonAlert(Text("alert"), ShortOf(price));
        return false;
    }

    /// <summary>
    /// UpdateScore stops at 0 instead of failing, so the price must be checked before. A loss
    /// counts even above the storage limit: 350 intel with room for 300 and a price of 20 leaves
    /// 330.
    /// </summary>
    private static void Pay(int price) => Player.UpdateScore(0, -price, 0, 0, forceAdd: false);

    private static void Refuse(string key) => Alerts.ShowCommonAlert(Text("alert"), Text(key));

    private static string Text(string key) => LocalizationManager.Instance.GetText(key);

    /// <summary>
    /// Meant for a price above the player's intel: a price of 500 with 320 intel puts 180 in place
    /// of the #.
    /// </summary>
    private static string ShortOf(int price) => Text("moreIntel").Replace("#", Neutral.Text(price - Player.intel));

    private void ShowInfo(bool isShown)
    {
        TapSound.Play();
        mainPanel.Active = !isShown;
        infoPanel?.Active = isShown;
    }

    /// <summary>
    /// Runs after Pay, so totalIntel is what the player has left.
    /// </summary>
    private void ReportUpgrade() => AnalyticsManager.FireAnalyticsEvent("Weapons_Upgrade", new()
    {
        ["currentPlayerLevel"] = Neutral.Text(Player.level),
        ["securitylevelnumber"] = Neutral.Text(Player.FetchLevel()),
        ["totalIntel"] = Neutral.Text(Player.intel),
        ["totalBadges"] = Neutral.Text(Player.badges),
        ["Honorpoints"] = Neutral.Text(Player.honorPoints),
        ["weaponName"] = $"{Code}_{weaponData!.objectLevel}",
    });
}
