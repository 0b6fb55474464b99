/*
 * Shows the owned weapons in a panel that opens and closes, and passes the name of a chosen entry
 * on as the weapon to take. FirstFrame indexes the entries by node name, and whatever shows an
 * entry later looks it up there.
 */
namespace Velbrand;

/// <summary>A list of weapons that folds out sideways.</summary>
public sealed class WeaponSelection : WeaponPicker
{
    private const float OpenWidth = 784, Folding = 0.3f;

    private static readonly string[] alwaysThere = ["Gun", "UmbrellaGun", "ShoesKnife"];

    public Node? arrowPointer;
    public List<Node> weaponsList = [];
    public Dictionary<string, Node> weapons = [];

    private bool listOpen;

    public override void FirstFrame()
    {
        // Names must be unique, as ToDictionary throws on a duplicate, and must equal an
        // objectCode for an owned weapon to find its entry.
        weapons = weaponsList.ToDictionary(static weapon => weapon.Name);
        UpdateUnlockedWeapons();
    }

    public void UpdateUnlockedWeapons()
    {
        foreach (ArmoryModel owned in Loadout)
            if (weapons.TryGetValue(owned.objectCode, out Node? entry))
                entry.Active = true;
    }

    public void ShowWeaponUIForTutorial() => Node.Active = true;

    public void ToggleWeaponsList()
    {
        listOpen = !listOpen;
        if (WeaponSelectionPanel is not { } panel)
            return;
        panel.Active = listOpen;
        panel.ScaleTo(new(listOpen ? 1 : 0, 1, 1), Folding);
        if (!listOpen)
        {
            arrowPointer?.Active = false;
            return;
        }
        // Repeated at each opening, so that weapons gained since the last one appear.
        UpdateUnlockedWeapons();
        foreach (string name in alwaysThere)
            if (weapons.TryGetValue(name, out Node? entry))
                entry.Active = true;
        panel.Area!.Width = OpenWidth;
    }

    public void WeaponSelected(Node selectedWeapon)
    {
        if (selectedWeapon.Name == "Tab1")
            return;
        ShowChosen(selectedWeapon.Name);
        WeaponDidSelected(selectedWeapon.Name);
    }

    public void SwitchToGun()
    {
    }

    public void WeaponDidSelected(string weaponName) => Take(weaponName);
}
