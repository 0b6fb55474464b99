/*
 * Keeps the hero's counters, flags and current weapon as public fields that other code can write
 * directly, and leads his boots, health and checkpoint calls to Open.Seam.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class PlayerControl
{
    public int keysCount, retinakeysCount, flashDrivesCount, docKeysCount, armorPoints;
    public bool shootLearned, isPlayerDetectedAtleaseOnce;
    public float playerZvalue;
    /// <summary>
    /// Null until FirstFrame copies Node.Parent into it.
    /// </summary>
    public Node? HeroParent;

    /// <summary>
    /// GunPose.Aim picks the pose by this value, and IsGunEquipped looks it up in Weapons.
    /// </summary>
    public WeaponType weaponType;

    public bool HasJumpBoots
    {
        get => Open.Seam(false);
        set => Open.Seam();
    }

    public void SetVelocityZero() => Open.Seam();

    public void SetCombatJumpTutorialParameters() => Open.Seam();

    public bool DoesPlayerHasFullHealth() => Open.Seam(false);

    public int GetPlayerLifes() => Open.Seam(0);

    public void SetParametersAtCheckPoint() => Open.Seam();

    public void SetPlayerLifesAndArmor(int playerHealth, int playerArmor) => Open.Seam();
}
