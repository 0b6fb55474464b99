namespace Velbrand;

/// <summary>A weapon of the armory: what it can do, and its price, upgrades and ammunition.</summary>
public sealed partial class ArmoryUpgradeCell : Component, ICarouselItem
{
    /// <summary>What a weapon beside the middle offers is still to be read.</summary>
    private const float FadePart = 0.62f;

    public Label ammoCountText = null!, ammoMaxStorageText = null!, damageText = null!, bluePrintText = null!, nameText = null!,
        descriptionText = null!, armoryBuyCost = null!;
    public Label? levelUpIntelText, damageTitle, oneMorePrice, fillUpPrice;
    public Image armoryIcon = null!, bluePrintIcon = null!;
    public Image? bluePrintFillerIcon, bluePrintBgIcon, focusFade, card;
    public Sprite? openCard, lockedCard;
    public Button? upgradeButton;

    /// <summary>One of the two is shown: what an owned weapon offers, or the way to buy it.</summary>
    public Node mainPanel = null!, lockPanel = null!;
    public Node? unLockPanel, infoPanel, ammunitionPanel, tutorialButton;

    /// <summary>As the catalogue knows it.</summary>
    public ArmoryModel? weaponData;

    /// <summary>What it does at the player's level; none when there is no such level.</summary>
    public ArmoryLevelData? levelData;
    public ArmoryUpgradeScreen.OnAmmoButtonClick? onAmmoClick;
    public bool isLocked;
    public int levelNo, ammoCount, bluePrintCount, lastAmmoCost, ammoPackCost, ammoPackCount;

    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    private static ArmoryData Owned => Player.gameSession!.armoryData;

    private string Code => weaponData!.objectCode;

    private bool IsDart => Code == Constants.POISON_DART;

    public override void Enabled()
    {
        mainPanel.Active = true;
        infoPanel?.Active = false;
        if (weaponData is not null)
            Reload();
    }

    public override void Destroyed()
    {
        if (GameManager.Instance is { gameSessionHandler: { } player })
            player.OnUpdateBluePrint -= OnBluePrintUpdate;
    }

    public void Init(ArmoryModel data, ArmoryUpgradeScreen.OnAmmoButtonClick callBack)
    {
        weaponData = data;
        Player.OnUpdateBluePrint += OnBluePrintUpdate;
        onAmmoClick = callBack;
        Reload();
    }

    public void setData()
    {
        Node.Name = weaponData!.objectName;
        isLocked = Code != Constants.AR_GLASSES && Owned.IsArmoryLocked(Code);
        levelNo = Owned.GetArmoryLevel(Code);
        levelData = weaponData.armoryLevelData.ElementAtOrDefault(levelNo - 1) ?? levelData;
        ammoCount = isLocked ? weaponData.ammoCount : Owned.GetArmoryAmmoCount(Code);
        bluePrintCount = Owned.GetBluePrintCount(weaponData.bluePrintType);
        setArmoryData();
    }

    /// <summary>What ammunition costs next.</summary>
    public void setArmoryData()
    {
        if (levelData is not { } level)
            return;
        lastAmmoCost = Owned.GetLastAmmoCost(Code) is > 0 and int raised ? raised : level.ammoCost;
        ammoPackCount = Math.Max(level.ammoMaxStorage - ammoCount, 0);
        ammoPackCost = lastAmmoCost * ammoPackCount;
    }

    public void setUI()
    {
        lockPanel.Active = isLocked;
        mainPanel.Active = !isLocked;
        unLockPanel?.Active = false;
        card?.Sprite = isLocked ? lockedCard : openCard;
        armoryIcon.Sprite = World.Resources.Load<Sprite>($"MainMenu/UI/Armory/WeaponIcons/{Code}_1");
        bluePrintIcon.Sprite = World.Resources.Load<Sprite>($"Sprites/blueprints/{BluePrintOf(Code)}");
        nameText.Text = Neutral.Upper(weaponData!.objectName);
        descriptionText.Text = Neutral.Upper(weaponData.objectDescription);
        armoryBuyCost.Number = weaponData.weaponCost;
        setLevelUI();
        setAmmoUI();
    }

    public void setLevelUI()
    {
        if (levelData is not { } level)
            return;
        damageText.Text = Neutral.Text(level.damage) + (IsDart ? " SEC" : "");
        damageTitle?.Text = IsDart ? "SLEEP" : LocalizationManager.Instance.GetText("uiDamage");
        bool isLast = levelNo >= weaponData!.armoryLevelData.Length;
        levelUpIntelText?.Number = level.upgradeCost;
        levelUpIntelText?.Node.Active = !isLast;
        upgradeButton?.Interactable = !isLast;
        ShowBluePrints(level);
    }

    public void setAmmoUI()
    {
        if (levelData is not { } level)
            return;
        bool isEndless = level.ammoMaxStorage == 0;
        ammoCountText.Text = isEndless ? "∞" : Neutral.Text(ammoCount);
        ammoMaxStorageText.Text = isEndless ? "" : $"/{level.ammoMaxStorage}";
        ammunitionPanel?.Active = !isEndless;
        oneMorePrice?.Number = lastAmmoCost;
        fillUpPrice?.Number = ammoPackCost;
    }

    public void OnBluePrintUpdate(BluePrintModel.BluePrintType type, int count)
    {
        if (type != weaponData?.bluePrintType || levelData is not { } level)
            return;
        bluePrintCount = count;
        ShowBluePrints(level);
    }

    public ArmoryLevelData? getArmoryLevelData() => levelData;

    public ArmoryModel? getArmoryData() => weaponData;

    public void SetButtonActive(bool status) => tutorialButton?.Active = status;

    public void UpdateFade(Colour colour) => focusFade?.Alpha = colour.A * FadePart;

    private void Reload()
    {
        setData();
        setUI();
    }

    private void ShowBluePrints(ArmoryLevelData level)
    {
        bool hasAny = level.bluePrints > 0;
        bluePrintIcon.Node.Active = bluePrintText.Node.Active = hasAny;
        bluePrintText.Text = $"{bluePrintCount}/{level.bluePrints}";
        if (hasAny)
            bluePrintFillerIcon?.Fill = (float)bluePrintCount / level.bluePrints;
    }

    private static string BluePrintOf(string code) => code switch
    {
        Constants.KNIFE => "bp_knife",
        Constants.SHOE_KNIFE => "bp_shoeKnife",
        Constants.UMBRELLAGUN => "bp_umbrellaGun",
        Constants.AUTOMATIC_RIFFLE => "bp_rifle",
        Constants.CUFFLINK_MINE => "bp_cufflink",
        Constants.POISON_DART => "bp_dart",
        Constants.AR_GLASSES => "bp_ar",
        Constants.GRENADE => "br_granide",
        _ => "bp_pistol",
    };
}
