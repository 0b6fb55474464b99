namespace Velbrand;

/// <summary>A weapon with its level and its ammunition, and what the next of both costs. The armory and the brief each show it in their way.</summary>
public abstract partial class WeaponCell : Component
{
    public Label ammoCountText = null!, damageText = null!, descriptionText = null!;
    public Label? levelUpIntelText, damageTitle;

    /// <summary>What the next round and a whole refill cost; not shown where rounds are free.</summary>
    public Label? oneMorePrice, fillUpPrice;
    public Image armoryIcon = null!;
    public Node mainPanel = null!;
    public Node? infoPanel, ammunitionPanel;
    public Button? upgradeButton;

    /// <summary>Of a price that he can pay, and of one that he cannot.</summary>
    public Colour affordable, tooDear;

    /// <summary>What it does at the player's level; none when there is no such level.</summary>
    public ArmoryLevelData? levelData;
    public bool isLocked;
    public int levelNo, ammoCount, bluePrintCount, lastAmmoCost, ammoPackCost, ammoPackCount;

    protected static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    protected static ArmoryData Owned => Player.gameSession!.armoryData;

    /// <summary>As the catalogue knows it.</summary>
    protected abstract ArmoryModel Weapon { get; }

    protected string Code => Weapon.objectCode;

    /// <summary>In the player's language where it has one.</summary>
    protected string NameToShow => GameConstants.GetWeaponNameForObjectCode(Code) is { Length: > 0 } name ? name : LocalizationManager.Instance.Translate(Weapon.objectName);

    protected bool IsDart => Code == Constants.POISON_DART;

    protected bool IsLastLevel => levelNo >= Weapon.armoryLevelData.Length;

    public override void Destroyed()
    {
        if (GameManager.Instance is { gameSessionHandler: { } player })
            player.OnUpdateBluePrint -= OnBluePrintUpdate;
    }

    public virtual void setData()
    {
        levelNo = Owned.GetArmoryLevel(Code);
        levelData = Weapon.armoryLevelData.ElementAtOrDefault(levelNo - 1) ?? levelData;
        ammoCount = Owned.GetArmoryAmmoCount(Code);
        bluePrintCount = Owned.GetBluePrintCount(Weapon.bluePrintType);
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

    public abstract void setLevelUI();

    public virtual void setAmmoUI()
    {
        if (levelData is not { } level)
            return;
        ammunitionPanel?.Active = level.ammoMaxStorage > 0;
        oneMorePrice?.Number = lastAmmoCost;
        fillUpPrice?.Number = ammoPackCost;
        oneMorePrice?.Node.Active = lastAmmoCost > 0;
        fillUpPrice?.Node.Active = lastAmmoCost > 0;
    }

    public abstract void OnBluePrintUpdate(BluePrintModel.BluePrintType type, int count);

    public ArmoryLevelData? getArmoryLevelData() => levelData;

    public ArmoryModel getArmoryData() => Weapon;

    protected void ShowUpgradePrice(ArmoryLevelData level)
    {
        levelUpIntelText?.Number = level.upgradeCost;
        levelUpIntelText?.Colour = ColourOf(level.upgradeCost);
        levelUpIntelText?.Node.Active = !IsLastLevel;
        upgradeButton?.Interactable = !IsLastLevel;
    }

    protected Colour ColourOf(int price) => Player.intel < price ? tooDear : affordable;
}
