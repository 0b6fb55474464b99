namespace Velbrand;

/// <summary>A weapon with its level, its ammunition and the prices of more. The armory and the brief each lay it out differently.</summary>
public abstract partial class WeaponCell : Component
{
    public Label ammoCountText = null!, damageText = null!, descriptionText = null!;
    public Label? levelNotText, levelUpIntelText, damageTitle, upgradeText;

    /// <summary>What the next round and a whole refill cost; not shown where rounds are free.</summary>
    public Label? oneMorePrice, fillUpPrice;
    public Image armoryIcon = null!;
    public Node mainPanel = null!;
    public Node? infoPanel, ammunitionPanel;
    public Button? upgradeButton;

    /// <summary>Colours of a price that the player can pay, and of one that he cannot.</summary>
    public Colour affordable, tooDear;

    /// <summary>The weapon's values at its current level; null when there is no such level.</summary>
    public ArmoryLevelData? levelData;
    public bool isLocked;
    public int levelNo, ammoCount, bluePrintCount, lastAmmoCost, ammoPackCost, ammoPackCount;

    protected static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    protected static ArmoryData Owned => Player.gameSession!.armoryData;

    /// <summary>The weapon's entry in the catalogue.</summary>
    protected abstract ArmoryModel Weapon { get; }

    protected string Code => Weapon.objectCode;

    protected string NameToShow => NameOf(Weapon);

    protected bool IsDart => Code == Constants.POISON_DART;

    protected bool IsLastLevel => levelNo >= Weapon.armoryLevelData.Length;

    /// <summary>The weapon's name, translated if there is a translation.</summary>
    internal static string NameOf(OWBaseModal entry) => GameConstants.GetWeaponNameForObjectCode(entry.objectCode) is { Length: > 0 } name
        ? name
        : LocalizationManager.Instance.Translate(entry.objectName);

    public virtual void setData()
    {
        levelNo = Owned.GetArmoryLevel(Code);
        levelData = GameManager.Instance.owDataHolder.GetArmoryLevelData(Weapon, levelNo);
        ammoCount = Owned.GetArmoryAmmoCount(Code);
        bluePrintCount = Owned.GetBluePrintCount(Weapon.bluePrintType);
        setArmoryData();
    }

    /// <summary>Updates the prices of ammunition.</summary>
    public void setArmoryData()
    {
        if (levelData is not { } level)
            return;
        lastAmmoCost = Owned.GetLastAmmoCost(Code) is > 0 and int raised ? raised : level.ammoCost;
        ammoPackCount = Math.Max(level.ammoMaxStorage - ammoCount, 0);
        ammoPackCost = lastAmmoCost * ammoPackCount;
    }

    public abstract void setLevelUI();

    public virtual void setAmmoUI()
    {
        if (levelData is not { } level)
            return;
        // Free rounds are refilled before every mission, so there is nothing to buy.
        ammunitionPanel?.Active = level.ammoMaxStorage > 0 && lastAmmoCost > 0;
        oneMorePrice?.Number = lastAmmoCost;
        fillUpPrice?.Number = ammoPackCost;
    }

    /// <summary>Shows the weapon's level, its damage, and the damage at the next level.</summary>
    protected void ShowDamage(ArmoryLevelData level)
    {
        levelNotText?.Text = $"{Text("level")} {levelNo}";
        damageTitle?.Text = IsDart ? LocalizationManager.Instance.Translate("Sleep") : Text("uiDamage");
        // The glasses hurt nobody.
        string damage = level.damage == 0 ? "–" : WithNext(level, static row => row.damage);
        damageText.Text = IsDart ? Text("uiSeconds").Replace("#", damage) : damage;
    }

    /// <summary>How many rounds a mission begins with. The glasses have charges, though no store room for more.</summary>
    protected string Capacity(ArmoryLevelData level) => level.ammoUseLimit == 0 ? "∞" : WithNext(level, static row => row.ammoUseLimit);

    /// <summary>"75 > 90" for an owned weapon that can be improved.</summary>
    protected string WithNext(ArmoryLevelData level, Func<ArmoryLevelData, int> value)
    {
        int now = value(level), next = isLocked || Weapon.armoryLevelData.ElementAtOrDefault(levelNo) is not { } row ? now : value(row);
        return next > now ? $"{now} <color=mint>> {next}</color>" : Invariant.Text(now);
    }

    /// <summary>Not called yet: nothing gives blueprints.</summary>
    public abstract void OnBluePrintUpdate(BluePrintModel.BluePrintType type, int count);

    public ArmoryLevelData? getArmoryLevelData() => levelData;

    public ArmoryModel getArmoryData() => Weapon;

    protected void ShowUpgradePrice(ArmoryLevelData level)
    {
        levelUpIntelText?.Number = level.upgradeCost;
        levelUpIntelText?.Colour = ColourOf(level.upgradeCost);
        levelUpIntelText?.Node.Active = !IsLastLevel;
        upgradeText?.Text = Text(IsLastLevel ? "max" : "uiUpgrade");
        upgradeButton?.Interactable = !IsLastLevel && !isLocked;
    }

    protected Colour ColourOf(int price) => Player.intel < price ? tooDear : affordable;
}
