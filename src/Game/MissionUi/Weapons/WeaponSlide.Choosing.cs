namespace Velbrand;

// Which weapon the hero has in his hand.
public sealed partial class WeaponSlide
{
    /// <summary>The weapon in the hero's hand is drawn a little larger.</summary>
    private const float InHand = 1.05f;

    /// <summary>A slot was tapped.</summary>
    public void OnClickedWeapon(int index)
    {
        if (index == 0)
        {
            MoveWeaponsSlide();
            AnalyticsManager.FireAnalyticsEvent("inventory_used", null);
            return;
        }
        if (Lessons.Refuses(ItemIn(index).objectCode))
            return;
        UpdateSelectedWeaponSlot(index);
        MoveWeaponsSlide();
    }

    /// <summary>Takes the weapon, also the one in his hand.</summary>
    public void OnClickedWeapon(Node weaponObject)
    {
        UpdateSelectedWeaponSlot(weaponObject.Get<WeaponItem>()!.positionId);
        MoveWeaponsSlide();
    }

    public void EquipWeapon(string weaponCode)
    {
        if (activeSlots > 0 && SlotOf(weaponCode) is >= 0 and var slot)
            UpdateSelectedWeaponSlot(slot);
    }

    /// <summary>The weapon that the hero began with, or the first of the others that has ammunition.</summary>
    public void SelectDefaultWeapon()
    {
        if (defaultWeapon is { } first && first.GetAvailableAmmo() > 0)
            UpdateSelectedWeaponSlot(first.positionId);
        else
            TakeFirstLoaded(from: 1);
    }

    /// <summary>
    /// The weapon in the hero's hand is empty: he takes the first one that is not, after a gun another gun, as no blade reaches whom he was
    /// shooting at. After a throw the player chooses himself.
    /// </summary>
    public void SetOutOfAmmoImage()
    {
        SetNormalAmmoImage();
        if (activeSlots < 1 || equippedWeapon is not { objectCode: not (Constants.GRENADE or Constants.CUFFLINK_MINE) })
            return;
        if (!IsGun(equippedWeapon) || !TakeFirstLoaded(from: 0, isOnlyGuns: true))
            TakeFirstLoaded(from: 0);
    }

    private static bool IsGun(WeaponItem item) => Weapons.Of(item.objectCode) is { IsGun: true };

    private bool TakeFirstLoaded(int from, bool isOnlyGuns = false)
    {
        for (int i = from; i <= activeSlots; i++)
        {
            if (ItemIn(i).GetAvailableAmmo() <= 0 || (isOnlyGuns && !IsGun(ItemIn(i))))
                continue;
            UpdateSelectedWeaponSlot(i);
            return true;
        }
        return false;
    }

    private void UpdateSelectedWeaponSlot(int slot)
    {
        if (Lessons.Refuses(ItemIn(slot).objectCode))
            return;
        if (Hero is { } hero)
            Lessons.HeroTakesWeapon(hero);
        DisableTutorialArrow();
        TakeInHand(slot);
        AnalyticsManager.FireAnalyticsEvent("weapon_shift", null);
    }

    /// <summary>A gun that the hero held at the checkpoint stays in his hand: with the knife, those who beat him would do so again.</summary>
    private void TakeGunOfCheckpoint()
    {
        if (SlotOf(GameManager.Instance.gameSessionHandler.levelSession.weaponInHand) is > 0 and var slot && IsGun(ItemIn(slot))
            && ItemIn(slot).GetAvailableAmmo() > 0)
            TakeInHand(slot);
    }

    private void TakeInHand(int slot)
    {
        WeaponItem chosen = ItemIn(slot), last = ItemIn(0);
        Put(last, slot);
        Put(chosen, 0);
        equippedWeapon = chosen;
        chosen.OnClickedButtonAction();
        SetAmmoStateIndex(0);
        SetAmmoStateIndex(slot);
        SetArmourActive(chosen.objectCode == Constants.UMBRELLAGUN);
    }

    /// <summary>Reports which weapon the player chose in which level; the wheel does it too.</summary>
    public static void UpdateAnalyticsData(string weaponName) => AnalyticsManager.FireAnalyticsEvent("weapon_wheelSelect", new()
    {
        ["campaignLevel"] = GameManager.Instance.gameSessionHandler.currentLevel,
        ["weaponName"] = weaponName,
    });

    private void Put(WeaponItem item, int slot)
    {
        float scale = slot == 0 ? InHand : 1;
        item.Node.Attach(weaponSlots[slot].Node);
        item.Node.Scale = new(scale, scale, 1);
        item.positionId = slot;
    }
}
