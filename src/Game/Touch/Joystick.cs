namespace Velbrand;

/// <summary>
/// The visible stick: strong while it moves the hero, faint while it waits. The <see cref="InputController"/> follows the fingers; the parent of
/// this object is the zone in which they push the stick.
/// </summary>
public sealed class Joystick : Component
{
    private const float Shown = 0.7f, Waiting = 0.35f, Reach = 100;

    public CanvasGroup? canvasGroup;
    public Area? knob;

    /// <summary>The stick is moving the hero.</summary>
    public bool IsVisible;

    /// <summary>A lesson shows the hero where to jump, and he does nothing else: the stick stays as it is.</summary>
    public bool isTrajectoryDrawing => LevelManager.Instance is { playerController.JumpArc.Binds: true };

    private static bool IsInMission => !string.IsNullOrEmpty(GameManager.Instance.gameSessionHandler.currentLevel);

    public override void Enabled() => InputController.OnMoving += OnMoving;

    public override void Disabled()
    {
        InputController.OnMoving -= OnMoving;
        if (IsVisible)
            TouchEnded();
    }

    /// <summary>A lesson hides the stick while the hero cannot walk. Afterwards it waits again.</summary>
    public override void EachFrame()
    {
        if (canvasGroup is { Alpha: 0 } && IsInMission
            && LevelManager.Instance is { inputController.MovementEnabled: true, playerController.IsPlayerInCombatMode: false })
            canvasGroup.Alpha = Waiting;
    }

    public void OnMoving(Vector2 moveDirection, TouchState touchState, Vector2 deltaPos, JoyStickDirection dir)
    {
        if (isTrajectoryDrawing)
            return;
        if (LevelManager.Instance is { timeManager.IsPaused: true, playerController: not ({ InClingEffect: true } or { IsInLadder: true }) })
        {
            TouchEnded();
            return;
        }
        switch (touchState)
        {
            case TouchState.Began or TouchState.Touching:
                FollowFinger();
                Show();
                break;
            case TouchState.Ended or TouchState.Cancelled:
                TouchEnded();
                break;
        }
    }

    /// <summary>The stick was released. In a mission it stays faintly visible.</summary>
    public void TouchEnded()
    {
        IsVisible = false;
        PlaceKnob(Vector2.Zero);
        canvasGroup?.Alpha = IsInMission && canvasGroup.Alpha > 0 ? Waiting : 0;
    }

    private void Show()
    {
        IsVisible = true;
        canvasGroup?.Alpha = Shown;
    }

    private void FollowFinger() => PlaceKnob(LevelManager.Instance!.inputController.Pushed / Node.WorldScale.X);

    private void PlaceKnob(Vector2 way) =>
        knob?.AnchoredPosition = way.Length() > Reach ? Vector2.Normalize(way) * Reach : way;
}
