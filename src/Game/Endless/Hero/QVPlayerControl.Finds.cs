namespace Velbrand;

// Weapons that the hero picks up on his way. When one is empty he draws his pistol again, which never runs out.
public sealed partial class QVPlayerControl
{
    /// <summary>Puts a found weapon into the hero's hand, fully loaded; the umbrella gun with an undamaged canopy.</summary>
    public void AddWeapon(string weaponCode)
    {
        if (GetArmoryInSelectedArmories(weaponCode) is not { } weapon || LevelDataOf(weaponCode) is not { } values)
            return;
        // What the hero draws now cuts off the clip that would have fired: he could not shoot again.
        Fire();
        WeaponItem.Refill(weapon, values);
        // Shots cost more in the tower, so the canopy has to withstand more.
        weapon.armourHealth = (int)(values.armourHealth * (Tower.Instance?.Plan.Harm ?? 1));
        Sound.Play("sfx_weapon_unlock");
        Draw(weaponCode);
        EnableOutOfAmmoPopUp(GetWeaponNameForWeapnType(weaponCode));
    }

    private void PutAwayWhatIsEmpty()
    {
        if (selectedWeapon == Constants.GUN || GetArmoryInSelectedArmories(selectedWeapon) is { ammoCount: > 0 })
            return;
        EnableOutOfAmmoPopUp(null);
        Draw(Constants.GUN);
    }

    private void Draw(string weaponCode)
    {
        UpdateSelectedWeapon(weaponCode);
        if (IsJumping && Clips?.Fall is { } fall)
            animator.Fire(fall);
        else
            CheckAndSetRunState();
    }
}
