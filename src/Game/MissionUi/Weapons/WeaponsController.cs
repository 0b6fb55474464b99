namespace Velbrand;

/// <summary>Names of weapons that the hero may use, and hacks through the glasses against a limit of its own.</summary>
public sealed class WeaponsController : Component
{
    /// <summary>Each once, the last added at the end.</summary>
    public List<string> AvailableWeapons = [];
    public int ArModeHackLimit = 2, ArModeHackCount;

    public void AddWeapon(string weapon)
    {
        AvailableWeapons.Remove(weapon);
        AvailableWeapons.Add(weapon);
    }

    public void DisableWeapon(string weaponName) => AvailableWeapons.Remove(weaponName);

    public bool IsWeaponUnlocked(string weapon) => AvailableWeapons.Contains(weapon);

    public void UpdateArModeHackCount() => LevelManager.Instance?.mainDriver?.UpdateArHackCount(ArModeHackLimit - ++ArModeHackCount);
}
