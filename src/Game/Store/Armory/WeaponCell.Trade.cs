namespace Velbrand;

// Buying the weapon, its upgrades and its ammunition.
public abstract partial class WeaponCell
{
    private const float StampSize = 1.25f, StampStays = 0.15f, StampTime = 0.1f;

    /// <summary>Shared by buying and upgrading: after a purchase the upgrade button appears under the finger.</summary>
    private readonly PurchasePause pause = new();

    protected static AlertController Alerts => GameManager.Instance.uiManager.AlertControllerInstance;

    /// <summary>Said when there is no room for a whole refill.</summary>
    protected virtual string NoRoomForRefill => "reachedMaxLimit";

    /// <summary>Buys one round; each makes the next one dearer for a day.</summary>
    public void AmmoPurchasePanelClick()
    {
        if (BuyAmmo(1, lastAmmoCost, "reachedMaxLimit"))
            Owned.UpdateLastAmmoCost(Code, lastAmmoCost, setTime: true);
        ShowAmmo();
    }

    /// <summary>Buys as many rounds as there is room for, each at the price of the next one.</summary>
    public void AmmoPACKPurchasePanelClick()
    {
        BuyAmmo(ammoPackCount, ammoPackCost, NoRoomForRefill);
        ShowAmmo();
    }

    public void ArmoryUpgradeClick()
    {
        if (!pause.Allows())
            return;
        // The glasses are shown as owned even before the player has them.
        if (isLocked || Owned.IsArmoryLocked(Code))
            Refuse("locked");
        else if (levelData is not { } level || (IsLastLevel && Player.intel >= level.upgradeCost))
            Refuse("maxLevelReached");
        else if (CanPay(level.upgradeCost))
        {
            pause.Begin();
            Owned.UpdateArmoryLevel(Code, 1);
            Pay(level.upgradeCost);
            Owned.UpdateLastAmmoCost(Code, 0, setTime: false);
            setData();
            setLevelUI();
            setAmmoUI();
            Stamp(armoryIcon.Node);
            Stamp(damageText.Node);
            if (levelNotText is { } number)
                Stamp(number.Node);
            if (Code == Constants.GUN)
                QuestManager.Count(QuesTypes.kUpgradeGun);
            ReportUpgrade();
        }
    }

    public void ArmoryBuyClick()
    {
        int price = Weapon.weaponCost;
        if (Player.intel < price)
        {
            AskForIntel(price - Player.intel);
            return;
        }
        pause.Begin();
        Owned.UnlockArmory(Code);
        Pay(price);
        Bought(price);
    }

    /// <summary>Opens the intel store if the player, short of intel for a weapon, agreed to buy some.</summary>
    public virtual void PurchaseAlertDismissed(bool status, bool isBack)
    {
        if (status)
            MainCanvas.MainCanvasInstance?.hudView?.Get<HudView>()?.PlusButtonsAction(1, "out of resource alert");
    }

    /// <summary>Says how much intel is missing for a weapon, and offers to buy it.</summary>
    protected abstract void AskForIntel(long missing);

    /// <summary>Called when the weapon was bought and paid for.</summary>
    protected abstract void Bought(int price);

    protected void ShowInfo(bool isShown)
    {
        mainPanel.Active = !isShown;
        infoPanel?.Active = isShown;
    }

    protected static void Refuse(string key) => Alerts.Tell("alert", key);

    protected static string Text(string key) => LocalizationManager.Instance.GetText(key);

    protected static string Text(string key, long number) => Text(key).Replace("#", Invariant.Text(number));

    protected static string MissingText(long missing) => Text(missing == 1 ? "oneMoreIntel" : "moreIntel", missing);

    private bool BuyAmmo(int count, int price, string fullKey)
    {
        if (Owned.IsArmoryLocked(Code))
            Refuse("locked");
        else if (levelData is not { } level)
            Refuse("maxLevelReached");
        else if (ammoCount >= level.ammoMaxStorage)
            Refuse(fullKey);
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

    /// <summary>Tells the player how much intel is missing, if any is.</summary>
    private static bool CanPay(int price)
    {
        if (Player.intel >= price)
            return true;
        Alerts.ShowCommonAlert(Text("alert"), MissingText(price - Player.intel), rightButton: Text("okay"));
        return false;
    }

    /// <summary>The other weapons beside this one may have become too dear.</summary>
    private void Pay(int price)
    {
        Player.UpdateScore(0, -price, 0, 0, forceAdd: false);
        foreach (WeaponCell cell in World.FindAll<WeaponCell>())
            cell.setLevelUI();
    }

    /// <summary>What is better now: without it, only some figures would differ.</summary>
    private static void Stamp(Node part)
    {
        part.Scale = new(StampSize, StampSize, 1);
        part.ScaleTo(Vector3.One, StampTime).After(StampStays);
    }

    private void ReportUpgrade() => AnalyticsManager.FireAnalyticsEvent("Weapons_Upgrade", new()
    {
        ["currentPlayerLevel"] = Invariant.Text(Player.level),
        ["securitylevelnumber"] = Invariant.Text(Player.FetchLevel()),
        ["totalIntel"] = Invariant.Text(Player.intel),
        ["totalBadges"] = Invariant.Text(Player.badges),
        ["Honorpoints"] = Invariant.Text(Player.honorPoints),
        ["weaponName"] = $"{Code}_{levelNo}",
    });
}
