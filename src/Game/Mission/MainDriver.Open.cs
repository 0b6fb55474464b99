/*
 * Holds the mission state that LevelManager sets and reads back at checkpoints and revives, and
 * the entry points that it and the loader call, each of which passes straight to Open.Seam.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class MainDriver
{
    public int ArModeHackCount;
    public bool alarmsTriggered, armorUnlocked, inTransitionToArMode, isSelfDestructionMode;
    public WeaponSlide? weaponSelectionScript;
    public Lives? lives;
    public Node? playerArmor, arButton;
    public Image? armorLifeProgress;

    public void InitMainDriver() => Open.Seam();

    public void ShowObjectives() => Open.Seam();

    public void ShowMissionFailed() => Open.Seam();

    public void UpdateHintText() => Open.Seam();

    public void SetARAmmoCount(int count) => Open.Seam();

    /// <summary>
    /// TakeSnapshot keeps this number, and a revive hands it to SetARAmmoCount.
    /// </summary>
    public int GetARAmmoCount() => Open.Seam(0);

    public void refreshLockables(bool isAnimated) => Open.Seam();

    public void DisableRedAlertForCanvas() => Open.Seam();
}
