namespace Velbrand;

// Replace by the real ones.
public sealed partial class SentryGun
{
    public void SetSentryStateToHacked() => Open.Seam();

    public void SetSentryStateToDestroyed() => Open.Seam();

    public void ResetSentryGunAfterGameReviveFromCheckPoint() => Open.Seam();
}
