/*
 * Draws the wheel after each change of order or ammunition. UpdateWeaponsView takes over the order
 * in changedWeaponsList, then sets scale, sprite and transparency by the distance from Middle and
 * starts the jerk of the middle item. The ammunition methods repaint the backgrounds through
 * ShowAmmo and, where another weapon should come to the middle, go through
 * UpdateSelectedWeaponSlot.
 */
namespace Velbrand;

// The middle one is large and bright, its neighbours half visible; weapons without ammunition have another background.
public sealed partial class WeaponScroll
{
    private const int Usual = 1, Chosen = 2;
    private const float Fading = 0.2f, Jerk = 10, JerkStep = 0.01f;

    public Sprite? normalImage, outOfAmmoImage;
    /// <summary>The same weapons in the same order; their names contain the codes.</summary>
    public List<Sprite> weaponNormalSprites = [], weaponSelectedSprites = [];

    public void UpdateWeaponsView()
    {
        for (int place = 0; place < weaponsList.Count; place++)
        {
            // The new order is taken over for inactive items too, so both lists agree; only the
            // drawing is skipped.
            Node item = weaponsList[place] = changedWeaponsList[place];
            if (!item.Active)
                continue;
            ShowAmmo(item);
            if (place == Middle)
            {
                StartRoutine(StartJerkEffect(item));
                Animate(true);
                UpdateWeaponItemAfterScroll(item, item.Name, Vector3.One, 1, 1, Chosen);
                continue;
            }
            float alpha = place is Middle - 1 or Middle + 1 ? 0.6f : 0;
            UpdateWeaponItemAfterScroll(item, item.Name, new(0.8f), alpha, alpha, Usual);
        }
    }

    public void UpdateWeaponItemAfterScroll(Node weapon, string name, Vector3 scale, float innerAlpha, float outerAlpha, int imageType)
    {
        UpdateWeaponImage(weapon, name, imageType, innerAlpha);
        weapon.ScaleTo(scale, Fading);
        if (weapon.Get<Image>() is not { } bed)
            return;
        Fade(bed, bed.Colour with { A = outerAlpha });
        // UpdateWeaponImage has already given the icon its final alpha, so this fade only moves
        // its tint to that of the background, whose own alpha does change gradually.
        if (GetWeaponImage(weapon) is { } icon)
            Fade(icon, bed.Colour with { A = innerAlpha });
    }

    /// <param name="type">1: normal, 2: chosen.</param>
    public void UpdateWeaponImage(Node weapon, string objectCode, int type, float alpha)
    {
        if (GetWeaponImage(weapon) is not { } icon)
            return;
        icon.Sprite = GetWeaponSpriteForObjectCode(type, objectCode);
        icon.Node.Scale = new(type == Chosen ? 0.8f : 0.5f);
        icon.Colour = icon.Colour with { A = alpha };
    }

    public Image? GetWeaponImage(Node weapon) => weapon.Find("Weapon")?.Get<Image>();

    public Sprite? GetWeaponSpriteForObjectCode(int type, string ObjectCode)
    {
        // The index comes from the chosen sprites even when a normal one is wanted, so both lists
        // must keep the same order. The first name that contains the code wins, and without a
        // match the index is -1 and the result null.
        int index = weaponSelectedSprites.FindIndex(sprite => sprite.Name.Contains(ObjectCode, StringComparison.Ordinal));
        return (type == Chosen ? weaponSelectedSprites : weaponNormalSprites).ElementAtOrDefault(index);
    }

    /// <summary>The nearest weapon that still has rounds comes to the middle.</summary>
    public void SetOutOfAmmoImage()
    {
        if (weaponsList.Count < 2)
            return;
        weaponsList.ForEach(ShowAmmo);
        // The search runs from the start of the list, not outwards from the middle. With
        // selectedIndex 2, a find at 4 turns by 1 and a find at 0 by -1; if all are empty, nothing
        // turns.
        int loaded = weaponsList.FindIndex(HasAmmo);
        if (Loadout.Count > 1 && loaded >= 0)
            UpdateSelectedWeaponSlot(new(0, selectedIndex < loaded ? 1 : -1));
    }

    public void SetNormalAmmoImage()
    {
        // Empty weapons are left out and keep the background they have.
        if (weaponsList.Count > 1)
            weaponsList.FindAll(HasAmmo).ForEach(ShowAmmo);
    }

    /// <summary>Turns until the hero holds the weapon that he has just found rounds for.</summary>
    public IEnumerator<Wait> UpdateCollectedAmmoWeapon(string weaponCode)
    {
        int found = weaponsList.FindIndex(item => item.Name == weaponCode);
        if (found < 0 || weaponsList.Count < 2)
            yield break;
        // Measured once, before the turns change what is selected: from 2 to 4 the way is 2, which
        // makes two turns, each awaited before the next.
        int way = found - selectedIndex;
        for (int i = 0; i < Math.Abs(way); i++)
        {
            UpdateSelectedWeaponSlot(new(0, way));
            yield return Turning;
        }
    }

    public IEnumerator<Wait> StartJerkEffect(Node weapon)
    {
        // The position is read only after the turn, or the item would jerk around a place it is
        // just passing. The last height, 0, puts it back exactly, and then the animator that
        // UpdateWeaponsView switched on goes off.
        yield return Turning;
        Area area = weapon.Area!;
        Vector2 home = area.AnchoredPosition;
        foreach (float height in (float[])[Jerk, -Jerk, 0])
        {
            yield return JerkStep;
            area.AnchoredPosition = home + new Vector2(0, height);
        }
        Animate(false);
    }

    /// <summary>
    /// Only a count of exactly 0 is empty; a node without a WeaponItem gives null and so passes as
    /// loaded.
    /// </summary>
    private static bool HasAmmo(Node item) => item.Get<WeaponItem>()?.GetAvailableAmmo() != 0;

    private void ShowAmmo(Node item) => item.Get<Image>()?.Sprite = HasAmmo(item) ? normalImage : outOfAmmoImage;

    private void Animate(bool isOn) => wheel?.Get<Animator>()?.On = isOn;

    private static void Fade(Widget widget, Colour colour) => widget.Node.Blend(widget.Colour, colour, Fading, now => widget.Colour = now);
}
