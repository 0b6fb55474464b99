namespace Velbrand;

public sealed partial class OWDataHolder
{
    public ArmoryModel? GetArmory(string objectCode) => First(armoryInfo, objectCode);

    /// <summary>The server's catalogue may list weapons of a later version, too.</summary>
    public List<ArmoryModel> GetAllVisibleArmory() => armoryInfo.FindAll(weapon => weapon.visibilityState == 1 && Weapons.Of(weapon.objectCode) is not null);

    public List<ArmoryModel> GetAllInVisibleArmory() => armoryInfo.FindAll(weapon => weapon.visibilityState == 0);

    public ArmoryLevelData? GetArmoryLevelData(string objectCode, int level) => GetArmoryLevelData(GetArmory(objectCode), level);

    /// <summary>The weapon's values at a level; for levels outside its table those of the nearest row.</summary>
    public ArmoryLevelData? GetArmoryLevelData(ArmoryModel? weapon, int level) => weapon?.armoryLevelData is { Length: > 0 } rows
        ? rows[Math.Clamp(level - 1, 0, rows.Length - 1)]
        : null;

    public ArmoryLevelData[]? GetArmoryAllLevelData(string objectCode) => GetArmory(objectCode)?.armoryLevelData;

    /// <summary>Notes the account level whose reward the weapon is.</summary>
    public void UpdateArmoryAvailableLevel(string objectCode, int level)
    {
        if (GetArmory(objectCode) is { } weapon)
            weapon.availableAtLevelNo = level;
    }
}
