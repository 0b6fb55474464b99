namespace Velbrand;

/// <summary>
/// The hero of a mission and the one owner of his state: how he moves, what he holds, his turn, health and ammunition. Each of his abilities has
/// its own file; this one sets him up and orders the work of each frame and physics step.
/// </summary>
public sealed partial class PlayerControl : Component
{
    /// <summary>The hero takes part in play: guards and guns ignore him otherwise.</summary>
    public bool isActive = true;
    /// <summary>The hero can be reached for interactions and attacks; false during scripted moves.</summary>
    public bool IsPlayerAccessible = true;
    /// <summary>The hero's hit box in this frame.</summary>
    public Box bounds;

    public event Action? OnJumpStart;
    /// <summary>The hero reached the mid-air pause, or a jump or a punch has ended.</summary>
    public event Action? OnJumpEnd;
    public event Action? OnEnterCombatMode;
    public event Action? OnExitCombatMode;
    /// <summary>A hero died, in whatever mode.</summary>
    [field: ThreadStatic] public static event Action? OnDied;

    public bool IsActive
    {
        get => isActive;
        set => isActive = value;
    }

    private static LevelManager? Mission => LevelManager.Instance;

    private static GameManager Game => GameManager.Instance;

    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    public override void Created()
    {
        animator = Node.GetBelow<Animator>(hidden: true)!;
        rigidBody = Node.Get<Body>()!;
        animator.LeftState += _ => deed.NoticeClip();
        trajectory = Node.Get<Trajectory>();
        PlayerCollider = Node.Get<CapsuleCollider>()!;
        Sounds = new(this);
        gap = new(this);
        lastPosition = Node.Position;
        playerZvalue = Node.LocalPosition.Z;
        skipHealthDeduction = HasFreeHand;
        groundLayerMask = Layers.Ground;
        previousPos = Node.Place;
    }

    public override void EachFrame()
    {
        Vector3 now = Node.Position;
        if (World.Time.Delta > 0)
            velocity = (now - lastPosition) / World.Time.Delta;
        lastPosition = now;
        CheckForGround();
        Swinging.CheckForSwingableObjects();
        bounds = PlayerBoxCollider.Bounds;
    }

    public override void PhysicsStep()
    {
        Ambush.Watch();
        if (isDead)
        {
            deed.Step();
            return;
        }
        if (inCombatMode || IsTimeStopped)
            Turn?.Pass(this);
        gap.Watch(Node.Place - previousPos);
        deed.Step();
        Sounds.Walk();
        previousPos = Node.Place;
    }

    /// <summary>By now the clips of this frame have told what they had to tell.</summary>
    public override void LateFrame() => CloseUp?.Watch();

    internal void TellJumpStart() => OnJumpStart?.Invoke();

    internal void TellJumpEnd() => OnJumpEnd?.Invoke();

    private static void TellDeath() => OnDied?.Invoke();
}
