namespace Velbrand;

// Replace by the real ones.
public sealed partial class SecurityRoom
{
    public void HackComputerForRelaunch() => Open.Seam();

    public void ResetComputer() => Open.Seam();

    public void EnableFlashKeyLock(ECEnemyWithFlashDriveModal itemLock) => Open.Seam();
}
