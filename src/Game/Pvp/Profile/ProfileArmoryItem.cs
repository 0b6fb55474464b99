namespace Velbrand;

/// <summary>The card of a weapon in the profile.</summary>
public sealed class ProfileArmoryItem : Component
{
    public Label levelNoText = null!, itemNameText = null!, ammoCountText = null!, damageText = null!, energyText = null!;
    public Image itemImage = null!;

    /// <summary>The card's values, at the level to which the player has improved the weapon.</summary>
    internal static Dictionary<string, string> Describe(ArmoryModel weapon, int level)
    {
        ArmoryLevelData? now = GameManager.Instance.owDataHolder.GetArmoryLevelData(weapon, level);
        string damage = Invariant.Text(now?.damage ?? 0);
        return new()
        {
            ["level"] = Invariant.Text(level),
            ["name"] = LocalizationManager.Instance.Translate(weapon.objectName),
            ["ammo"] = Invariant.Text(now?.ammoUseLimit ?? 0),
            // Darts hurt nobody: the figure is how long a guard sleeps.
            ["damage"] = weapon.objectCode == Constants.POISON_DART ? LocalizationManager.Instance.GetText("uiSeconds").Replace("#", damage) : damage,
            ["energy"] = Invariant.Text(now?.energy ?? 0),
            ["objectCode"] = weapon.objectCode,
        };
    }

    public void SetUI(Dictionary<string, string> weapon)
    {
        levelNoText.Text = weapon["level"];
        itemNameText.Text = Invariant.Upper(weapon["name"]);
        ammoCountText.Text = weapon["ammo"] is "0" ? "∞" : weapon["ammo"];
        damageText.Text = weapon["damage"];
        energyText.Text = weapon["energy"];
        itemImage.Sprite = GetImageFor("", weapon["objectCode"]);
    }

    public Sprite? GetImageFor(string categoryCode, string objectCode) => WeaponPicture.Of(objectCode);
}
