namespace Velbrand;

// The arrow at the weapon that a lesson asks for.
public sealed partial class WeaponSlide
{
    private const float SlotWidth = 140;

    public Node? weaponTutorialArrow;

    private float tutorialArrowXpos;

    public void DisableTutorialArrow() => weaponTutorialArrow?.Active = false;

    /// <summary>A lesson that asks for the pistol gives the hero one if he has none: he may have leapt over the one on the table.</summary>
    private void HandOutPistol()
    {
        if (Lessons.WeaponToTake != Constants.GUN || Loadout.Exists(static weapon => weapon.objectCode == Constants.GUN)
            || GameManager.Instance.gameSessionHandler.gameSession?.armoryData is not { } owned)
            return;
        owned.UnlockArmory(Constants.GUN);
        if (owned.GetArmory(Constants.GUN) is not { } pistol)
            return;
        Loadout.Add(pistol);
        RepopulateWeaponSlide();
    }

    private void PointAtWeapon()
    {
        if (Lessons.WeaponToTake is not { } weapon || weaponTutorialArrow is not { Area: { } area } arrow)
            return;
        int slot = SlotOf(weapon);
        float x = slot > 0 ? tutorialArrowXpos - (activeSlots - slot + 1) * SlotWidth : tutorialArrowXpos;
        area.AnchoredPosition = area.AnchoredPosition with { X = x };
        arrow.Active = true;
    }
}
