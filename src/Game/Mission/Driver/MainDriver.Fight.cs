/*
 * Drives the fight display from calls made elsewhere: entering or leaving combat switches the
 * glasses button, a hit flashes the hurt effect, and a weapon change or shot refreshes the
 * ammunition bar. The flash is one shared tween, hurtEffectFade, which each new hit replaces.
 * Ammunition is read from the mission's current hero, and the player field is renewed on the way.
 * Parts declared nullable are skipped when absent.
 */
namespace Velbrand;

// What a fight shows: hits, armour, ammunition.
public sealed partial class MainDriver
{
    private const float HurtFade = 1;

    public CanvasGroup hurtEffect = null!;
    public Node? playerHealthGlow, healthBarPartitioner_prefab;
    public WeaponSlide? weaponSelectionScript;
    public Image? SelectedWeapon;
    public Lives? lives;
    public Node? playerArmor;
    public Image? armorLifeProgress;

    /// <summary>The hero has found the armour.</summary>
    public bool armorUnlocked;

    /// <summary>In the second chapter the hero has no armour before he finds it.</summary>
    internal bool HasArmour => armorUnlocked || Manager.currentChapterIndex != 2;

    /// <summary>
    /// The latest fade, kept so that the next hit can destroy it before starting its own.
    /// </summary>
    private Tween? hurtEffectFade;

    public void EnterCombatMode()
    {
        SetArButtonInteractable(false);
        Dialogues?.EndStealthLesson();
    }

    public void ExitCombatMode()
    {
        SetArButtonInteractable(true);
        clocks.PlaceSearch(isBesideTurn: false);
    }

    /// <summary>
    /// Damage of 0 or less shows nothing and does not vibrate.
    /// </summary>
    public void ShowHurtEffect(int damageTaken)
    {
        if (damageTaken <= 0)
            return;
        // Full strength is set before the fade, which runs from the present alpha down to 0; a hit
        // halfway through a fade therefore flashes fully again.
        hurtEffect.Alpha = 1;
        playerHealthGlow?.Active = true;
        HideHurtEffect();
        if (Session.userInfo is { vibrationOn: true })
            Device.Vibrate?.Invoke();
    }

    public void HideHurtEffect()
    {
        // An older fade left running would pull at the same alpha, and its ending would switch the
        // node off in the middle of the new one.
        hurtEffectFade?.Destroy();
        // The end of the previous fade switched this node off, so it must be on again for the
        // flash to be seen.
        hurtEffect.Node.Active = true;
        hurtEffectFade = hurtEffect.FadeTo(0, HurtFade).Ease(Ease.Linear).Then(() =>
        {
            hurtEffect.Node.Active = false;
            playerHealthGlow?.Active = false;
        });
    }

    /// <summary>Shows the ammunition left for the weapon in the hero's hand.</summary>
    public void UpdateAmmoInHud(bool status, bool changeWeapon)
    {
        if (!status)
            return;
        // Renewed before the checks below, so the field follows the mission even when there is no
        // bar to write to.
        player = Mission?.playerController;
        if (player is not { } hero || weaponSelectionScript is not { } bar)
            return;
        bar.SetAmmoTextForSelectedWeapon(hero.availableAmmoCount);
        // The number above is written even to a hidden bar; only the choice of picture is left
        // out.
        if (!bar.Node.IsShown)
            return;
        // The empty picture needs all three conditions. A gun with 0 rounds and changeWeapon false
        // still gets the normal picture, as does a knife.
        if (hero.availableAmmoCount == 0 && hero.weaponType != WeaponType.Knife && changeWeapon)
            bar.SetOutOfAmmoImage();
        else
            bar.SetNormalAmmoImage();
    }

    /// <summary>Divides a bar on the screen: one line after each full part.</summary>
    public void PartitionHealthBar(float totalHP, Node parent)
    {
        const float part = GameConstants.HEALTH_SPLIT_THRESHOLD;
        if (healthBarPartitioner_prefab is not { } template)
            return;
        // If a part were 100, a totalHP of 250 would give lines at 100 / 250 = 0.4 and 200 / 250 =
        // 0.8 of the width. The strict comparison leaves out a line at the very end: a totalHP of
        // 200 gives just one, at 0.5.
        for (float health = part; health < totalHP; health += part)
        {
            Node line = template.Copy(parent);
            line.Active = true;
            Area area = line.Area!;
            (area.AnchorMin, area.AnchorMax, area.Pivot) = (new(health / totalHP, 0), new(health / totalHP, 1), new(0.5f));
            (area.AnchoredPosition, area.ExtraSize) = (Vector2.Zero, new(3, 0));
        }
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

    /// <summary>
    /// Renews the player field and shows no count.
    /// </summary>
    public void UpdateUmbrellaGunBulletsBlockedCount() => player = Mission?.playerController;

    /// <summary>
    /// The animator is looked up on the parent of the weapon's picture; if any link is missing,
    /// nothing happens.
    /// </summary>
    private void AnimateSelectedWeapon(bool isOn) => SelectedWeapon?.Node.Parent?.Get<Animator>()?.On = isOn;
}
