using System.Globalization;

namespace Velbrand;

/// <summary>
/// The weapons that the hero carries. The one in his hand is in slot 0; the others come out on a slide when it is tapped or a fight begins. A tap
/// on one of them changes places with it.
/// </summary>
public sealed partial class WeaponSlide : Component
{
    /// <summary>The first slot is that of the weapon in the hero's hand; the others are on the slide.</summary>
    public Area[] weaponSlots = [];
    /// <summary>Pictures whose names end in the code of a weapon.</summary>
    public Sprite[] weaponSprites = [];
    public Node slide = null!;

    /// <summary>The last slot with a weapon; -1 without any.</summary>
    private int activeSlots = -1;
    private WeaponItem? equippedWeapon, defaultWeapon;

    private static List<ArmoryModel> Loadout => GameManager.Instance.gameSessionHandler.selectedArmories;

    private static PlayerControl? Hero => LevelManager.Instance?.playerController;

    private bool IsHeroFighting => Hero is { IsPlayerInCombatMode: true };

    public override void Created()
    {
        slideRT = slide.Area!;
        for (int i = 0; i < weaponSlots.Length; i++)
        {
            int slot = i;
            weaponSlots[i].Node.Get<Button>()?.Clicked.Add(() => OnClickedWeapon(slot));
        }
    }

    public override void Enabled()
    {
        Close();
        if (IsHeroFighting)
            OpenSlideForCombat(true);
    }

    public override void FirstFrame()
    {
        SetArmourActive(false);
        PopulateWeaponSlide(Loadout);
        SetStartWeaponProperties();
        TakeGunOfCheckpoint();
        Close();
        if (weaponTutorialArrow is { } arrow)
        {
            tutorialArrowXpos = arrow.Area!.AnchoredPosition.X;
            arrow.Active = false;
        }
        if (IsHeroFighting)
            OpenSlideForCombat(true);
    }

    /// <summary>The hero found a weapon; it has been added to his loadout. A full bar does not show it.</summary>
    public void AddNewWeapon(string weaponCode)
    {
        if (activeSlots >= weaponSlots.Length - 1)
            return;
        CreateWeaponOnSlideView(weaponCode, ++activeSlots);
        if (defaultWeapon is null)
        {
            defaultWeapon = ItemIn(0);
            SetStartWeaponProperties();
        }
        if (slide.Active)
            Move(outwards: true);
    }

    /// <summary>Shows a weapon of the bar again, and the bar with it.</summary>
    public void UnlockWeapon(string objectCode)
    {
        if (SlotOf(objectCode) is >= 0 and var slot)
            Node.Active = weaponSlots[slot].Node.Active = true;
    }

    public void RepopulateWeaponSlide()
    {
        PopulateWeaponSlide([.. Loadout]);
        if (slide.Active && !IsHeroFighting)
            Move(outwards: false);
        RefreshSlideUI();
    }

    /// <summary>The hero resumes from a checkpoint, with all his weapons of that moment, fully loaded.</summary>
    public void ResetWeaponsAfterCheckpoint()
    {
        foreach (ArmoryModel weapon in Loadout)
            if (GameManager.Instance.owDataHolder.GetArmoryLevelData(weapon.objectCode) is { } values)
                WeaponItem.Refill(weapon, values);
        RepopulateWeaponSlide();
        SetStartWeaponProperties();
        TakeGunOfCheckpoint();
        // Weapons that the hero has found since then are still where they were.
        if (defaultWeapon is null)
            Hero?.UpdateHandActionIconInHud();
    }

    /// <summary>Puts the weapons into the slots, in the order of their numbers. The glasses have a button of their own.</summary>
    private void PopulateWeaponSlide(List<ArmoryModel> weapons)
    {
        weapons.RemoveAll(static weapon => weapon.objectCode == Constants.AR_GLASSES);
        SortWeapons(weapons);
        activeSlots = Math.Min(weapons.Count, weaponSlots.Length) - 1;
        for (int i = 0; i < weaponSlots.Length; i++)
        {
            if (i <= activeSlots)
                CreateWeaponOnSlideView(weapons[i].objectCode, i);
            else
                weaponSlots[i].Node.Active = false;
        }
        slide.Active = activeSlots > 0;
        defaultWeapon = activeSlots >= 0 ? ItemIn(0) : null;
        if (activeSlots == 0)
            Hero?.UpdateSelectedWeapon(defaultWeapon!.objectCode);
    }

    private static void SortWeapons(List<ArmoryModel> weapons)
    {
        ArmoryModel[] sorted = [.. weapons.OrderBy(static weapon => NumberOf(weapon.objectCode))];
        weapons.Clear();
        weapons.AddRange(sorted);
    }

    /// <summary>"o59" is 59.</summary>
    private static int NumberOf(string code) =>
        int.TryParse(code.AsSpan(code.LastIndexOf('o') + 1), NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : 0;

    private void CreateWeaponOnSlideView(string objectCode, int slot)
    {
        WeaponItem item = ItemIn(slot);
        item.icon.Sprite = weaponSprites.FirstOrDefault(sprite => sprite.Name.Contains(objectCode, StringComparison.Ordinal));
        item.InitializeParameters(objectCode);
        Put(item, slot);
        item.Node.Name = objectCode;
        weaponSlots[slot].Node.Active = true;
        isNumbered = false;
        SetAmmoStateIndex(slot);
    }

    private void SetStartWeaponProperties()
    {
        if (defaultWeapon is null)
            return;
        equippedWeapon = defaultWeapon;
        equippedWeapon.OnClickedButtonAction();
        SetArmourActive(equippedWeapon.objectCode == Constants.UMBRELLAGUN);
    }

    private WeaponItem ItemIn(int slot) => weaponSlots[slot].Node.GetBelow<WeaponItem>(hidden: true)!;

    /// <summary>The slot of a weapon; -1 when it is not on the bar.</summary>
    private int SlotOf(string weaponCode)
    {
        for (int i = 0; i <= activeSlots; i++)
            if (ItemIn(i).objectCode == weaponCode)
                return i;
        return -1;
    }
}
