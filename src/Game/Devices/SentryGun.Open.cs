/*
 * Holds a sentry gun's state as public fields and offers the calls that change it; its methods
 * each do nothing but call Open.Seam.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class SentryGun
{
    public bool isSentryGunDied, isSentryGunHacked, playerDetected, isPlayertargeted;
    public BoxCollider GunBoxCollider = null!;

    public void UpdateSentryGunTurn() => Open.Seam();

    public void CheckAndDie(int damageCount) => Open.Seam();

    public void SetSentryStateToHacked() => Open.Seam();

    public void SetSentryStateToDestroyed() => Open.Seam();

    public void ResetSentryGunAfterGameReviveFromCheckPoint() => Open.Seam();
}
