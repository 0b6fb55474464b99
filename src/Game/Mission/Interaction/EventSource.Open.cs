/*
 * Passes nearly all calls that lock, unlock or dress the point straight to Open.Seam, without
 * using the type given to SetAnimTriggers. Only PanelInstance, which stores the door, and Tapped,
 * which raises OnEventTriggered, do work of their own.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class EventSource
{
    public TwoPanelDoor? PanelInstance
    {
        get => panelInstance;
        set => panelInstance = value;
    }

    public void SetAnimTriggers(ClickableType type) => Open.Seam();

    public void EnabledTrigger() => Open.Seam();

    public void EnableLockTrigger() => Open.Seam();

    public void DisableTrigger() => Open.Seam();

    public void removeLockForDoor() => Open.Seam();

    public void removeRetinaLockForDoor() => Open.Seam();

    public void removeDocumentLockForDoor() => Open.Seam();

    public void removeFlashLockForDoor() => Open.Seam();

    public void ExitDoorStatus() => Open.Seam();

    public void disbaleArrowForWeaponUnlockTutorial() => Open.Seam();

    public void showLockIndicatorChangeEffect() => Open.Seam();

    public void DisableTriggerOnResume() => Open.Seam();

    /// <summary>
    /// Sends the point's own Node, so one handler can serve several points; without listeners
    /// nothing happens.
    /// </summary>
    private void Tapped() => OnEventTriggered?.Invoke(Node);
}
