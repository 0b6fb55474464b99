namespace Velbrand;

/// <summary>
/// Follows one finger on the world, tells what its gesture is (an aim, a move of the stick, a tap, a press on an icon) and reports it
/// to whoever listens. It does nothing of what is asked itself. Positions are pixels from the lower left corner.
/// </summary>
public sealed partial class InputController : Component
{
    /// <summary>The one window for taps, double taps and the finger that rests, in seconds.</summary>
    private const float TapTime = 0.2f;
    private const float DesignHeight = 1536;

    /// <summary>Position, way from the start in units of the design height, how far the gesture is.</summary>
    [field: ThreadStatic] public static event Action<Vector2, Vector2, TouchState>? OnDragging;
    /// <summary>
    /// Direction of length 1 or 0, how far the gesture is, movement since the last frame, quantised direction.
    /// When a move begins, the first is the point from which the stick is pushed.
    /// </summary>
    [field: ThreadStatic] public static event Action<Vector2, TouchState, Vector2, JoyStickDirection>? OnMoving;
    /// <summary>From where to where; of the endless mode.</summary>
    [field: ThreadStatic] public static event Action<Vector2, Vector2>? OnSwipeRight, OnSwipeLeft, OnSwipeUp, OnSwipeDown;
    [field: ThreadStatic] public static event Action<Vector2>? OnSingleTap, OnDoubleTap;
    [field: ThreadStatic] public static event Action? OnMultiTap;

    /// <summary>Never raised: a finger that rests moves the stick or aims.</summary>
    public static event Action<Vector2, TouchState>? OnLongTapping
    {
        add { }
        remove { }
    }

    /// <summary>Whether mobility may be switched on at all: not while the interface of the mission is hidden.</summary>
    public bool canEnableMobility;

    private bool isEnabled, movementEnabled, trajectoryEnabled;
    private float deadZone;
    private Joystick? stick;
    private Area? stickArea;

    public GestureState GestureState { get; private set; }

    /// <summary>The master switch; takes mobility with it. Through the glasses nobody walks, whoever gives the controls back meanwhile.</summary>
    public bool IsEnabled
    {
        get => isEnabled;
        set
        {
            isEnabled = value;
            MobilityEnabled = value && Mission?.cameraController is not { WearsGlasses: true };
        }
    }

    /// <summary>The stick may move the hero.</summary>
    public bool MovementEnabled
    {
        get => movementEnabled;
        set
        {
            if (movementEnabled == value)
                return;
            movementEnabled = value;
            if (!value)
                BreakOff(GestureState.Moving);
        }
    }

    /// <summary>Jumps and dashes may be aimed. Only a hero with jump boots does.</summary>
    public bool TrajectoryEnabled
    {
        get => trajectoryEnabled;
        set
        {
            if (trajectoryEnabled == value)
                return;
            if (value)
            {
                trajectoryEnabled = Hero?.HasJumpBoots is true;
                return;
            }
            trajectoryEnabled = false;
            BreakOff(GestureState.Dragging);
        }
    }

    /// <summary>Stick and aim together.</summary>
    public bool MobilityEnabled
    {
        get => TrajectoryEnabled && MovementEnabled;
        set
        {
            if (!value)
            {
                CancelTouch();
                idleDuration = 0;
            }
            TrajectoryEnabled = value && canEnableMobility;
            MovementEnabled = value && canEnableMobility;
        }
    }

    private static LevelManager? Mission => LevelManager.Instance;

    private static PlayerControl? Hero => Mission?.playerController;

    /// <summary>Pixels of a unit of the design height.</summary>
    internal static float ScalingFactor => World.Current.Screen.Size.Y / DesignHeight;

    public override void Enabled()
    {
        IsEnabled = true;
        TrajectoryEnabled = canEnableMobility;
        MovementEnabled = canEnableMobility;
    }

    public override void Disabled() => IsEnabled = false;

    public override void FirstFrame()
    {
        IsEnabled = false;
        deadZone = MathF.Max(5 * ScalingFactor, 5);
        stick = Mission?.JoyStickController;
        stickArea = stick?.Node.Parent?.Area;
        canShowControlOnIdle = GameManager.Instance.currentLevelCode is "L1" or "L2" or "L3" or "L4";
    }

    public override void EachFrame()
    {
        idleCooldown = MathF.Max(0, idleCooldown - World.Time.Delta);
        // It may have been lifted while nobody followed it.
        if (World.Touches.Count == 0)
            trackedFinger = NoFinger;
        if (!IsEnabled)
            return;
        if (IsEndless)
            TellThumbs();
        if (World.Touches.Count == 0)
            WaitForHint();
        else
            FollowFinger();
    }

    /// <summary>Where the stick is pushed to while it is seen.</summary>
    public JoyStickDirection GetJoyStickCurrentDirection() =>
        stick is { IsVisible: false } ? JoyStickDirection.None : Direction(moveDirection);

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
