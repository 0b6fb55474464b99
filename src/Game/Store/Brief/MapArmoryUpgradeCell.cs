/*
 * Fills a weapon's card and reports what is bought on it. Init sets the weapon and its lock state,
 * then setUI draws the picture and texts and calls setLevelUI and setAmmoUI for the numbers. The
 * overrides adapt WeaponCell to this card: which weapon it works on, how ammunition is written,
 * how missing intel is asked for, and what a purchase reports.
 */
namespace Velbrand;

/// <summary>The back of a weapon's card in the loadout: what it can do, and the way to improve and to load it before the mission.</summary>
public sealed class MapArmoryUpgradeCell : WeaponCell
{
    public Label levelNoText = null!, itemNameText = null!;
    public Image? infoIcon;

    /// <summary>The panels of an owned and of a locked weapon; one of them is shown.</summary>
    public Node? availablePanel, lockPanel;
    public ArmoryModel armoryData = null!;

    protected override ArmoryModel Weapon => armoryData;

    protected override string NoRoomForRefill => "maxLimitReached";

    /// <summary>
    /// The order matters: Weapon returns armoryData, and setUI reads both it and isLocked.
    /// </summary>
    public void Init(ArmoryModel data)
    {
        armoryData = data;
        isLocked = Owned.IsArmoryLocked(Code);
        setData();
        setUI();
    }

    public void setUI()
    {
        if (isLocked)
        {
            availablePanel?.Active = false;
            lockPanel?.Active = true;
        }
        armoryIcon.Sprite = WeaponPicture.Of(Code);
        infoIcon?.Sprite = armoryIcon.Sprite;
        itemNameText.Text = NameToShow;
        descriptionText.Text = LocalizationManager.Instance.Translate(Weapon.objectDescription);
        setLevelUI();
        setAmmoUI();
    }

    public override void setLevelUI()
    {
        levelNoText.Text = $"{Text("level")} {levelNo}";
        // Without level data only the level number is renewed; damage and price stay as they were.
        if (levelData is not { } level)
            return;
        ShowDamage(level);
        ShowUpgradePrice(level);
    }

    public void SetUpgradeCostColor()
    {
        if (levelData is { } level)
            levelUpIntelText?.Colour = ColourOf(level.upgradeCost);
    }

    public override void setAmmoUI()
    {
        // The text below is set after the base call, so it is the one that stays. With a limit of
        // 50, 80 rounds read 50/50 and 30 rounds read 30/50. If the limit or lastAmmoCost is zero,
        // Capacity supplies the text instead.
        base.setAmmoUI();
        if (levelData is { } level)
            ammoCountText.Text = level.ammoUseLimit > 0 && lastAmmoCost > 0
                ? $"{Math.Min(ammoCount, level.ammoUseLimit)}/{level.ammoUseLimit}" : Capacity(level);
    }

    /// <summary>
    /// The count replaces the old one and is not added to it; blueprints of another type are
    /// ignored.
    /// </summary>
    public override void OnBluePrintUpdate(BluePrintModel.BluePrintType type, int count)
    {
        if (type == armoryData.bluePrintType)
            bluePrintCount = count;
    }

    public void InfoButtonAction()
    {
        // Coloured anew at each opening, before the info side is shown.
        SetUpgradeCostColor();
        ShowInfo(true);
    }

    public void InfoBackButtonAction() => ShowInfo(false);

    /// <summary>Leaves the brief when the player wants to buy intel.</summary>
    public override void PurchaseAlertDismissed(bool status, bool isBack)
    {
        if (status)
            GameManager.Instance.uiManager.BackClick();
        // Runs for either answer; a yes has already left the brief by then.
        base.PurchaseAlertDismissed(status, isBack);
    }

    protected override void AskForIntel(long missing) =>
        Alerts.Ask(Text("purchase"), MissingText(missing), Text("cancel"), Text("get"), PurchaseAlertDismissed);

    protected override void Bought(int price)
    {
        Dictionary<string, object?> purchase = new()
        {
            ["weaponName"] = Weapon.objectName,
            ["campaignLevel"] = Player.CurrentCampaignLevel,
            ["playerLevel"] = Player.level,
            ["intelSpent"] = price,
            ["playingCampaignLevel"] = Player.CurrentCampaignLevel,
        };
        // Modes that DrivenType does not list give null, and the event then goes out without this
        // entry.
        if (DrivenType() is { } driven)
            purchase["drivenType"] = driven;
        AnalyticsManager.FireAnalyticsEvent("weapon_purchase", purchase);
    }

    private static string? DrivenType() => GameManager.Instance.gamePlayType switch
    {
        GamePlayType.Campaign => "playingCampaignStart",
        GamePlayType.PVP => "pvpStart",
        GamePlayType.CampaignTestPlay => "armory",
        _ => null,
    };
}
