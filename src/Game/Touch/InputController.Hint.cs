namespace Velbrand;

// In the first chapters, a player who does nothing for long is shown how to play.
public sealed partial class InputController
{
    private const float HintAfter = 20, HintPause = 15;

    private float idleDuration, idleCooldown;
    private bool canShowControlOnIdle;

    /// <summary>Whoever hides waits for a guard to pass: the stick would lead him out into that guard's sight.</summary>
    private bool IsHintDue => MovementEnabled && !IsEndless && canShowControlOnIdle && idleCooldown <= 0
        && Mission is { timeManager.IsPaused: false, cameraController: { currentCameraState: CameraController.CameraState.Gameplay } camera }
        && !camera.IsRoaming() && Hero is not ({ IsPlayerInCombatMode: true } or { IsPlayerHidden: true })
        && DialogueController.instance is { displaying: false, showingControls: false };

    /// <summary>The player has closed the hint; it may come again.</summary>
    public void IdleTutorialDismissed()
    {
        idleDuration = 0;
        idleCooldown = HintPause;
        canShowControlOnIdle = true;
    }

    private void WaitForHint()
    {
        // Whoever only pushes the stick under a lesson's arc needs the hint as much as if he did nothing.
        if (World.Touches.Count > 0 && Hero is { JumpArc.Binds: true })
            return;
        if (World.Touches.Count > 0 || !IsHintDue)
        {
            idleDuration = 0;
            return;
        }
        idleDuration += World.Time.Delta;
        if (idleDuration < HintAfter)
            return;
        canShowControlOnIdle = false;
        DialogueController.instance?.ShowControlScreen(ControlScreen.both, null);
    }
}
