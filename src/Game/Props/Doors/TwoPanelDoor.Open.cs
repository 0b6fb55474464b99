namespace Velbrand;

// Replace by the real ones.
public sealed partial class TwoPanelDoor
{
    /// <param name="sender">The point that was tapped, or the guard who comes through, or the lift's stop.</param>
    public void TriggerDoor(Node? sender) => Open.Seam();

    public void TransitionState(bool newIsOpen, float xPos, bool isLift) => Open.Seam();

    public void DoorEnter(Node hero) => Open.Seam();

    public void DisableLock() => Open.Seam();

    public void EnableLockTrigger() => Open.Seam();

    public void DisableLockTrigger() => Open.Seam();

    public void CloseDoorAndLockIt() => Open.Seam();

    public void ResetDoors() => Open.Seam();

    public void EnableKeyLock(ECEnemyWithKeysModal itemLock) => Open.Seam();

    public void EnableRetinaKeyLock(ECEnemyWithRetinaKeyModal itemLock) => Open.Seam();

    public void EnableDocKeyLock(ECEnemyWithDocsModal itemLock) => Open.Seam();

    public void EnableFlashKeyLock(ECEnemyWithFlashDriveModal itemLock) => Open.Seam();

    public void OpenDoorInEndLessMode() => OnDoorOpenComplete?.Invoke(this);
}
