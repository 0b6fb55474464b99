/*
 * Connects the hero to input, the mission's time manager and its camera when he is enabled, and
 * disconnects him when he is disabled. The handlers react to a pause, a resume and the end of the
 * AR view.
 */
namespace Velbrand;

// Whom the hero listens to while that character is near.
public sealed partial class PlayerControl
{
    /// <summary>
    /// Kept from Enabled so that Disabled unsubscribes from the very objects used there, even if
    /// the mission has changed since.
    /// </summary>
    private TimeManager? timeManager;
    private CameraController? watchedCamera;

    internal bool IsTimeStopped => timeManager is { IsPaused: true };

    public override void Enabled()
    {
        InputController.OnSingleTap += OnSingleTap;
        InputController.OnNextTap += OnSingleTap;
        InputController.OnMultiTap += OnMultiTap;
        InputController.OnAnyTouch += Struggle;
        InputController.OnMoving += OnMoving;
        InputController.OnMoving += OnMovingInClingingEffect;
        // Without a mission only the input events are connected.
        if (Mission is not { } mission)
            return;
        timeManager = mission.timeManager;
        timeManager?.OnPause += HandlePause;
        timeManager?.OnResume += HandleResume;
        watchedCamera = mission.cameraController;
        watchedCamera?.OnExitARMode += ExitARMode;
    }

    public override void Disabled()
    {
        // Must mirror Enabled: a handler left out here would run twice per event after the next
        // enabling.
        InputController.OnSingleTap -= OnSingleTap;
        InputController.OnNextTap -= OnSingleTap;
        InputController.OnMultiTap -= OnMultiTap;
        InputController.OnAnyTouch -= Struggle;
        InputController.OnMoving -= OnMoving;
        InputController.OnMoving -= OnMovingInClingingEffect;
        timeManager?.OnPause -= HandlePause;
        timeManager?.OnResume -= HandleResume;
        watchedCamera?.OnExitARMode -= ExitARMode;
    }

    public void HandlePause()
    {
        if (Mission is { ComputerHackEffect.Active: true } mission)
            mission.DisableComputerHackEffect();
    }

    public void HandleResume()
    {
        isPlayerTargeted = false;
        TurnIndicator?.Active = false;
    }

    public void ExitARMode() => IsSneakWalking = CanSneakWalk();
}
