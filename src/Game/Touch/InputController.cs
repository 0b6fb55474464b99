namespace Velbrand;

/// <summary>
/// Follows the fingers on the world. Each is a <see cref="Gesture"/>: an aim, a push of the stick, a tap or a press on an icon, which is reported to
/// listeners. Nothing is carried out here. Positions are pixels from the lower left corner.
/// </summary>
public sealed partial class InputController : Component
{
    /// <summary>The time limit for taps, double taps and the resting finger, in seconds.</summary>
    private const float TapTime = 0.2f;
    private const float DesignHeight = 1536;

    /// <summary>Position, distance from the start in units of the design height, phase of the gesture.</summary>
    [field: ThreadStatic] public static event Action<Vector2, Vector2, TouchState>? OnDragging;
    /// <summary>
    /// Direction of length 1 or 0, phase of the gesture, movement since the last frame, quantised direction. When a move begins, the first is the
    /// point from which the stick is pushed.
    /// </summary>
    [field: ThreadStatic] public static event Action<Vector2, TouchState, Vector2, JoyStickDirection>? OnMoving;
    /// <summary>Start and end; only in the endless mode.</summary>
    [field: ThreadStatic] public static event Action<Vector2, Vector2>? OnSwipeRight, OnSwipeLeft, OnSwipeUp, OnSwipeDown;
    [field: ThreadStatic] public static event Action<Vector2>? OnSingleTap, OnDoubleTap;
    [field: ThreadStatic] public static event Action? OnMultiTap;
    /// <summary>A quick tap after another one, for which no single tap is reported then.</summary>
    [field: ThreadStatic] internal static event Action<Vector2>? OnNextTap;
    /// <summary>A finger has come down: in the world or on a button, and however long it rests there.</summary>
    [field: ThreadStatic] internal static event Action? OnAnyTouch;

    /// <summary>Never raised: a resting finger moves the stick or aims.</summary>
    public static event Action<Vector2, TouchState>? OnLongTapping
    {
        add { }
        remove { }
    }

    private readonly Holders holders = new("the controls"), holdersOfMoves = new("stick and aim");
    private Joystick? stick;
    private Area? stickArea;

    /// <summary>What the finger that acts is doing; others may be on the screen.</summary>
    public GestureState GestureState => acting?.State ?? GestureState.None;

    /// <summary>How far it has moved.</summary>
    internal Vector2 Pushed => acting?.Pushed ?? Vector2.Zero;

    /// <summary>The player has any controls at all.</summary>
    public bool IsEnabled => IsRunning && holders.AreNone;

    /// <summary>Nothing keeps the hero in place: no dialogue, no lesson, no look through the glasses.</summary>
    public bool canEnableMobility => holdersOfMoves.AreNone;

    /// <summary>The stick may move the hero.</summary>
    public bool MovementEnabled => IsEnabled && canEnableMobility;

    /// <summary>Jumps and dashes may be aimed. This needs jump boots.</summary>
    public bool TrajectoryEnabled => MovementEnabled && Hero?.HasJumpBoots is true;

    /// <summary>Stick and aim together.</summary>
    public bool MobilityEnabled => TrajectoryEnabled && MovementEnabled;

    private static LevelManager? Mission => LevelManager.Instance;

    private static PlayerControl? Hero => Mission?.playerController;

    /// <summary>Pixels for each unit of the design height.</summary>
    internal static float ScalingFactor => World.Current.Screen.Size.Y / DesignHeight;

    private static float DeadZone => MathF.Max(5 * ScalingFactor, 5);

    /// <summary>The endless mode slows the game down, but not the fingers.</summary>
    private double Now => IsEndless ? World.Time.RealNow : World.Time.Now;

    public override void Disabled() => CancelTouch();

    public override void FirstFrame()
    {
        stick = Mission?.JoyStickController;
        stickArea = stick?.Node.Parent?.Area;
        canShowControlOnIdle = GameManager.Instance.currentLevelCode is "L1" or "L2" or "L3" or "L4";
    }

    public override void EachFrame()
    {
        idleCooldown = MathF.Max(0, idleCooldown - World.Time.Delta);
        if (IsEnabled && World.Touches.WentDown)
            OnAnyTouch?.Invoke();
        FollowFingers();
        if (IsEnabled)
            WaitForHint();
    }

    /// <param name="isAll">Taps as well.</param>
    internal void Take(object holder, bool isAll)
    {
        (isAll ? holders : holdersOfMoves).Take(holder);
        CancelTouch();
        idleDuration = 0;
    }

    internal void Give(object holder)
    {
        if (!holdersOfMoves.LetGo(holder))
            holders.Give(holder);
    }

    internal void LetGo(object holder)
    {
        holdersOfMoves.LetGo(holder);
        holders.LetGo(holder);
    }

    /// <summary>Where the stick is pushed while it is visible.</summary>
    public JoyStickDirection GetJoyStickCurrentDirection() =>
        acting is not null && stick is not { IsVisible: false } ? acting.StickDirection : JoyStickDirection.None;

    /// <summary>The axis along which a vector is longer; the vertical one where both are equal.</summary>
    public static JoyStickDirection Direction(Vector2 vector)
    {
        if (vector == Vector2.Zero)
            return JoyStickDirection.None;
        if (MathF.Abs(vector.X) > MathF.Abs(vector.Y))
            return vector.X > 0 ? JoyStickDirection.Right : JoyStickDirection.Left;
        return vector.Y > 0 ? JoyStickDirection.Up : JoyStickDirection.Down;
    }
}
