namespace Velbrand;

/// <summary>A weapon of the armory, owned or for sale.</summary>
public sealed class ArmoryUpgradeCell : WeaponCell, ICarouselItem
{
    /// <summary>Weapons beside the middle darken less than the carousel's other items, so their text stays readable.</summary>
    private const float FadePart = 0.62f;

    /// <summary>From about half way to the middle on, a card can be tapped.</summary>
    private const float NearlyClear = 0.4f;

    public Label ammoMaxStorageText = null!, bluePrintText = null!, nameText = null!, armoryBuyCost = null!;
    public Image bluePrintIcon = null!;
    public Image? bluePrintFillerIcon, bluePrintBgIcon, focusFade, card;
    public Sprite? openCard, lockedCard;

    /// <summary>The panel that sells the weapon, and the one shown right after the purchase.</summary>
    public Node lockPanel = null!;
    public Node? unLockPanel;
    public Node? tutorialButton;

    /// <summary>The chapter that gives the weapon. Only weapons without one are for sale.</summary>
    public Label? chapterText;
    public Button? buyButton;
    public ArmoryModel? weaponData;
    public ArmoryUpgradeScreen.OnAmmoButtonClick? onAmmoClick;

    protected override ArmoryModel Weapon => weaponData!;

    public override void Enabled()
    {
        mainPanel.Active = true;
        infoPanel?.Active = false;
        if (weaponData is not null)
            Reload();
    }

    public void Init(ArmoryModel data, ArmoryUpgradeScreen.OnAmmoButtonClick callBack)
    {
        weaponData = data;
        onAmmoClick = callBack;
        Reload();
    }

    public override void setData()
    {
        Node.Name = Weapon.objectName;
        isLocked = Code != Constants.AR_GLASSES && Owned.IsArmoryLocked(Code);
        base.setData();
        if (!isLocked)
            return;
        // A new weapon comes with ammunition.
        ammoCount = Weapon.ammoCount;
        setArmoryData();
    }

    public void setUI()
    {
        lockPanel.Active = isLocked;
        mainPanel.Active = !isLocked;
        unLockPanel?.Active = false;
        card?.Sprite = isLocked ? lockedCard : openCard;
        armoryIcon.Sprite = WeaponPicture.Of(Code);
        bluePrintIcon.Sprite = World.Resources.Load<Sprite>($"Sprites/blueprints/{Weapons.Of(Code)?.Plan}");
        nameText.Text = NameToShow;
        descriptionText.Text = LocalizationManager.Instance.Translate(Weapon.objectDescription);
        // The hero finds a weapon in the chapter before the first one that he starts with it.
        int firstUse = Enumerable.Range(1, GameConstants.LAST_CHAPTER).FirstOrDefault(number => GameSessionHandler.WeaponsOfChapter(number).Contains(Code));
        chapterText?.Text = firstUse > 0 ? Text("weaponFromChapter", firstUse - 1) : "";
        buyButton?.Node.Active = firstUse == 0;
        armoryBuyCost.Number = Weapon.weaponCost;
        setLevelUI();
        setAmmoUI();
    }

    public override void setLevelUI()
    {
        armoryBuyCost.Colour = ColourOf(Weapon.weaponCost);
        if (levelData is not { } level)
            return;
        ShowDamage(level);
        ShowUpgradePrice(level);
        ShowBluePrints(level);
    }

    public override void setAmmoUI()
    {
        base.setAmmoUI();
        if (levelData is not { } level)
            return;
        bool isCounted = level.ammoMaxStorage > 0 && lastAmmoCost > 0;
        ammoCountText.Text = isCounted ? Invariant.Text(ammoCount) : Capacity(level);
        ammoMaxStorageText.Text = isCounted ? $"/{level.ammoMaxStorage}" : "";
    }

    public override void OnBluePrintUpdate(BluePrintModel.BluePrintType type, int count)
    {
        if (type != weaponData?.bluePrintType || levelData is not { } level)
            return;
        bluePrintCount = count;
        ShowBluePrints(level);
    }

    public void AmmoBuyClick()
    {
        if (isLocked)
            Refuse("locked");
        else
            onAmmoClick?.Invoke(this);
    }

    public void TutorialButtonAction() => Node.GetAbove<WeaponGuide>()?.showHelpScreenForWeapon(Code);

    public void InfoButtinAction()
    {
        if (!isLocked)
            ShowInfo(true);
    }

    public void InfoBackButtinAction() => ShowInfo(false);

    public void SetButtonActive(bool status) => tutorialButton?.Active = status;

    /// <summary>A darkened card keeps taps from its prices: the guide says "tap to continue" where the next weapon has its own.</summary>
    public void UpdateFade(Colour colour)
    {
        focusFade?.Alpha = colour.A * FadePart;
        focusFade?.Touchable = colour.A > NearlyClear;
    }

    /// <summary>The lesson for the weapon; null for most.</summary>
    public string? GetLevelNameForCode(string code) => Weapons.Of(code)?.Lesson;

    protected override void AskForIntel(long missing)
    {
        Alerts.Ask(Text("alert"), MissingText(missing), Text("cancel"), Text("get"), PurchaseAlertDismissed, "WeaponPanel");
        Alerts.CurrentAlert?.Get<UpgradeAlertView>()?.Init(Constants.WEAPONS_CATEGORY, Code);
    }

    protected override void Bought(int price)
    {
        Reload();
        unLockPanel?.Active = true;
        AnalyticsManager.FireAnalyticsEvent("weapon_purchase", new()
        {
            ["weaponName"] = Weapon.objectName,
            ["campaignLevel"] = GameManager.Instance.recentCompletedLevel,
            ["playerLevel"] = Player.level,
            ["intelSpent"] = price,
            ["drivenType"] = "armory",
            ["playingCampaignLevel"] = Player.CurrentCampaignLevel,
        });
    }

    private void Reload()
    {
        setData();
        setUI();
    }

    private void ShowBluePrints(ArmoryLevelData level)
    {
        bool hasAny = bluePrintCount > 0 && level.bluePrints > 0;
        bluePrintIcon.Node.Active = bluePrintText.Node.Active = hasAny;
        bluePrintText.Text = $"{bluePrintCount}/{level.bluePrints}";
        if (hasAny)
            bluePrintFillerIcon?.Fill = (float)bluePrintCount / level.bluePrints;
    }
}
