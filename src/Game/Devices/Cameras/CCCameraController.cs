namespace Velbrand;

/// <summary>
/// A camera that watches its stretch of floor. While it sees the hero the alarm sounds, guards come, and the bar fills; when it is full, he is
/// dead. Shot, shut down by a computer or hacked through the glasses, it is blind.
/// </summary>
public sealed partial class CCCameraController : Component, IHackable, IRecorded
{
    private const float BelowMiddle = 0.5f;
    private const string Alarm = "sfx_alarm";

    // Parts of the camera
    /// <summary>The sweeping head; its parent is the mount.</summary>
    public Node? rotatingCamera;
    public BoxCollider cameraBoxCollider = null!;
    /// <summary>The camera's light, and its spot on the floor.</summary>
    public Node? cameraVision, cameraProjectorShadow;
    /// <summary>Shown when the camera is broken.</summary>
    public List<Node> effectedObjects = [];

    public bool isLeftFacing;
    /// <summary>Computers that shut the camera down.</summary>
    public SecurityRoom?[] hackSources = [];
    /// <summary>The camera at which the player learns what cameras do.</summary>
    public bool tutorialCam;
    public int upgradeLevel = 1;
    /// <summary>A replay identifies the camera by this number.</summary>
    public long cameraId;

    // State of the camera
    /// <summary>The camera works.</summary>
    public bool canTrackPlayer;
    public bool isCameraDead, arHacked;
    /// <summary>The camera sees the hero.</summary>
    public bool playerDetected;
    public BoxCollider? roomSizeCollider;

    private PlayerControl? player;
    private Renderer? body;
    private DeviceNumbers? numbers;
    private CameraController? view;

    private static LevelManager? Mission => LevelManager.Instance;

    private DeviceNumbers Numbers => numbers ??= DeviceNumbers.Of(Constants.DEFENCE_CATEGORY, Constants.CAMERA, upgradeLevel);

    private Node Holder => rotatingCamera?.Parent ?? Node.Parent ?? Node;

    private BoxCollider? RoomOnScreen => view?.roomFollow;

    public override void FirstFrame()
    {
        if (GameManager.Instance.hardLevelSelected)
            upgradeLevel = 2;
        if (Mission is not { } mission)
            return;
        (player, view) = (mission.playerController, mission.cameraController);
        cameraBoxCollider ??= Holder.GetOrAdd<BoxCollider>();
        body = rotatingCamera?.GetBelow<PictureRenderer>(hidden: true);
        roomSizeCollider = World.RoomAt(cameraBoxCollider.Bounds.Centre);
        foreach (SecurityRoom? computer in hackSources)
        {
            computer?.OnHackCompleted += hackCompleted;
            computer?.unlockedObjects.Add(Node);
        }
        ReadWaves(Numbers.Waves);
        SetUpIcons();
        SetUpHealth();
        canTrackPlayer = true;

        mission.unlockTriggersController.OnHackCompleted += hackCompleted;
        mission.timeManager.OnPause += HandlePause;
        mission.timeManager.OnResume += HandleResume;
        view?.OnEnterARMode += EnterARMode;
        view?.OnExitARMode += ExitARMode;
    }

    public override void Destroyed()
    {
        view?.OnEnterARMode -= EnterARMode;
        view?.OnExitARMode -= ExitARMode;
        TimeManager time = GameManager.Instance.timeManager;
        time.OnPause -= HandlePause;
        time.OnResume -= HandleResume;
    }

    public override void EachFrame()
    {
        if (Mission is not { } mission || player is not { } hero)
            return;
        if (!canTrackPlayer || hero.isDead || mission.missionCompleted)
        {
            if (hero.isDead || mission.missionCompleted)
            {
                playerExitCameraRegion();
                mission.mainDriver?.ResetCameraProgress();
            }
            return;
        }
        if (hero.playerInsiderElevator)
        {
            shootIcon?.Show(false);
            if (playerDetected)
                playerExitCameraRegion();
            return;
        }
        shootIcon?.Show(!arHacked && IsVisible && MayBeShot(hero) && hero.IsActive && hero.CanShowIcon() && CanSee(hero));
        if (!playerDetected || GlassesView.IsOn || mission.timeManager.IsPaused)
            return;
        if (!hero.IsActive || hero.IsPlayerHidden)
            playerExitCameraRegion();
        CallGuards(mission);
    }

    /// <summary>The hero walks into the camera's light.</summary>
    public override void TouchBegan(in Contact contact)
    {
        if (contact.IsHero() && canTrackPlayer && !arHacked && !playerDetected && player is { isDead: false } hero
            && roomSizeCollider is { } room && room == RoomOnScreen && CanSee(hero))
            RaiseAlarm(room);
    }

    public override void TouchEnded(in Contact contact)
    {
        if (playerDetected && !arHacked && contact.IsHero())
            playerExitCameraRegion();
    }

    /// <summary>The camera no longer sees the hero.</summary>
    public void playerExitCameraRegion()
    {
        if (canTrackPlayer)
            EndAlarm();
    }

    public int GetCurrentUpgradeLevel() => DeviceNumbers.LevelOf(upgradeLevel);

    private bool IsVisible => body is { IsInView: true };

    /// <summary>No floor is between the camera and the hero.</summary>
    private bool CanSee(PlayerControl hero) =>
        !World.Physics.Find(Probe.Line(hero.bounds.Centre - new Vector2(0, BelowMiddle), cameraBoxCollider.Bounds.Centre), Layers.Ground, out _);

    private void HandlePause()
    {
        if (!isCameraDead)
            Sweep(false);
    }

    private void HandleResume()
    {
        if (!playerDetected)
            Sweep(true);
    }

    private void Sweep(bool isOn) => rotatingCamera?.Get<Animator>()?.On = isOn;
}
