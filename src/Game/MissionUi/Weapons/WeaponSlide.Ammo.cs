namespace Velbrand;

// The ammunition left for each weapon, in colours and numbers.
public sealed partial class WeaponSlide
{
    public Sprite? greenNormalBG, redNormalBG, greenSelectedBG, redSelectedBG;

    /// <summary>Colours of the numbers: in the hero's hand, on the slide, used up.</summary>
    public Colour selectedText, normalText, emptyText;

    /// <summary>Writes the ammunition left for the weapon in the hero's hand.</summary>
    public void SetAmmoTextForSelectedWeapon(int ammoCount) => ItemIn(0).UpdateAmmoText(ammoCount);

    public void SetNormalAmmoImage()
    {
        for (int i = 0; i <= activeSlots; i++)
            SetAmmoStateIndex(i);
    }

    public void RefreshUIForWeapon(string weaponCode)
    {
        if (SlotOf(weaponCode) is >= 0 and var slot)
            Refresh(slot);
    }

    /// <summary>Ammunition that the hero was given has arrived.</summary>
    public IEnumerator<Wait> UpdateCollectedAmmoWeapon(string weaponCode)
    {
        if (SlotOf(weaponCode) is >= 0 and var slot)
            SetAmmoStateIndex(slot);
        yield return Wait.Frame;
    }

    /// <summary>Where things given to the hero fly to.</summary>
    public Vector2 GetSelectedWeaponPositon() => weaponSlots.Length > 0 ? weaponSlots[0].AnchoredPosition : Vector2.Zero;

    private void RefreshSlideUI()
    {
        for (int i = 0; i <= activeSlots; i++)
            Refresh(i);
    }

    private void Refresh(int slot)
    {
        SetAmmoStateIndex(slot);
        ItemIn(slot).UpdateAmmoText(ItemIn(slot).GetAvailableAmmo());
    }

    private void SetAmmoStateIndex(int slot)
    {
        WeaponItem item = ItemIn(slot);
        bool isEmpty = item.GetAvailableAmmo() == 0, isInHand = slot == 0;
        weaponSlots[slot].Node.Get<Image>()!.Sprite = (isEmpty, isInHand) switch
        {
            (true, true) => redSelectedBG,
            (true, false) => redNormalBG,
            (false, true) => greenSelectedBG,
            (false, false) => greenNormalBG,
        };
        item.ammo?.Colour = isEmpty ? emptyText : isInHand ? selectedText : normalText;
    }
}
