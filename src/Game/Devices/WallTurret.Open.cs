namespace Velbrand;

// Replace by the real ones.
public sealed partial class WallTurret : Component
{
    public bool isTurretDead, isTurretHacked, playerDetected, isPlayertargeted;
    /// <summary>The lesson about the glasses needs it.</summary>
    public bool hackTutorialTurret;
    public BoxCollider turretBoxCollider = null!;

    public void UpdateWallTurretTurn() => Open.Seam();

    public void CheckAndDie(int damageCount) => Open.Seam();

    public void SetTurretStateToHacked() => Open.Seam();

    public void SetTurretStateToDestroyed() => Open.Seam();

    public void ResetWallTurretAfterGameReviveFromCheckPoint() => Open.Seam();
}
