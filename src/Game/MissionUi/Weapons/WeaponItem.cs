namespace Velbrand;

/// <summary>A weapon on the bar, with its ammunition left in this mission.</summary>
public sealed class WeaponItem : Component
{
    /// <summary>Shown for the knife, which never runs out.</summary>
    private const string Endless = "∞";

    public Image icon = null!;
    /// <summary>Null on wheels, which show only pictures.</summary>
    public Label? ammo;
    /// <summary>The number key that selects the weapon.</summary>
    public Label key = null!;

    /// <summary>The slot of the weapon.</summary>
    public int positionId;
    public string objectCode = "";

    /// <summary>Strength of the umbrella's shield: full, and left.</summary>
    public float maxArmour, currentArmour;

    private static GameManager Manager => GameManager.Instance;

    private ArmoryLevelData? Values => Manager.owDataHolder.GetArmoryLevelData(objectCode);

    public void UpdateObjectCode(string code) => objectCode = code;

    public string GetObjectCode() => objectCode;

    /// <summary>Sets the weapon. One that was not used in this mission yet is full.</summary>
    public void InitializeParameters(string weaponCode)
    {
        objectCode = weaponCode;
        if (Values is not { } values || GetArmoryInSelectedArmories(weaponCode) is not { } weapon)
            return;
        if (weapon.usedAmmoCount <= 0)
            Refill(weapon, values);
        maxArmour = values.armourHealth;
        currentArmour = weaponCode == Constants.UMBRELLAGUN && Manager.extenedGamePlayLevel ? Manager.lv7UmbrellaHealth : weapon.armourHealth;
        UpdateAmmoText(weapon.ammoCount);
    }

    public void UpdateAmmoText(int ammoCount) =>
        ammo?.Text = objectCode == Constants.KNIFE ? Endless : $"{ammoCount}/{Values?.ammoUseLimit}";

    /// <summary>The ammunition left; 1 for a weapon that never runs out.</summary>
    public int GetAvailableAmmo() =>
        objectCode != Constants.KNIFE && GetArmoryInSelectedArmories(objectCode) is { } weapon ? weapon.ammoCount : 1;

    /// <summary>The hero takes the weapon.</summary>
    public void OnClickedButtonAction()
    {
        LevelManager.Instance?.playerController?.UpdateSelectedWeapon(objectCode);
        LevelManager.Instance?.mainDriver?.UpdateAmmoInHud(objectCode != Constants.KNIFE, changeWeapon: false);
    }

    public ArmoryModel? GetArmoryInSelectedArmories(string weaponCode)
    {
        foreach (ArmoryModel weapon in Manager.gameSessionHandler.selectedArmories)
            if (weapon.objectCode == weaponCode)
                return weapon;
        return null;
    }

    internal static void Refill(ArmoryModel weapon, ArmoryLevelData values)
    {
        weapon.usedAmmoCount = 0;
        weapon.ammoCount = values.ammoUseLimit;
        weapon.armourHealth = values.armourHealth;
    }
}
