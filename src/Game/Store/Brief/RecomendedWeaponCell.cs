namespace Velbrand;

/// <summary>A weapon that helps in a level, and how good it should be.</summary>
public sealed class RecomendedWeaponCell : Component
{
    public Image weaponIcon = null!;
    public Label weaponLevelText = null!;
    public Label? lvlText;
    public Node parent = null!;

    /// <summary>The cell stands on the screen after a defeat, which does not show the recommended level.</summary>
    public bool isLevelFail;

    /// <summary>Colours of the recommended level: the player's weapon has reached it, or has not.</summary>
    public Colour enough, tooLow;

    public void Init(RecomedWeapons? weapon)
    {
        parent.Active = weapon is not null;
        if (weapon is null)
            return;
        weaponLevelText.Number = weapon.weaponLevelNo;
        int own = GameManager.Instance.gameSessionHandler.gameSession?.armoryData.GetArmoryLevel(weapon.weaponCode) ?? 1;
        weaponLevelText.Colour = own < weapon.weaponLevelNo ? tooLow : enough;
        lvlText?.Colour = weaponLevelText.Colour;
        weaponIcon.Sprite = WeaponPicture.LightOf(weapon.weaponCode);
        weaponLevelText.Node.Active = !isLevelFail;
        lvlText?.Node.Active = !isLevelFail;
    }
}
