/*
 * Holds the muzzle position that Load reads and a bullet index; its methods only call Open.Seam.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class Gun : Component
{
    public Vector3 enemyGunPosition;
    public int bulletIndex;

    public void PlayEnemyShotSound() => Open.Seam();

    public void Shoot(bool isChopper) => Open.Seam();

    public void ShootPoisonDart() => Open.Seam();
}
