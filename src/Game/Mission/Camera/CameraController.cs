namespace Velbrand;

/// <summary>
/// The camera that frames the mission. Its distance is its depth, always negative: the farther from 0, the more of the level is visible. Every
/// frame it picks a point and a depth to follow, eases there after everything has moved, and stays inside the level. Its state tells everything
/// else whether the AR view is on.
/// </summary>
public sealed partial class CameraController : Component
{
    public delegate void Callback();

    public enum CameraState
    {
        /// <summary>Before the game begins: a view of the whole level.</summary>
        None = 0,
        Gameplay = 1,
        ARMode = 2,
    }

    private const float FurthestRoomDepth = -80, UsualFollowTime = 0.5f;

    public CameraState currentCameraState;
    /// <summary>The whole level.</summary>
    public BoxCollider? extents;
    /// <summary>The room that the hero is in, while it is framed.</summary>
    public BoxCollider? roomFollow;
    public CameraShake? cameraShake;
    /// <summary>The guard whom the hero can stab from behind now.</summary>
    public EnemyPatrol? stealthAttackEnemy;

    /// <summary>Depths of the overview: from the whole level to the closest look.</summary>
    public float minZoomDistance = -200, maxZoomDistance = -108;
    /// <summary>Depths for the largest and for the smallest rooms.</summary>
    public float minRoomZoom = FurthestRoomDepth, maxRoomZoom = -53;
    /// <summary>In the overview, a drag that begins in this part of the screen, from the left, starts the game.</summary>
    public float touchPanRatio = 0.5f;

    private Camera lens = null!;
    private PlayerControl? hero;
    /// <summary>A scripted move or a stop holds the camera.</summary>
    private bool isRoaming;
    private float followTime = 1;
    private Vector3 followVelocity, camPosition;
    private Vector2 heroBefore;

    private static LevelManager? Mission => LevelManager.Instance;

    private Vector2 HeroPlace => hero!.Node.Place;

    public CameraState GetState() => currentCameraState;

    public Vector3 GetCameraPosition() => Node.Position;

    public override void Created() => lens = Node.GetOrAdd<Camera>();

    /// <summary>The level and the hero in it are ready.</summary>
    public void InitCameraController()
    {
        if (extents is { Bounds.Size: var size })
            minZoomDistance = -MathF.Min(size.Y, size.X / lens.Aspect) / 2 / Slope;
        maxZoomDistance = Node.Position.Z;
        Meet(Mission?.playerController);
        if (hero is not null)
            Node.Position = new(HeroPlace, minZoomDistance);
        Show(Whole(Node.Position.Z));
        roomDepth = minRoomZoom;
        cameraShake = Node.GetOrAdd<CameraShake>();
    }

    public override void EachFrame()
    {
        if (isRoaming)
            return;
        if (currentCameraState == CameraState.None)
            LookAround();
        else if (currentCameraState == CameraState.Gameplay && !isAiming && hero is { Gone: false })
            FollowHero();
    }

    public override void LateFrame()
    {
        if (Runner is not null)
        {
            FollowRunner();
            return;
        }
        Focus();
        ClearCloseUp();
        grip = isRoaming ? 0 : MathF.Min(grip + World.Time.Delta / GripTime, 1);
        if (isRoaming || currentCameraState != CameraState.Gameplay)
            return;
        Node.Position = Maths.Follow(Node.Position, camPosition, ref followVelocity, followTime, World.Time.Delta);
        CheckForBounds(withHero: true);
    }

    public override void Destroyed()
    {
        Meet(null);
        // A room makes the air of the place softer, and the next place is another one.
        if (GameManager.Instance is not null)
            resetRoomExtents();
    }

    /// <summary>From now on the camera follows this hero.</summary>
    internal void Meet(PlayerControl? now)
    {
        hero?.OnJumpEnd -= OnJumpEnd;
        hero = now;
        hero?.OnJumpEnd += OnJumpEnd;
    }
}
