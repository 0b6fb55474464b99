/*
 * Holds the hero's state flags as plain fields that callers read and set directly. The properties
 * and methods keep no state: they pass a fixed value, such as true for grounded or 0 for mine
 * damage, or nothing, to Open.Seam.
 */
namespace Velbrand;

// What doors, traps and dangers need of him. Replace by the real ones.
public sealed partial class QVPlayerControl
{
    public bool isDead, isDashing;
    public bool isNearToExplosiveBarrel;
    public IExplosive? nearExplosiveBarrel;

    public bool IsGrounded => Open.Seam(true);

    public bool IsJumping => Open.Seam(false);

    public bool IsFacingRight => Open.Seam(true);

    public int GetCufflinkMineDamage(string weaponCode) => Open.Seam(0);

    public void CheckForEnemyHit(Collider other) => Open.Seam();

    public void TriggerDoorAnimation(float xPos) => Open.Seam();

    public void CheckAndDie(int livesToDeduct, long enemyId, bool isSentryGunHit, string? triggerName, Node? enemy, bool fallDownEffect,
        EffectType type, bool isBulletHit, bool ignoreArmor, float animState, bool chopperHit) => Open.Seam();
}
