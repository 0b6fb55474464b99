/*
 * Gives weapon lists their common steps for a choice by name. ShowChosen changes the pictures, and
 * Take arms the hero and then tells the HUD and the enemies; a derived list calls both, as neither
 * calls the other. Both switch on the same names, which must match in the two places.
 */
namespace Velbrand;

/// <summary>A list of knife, pistol, umbrella and shoe knife, and a picture of the one that the hero has taken.</summary>
public abstract class WeaponPicker : Component
{
    private const float EntryWidth = 102;

    public Node? umbrellGun, gun, knife, shoeKnife, WeaponSelectionPanel;
    public Image? selectedWeaponImage;
    public Sprite? gunSprite, knifeSprite, shoeKnifeSprite, UmbrellaSprite;
    public Sprite? selectedGunSprite, selectedKnifeSprite, selectedShoeKnifeSprite, selectedUmbrellaSprite;
    public Sprite? selectedHudGunSprite, selectedHudKnifeSprite, selectedHudShoeKnifeSprite, selectedHudUmbrellaSprite;

    protected static List<ArmoryModel> Loadout => GameManager.Instance.gameSessionHandler.selectedArmories;

    /// <summary>Where the chosen weapon is on the open list.</summary>
    public Vector2 GetWeaponPosition()
    {
        // Without a panel the size is zero. With a panel 600 wide and three weapons, taken is 306
        // and X is 600 - 306 - 204 = 90.
        Vector2 size = WeaponSelectionPanel?.Area!.Size ?? default;
        float taken = EntryWidth * Loadout.Count;
        return new(size.X - taken - (taken - EntryWidth), -0.5f * size.Y);
    }

    /// <summary>These lists say nothing about ammunition; the bar below does.</summary>
    public void EnableBulletsBlinking()
    {
    }

    public void SetBulletViewProperties()
    {
    }

    /// <summary>The hero takes the weapon. Lists identify weapons by name.</summary>
    protected void Take(string name)
    {
        LevelManager? mission = LevelManager.Instance;
        // The weapon is set first, so that the HUD and the enemies are updated with it in place.
        // An unknown name leaves the hero's weapon as it is, but both updates still run.
        if (mission?.playerController is { } hero && CodeOf(name) is { } code)
            hero.selectedWeapon = code;
        mission?.mainDriver?.UpdateAmmoInHud(true, changeWeapon: true);
        mission?.enemyController.CheckAndUpdateSelectedWeapon();
    }

    protected void ShowChosen(string name)
    {
        // All four entries go back to their plain sprites first; done later, this would wipe out
        // the chosen one.
        Show(gun?.Get<Image>(), gunSprite);
        Show(knife?.Get<Image>(), knifeSprite);
        Show(umbrellGun?.Get<Image>(), UmbrellaSprite);
        Show(shoeKnife?.Get<Image>(), shoeKnifeSprite);
        (Node? entry, Sprite? chosen, Sprite? inHand) = name switch
        {
            "Knife" => (knife, selectedKnifeSprite, selectedHudKnifeSprite),
            "Gun" => (gun, selectedGunSprite, selectedHudGunSprite),
            "UmbrellaGun" => (umbrellGun, selectedUmbrellaSprite, selectedHudUmbrellaSprite),
            _ => (shoeKnife, selectedShoeKnifeSprite, selectedHudShoeKnifeSprite),
        };
        Show(entry?.Get<Image>(), chosen);
        Show(selectedWeaponImage, inHand);
        // Set for every name, so that the smaller scale of the gun does not stay on the next
        // weapon.
        selectedWeaponImage?.Node.Scale = new(name == "Gun" ? 0.7f : 1);
    }

    private static string? CodeOf(string name) => name switch
    {
        "Knife" => Constants.KNIFE,
        "Gun" => Constants.GUN,
        "UmbrellaGun" => Constants.UMBRELLAGUN,
        "ShoesKnife" => Constants.SHOE_KNIFE,
        _ => null,
    };

    /// <summary>
    /// A null sprite clears the picture but leaves its size.
    /// </summary>
    private static void Show(Image? image, Sprite? sprite)
    {
        image?.Sprite = sprite;
        if (sprite is not null)
            image?.Area.Size = sprite.Size;
    }
}
