namespace Velbrand;

// Replace by the real ones.
public sealed partial class WallTurret : Component
{
    public bool isTurretDead, isTurretHacked, playerDetected, isPlayertargeted;

    public void UpdateWallTurretTurn() => Open.Seam();

    public void SetTurretStateToHacked() => Open.Seam();

    public void SetTurretStateToDestroyed() => Open.Seam();

    public void ResetWallTurretAfterGameReviveFromCheckPoint() => Open.Seam();
}
