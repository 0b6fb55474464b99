namespace Velbrand;

// The weapon in the hero's hand, and what is at hand in a fight.
public sealed partial class MainDriver
{
    public WeaponSlide? weaponSelectionScript;
    public Image? SelectedWeapon;

    public void EnterCombatMode()
    {
        // Whoever looks through the glasses already has to be able to take them off.
        if (!GlassesView.IsOn)
            SetArButtonInteractable(false);
        Dialogues?.EndStealthLesson();
    }

    public void ExitCombatMode()
    {
        SetArButtonInteractable(true);
        clocks.PlaceSearch(isBesideTurn: false);
    }

    /// <summary>Shows the ammunition left for the weapon in the hero's hand.</summary>
    public void UpdateAmmoInHud(bool status, bool changeWeapon)
    {
        if (!status)
            return;
        player = Mission?.playerController;
        if (player is not { } hero || weaponSelectionScript is not { } bar)
            return;
        bar.SetAmmoTextForSelectedWeapon(hero.availableAmmoCount);
        if (!bar.Node.IsShown)
            return;
        if (hero.availableAmmoCount == 0 && hero.weaponType != WeaponType.Knife && changeWeapon)
            bar.SetOutOfAmmoImage();
        else
            bar.SetNormalAmmoImage();
    }

    public void EnableSelectedWeaponAnimation() => AnimateSelectedWeapon(true);

    public void DisableSelectedWeaponAnimation() => AnimateSelectedWeapon(false);

    /// <summary>Has no effect, like the two below: the weapon bar shows all of it.</summary>
    public void UpdateSelectedWeaponInHUd(Sprite? weapon, bool isArMode, bool status)
    {
    }

    public void EnableOrDisableWeaponSelectionPanel(bool status)
    {
    }

    public void UpdateUnlockedWeapons()
    {
    }

    public void UpdateUmbrellaGunBulletsBlockedCount() => player = Mission?.playerController;

    private void AnimateSelectedWeapon(bool isOn) => SelectedWeapon?.Node.Parent?.Get<Animator>()?.On = isOn;
}
