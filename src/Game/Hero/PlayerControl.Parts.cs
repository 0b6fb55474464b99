namespace Velbrand;

// The parts that the hero's template provides.
public sealed partial class PlayerControl
{
    /// <summary>The words over the hero's head: out of ammunition, "MISS".</summary>
    public Node? OutOfAmmo;
    /// <summary>The separate arms that aim a gun.</summary>
    public Node? HandSprite;
    public Node? TargetMissedTextPopUp;
    /// <summary>The mark over the hero while it is his turn.</summary>
    public Node? TurnIndicator;
    /// <summary>The hero's body; it passes through floors while it is a trigger.</summary>
    public CapsuleCollider PlayerCollider = null!;
    /// <summary>What bullets and enemies hit.</summary>
    public BoxCollider PlayerBoxCollider = null!;
    /// <summary>Finds the ledges and walls that end a flight.</summary>
    public BoxCollider? PlayerObstacleCollider;
    public Node? HealthPointsBg;
    public WorldText? HealthUpdateText;
    public PictureRenderer? HealthProgressBar;
    /// <summary>The band that trails behind the health bar when the hero is hurt.</summary>
    public Node? damageTakenBar;
    public Node? SoftGlow;
    public EffectsManager? effectsManager;
    public Renderer? skeletonRenderer;
    public Body rigidBody = null!;

    /// <summary>The aiming curve.</summary>
    public Trajectory? trajectory;

    /// <summary>Null in the campaign, where the weapon bar of the mission does this.</summary>
    public WeaponsController? weaponController;

    private Animator animator = null!;

    public Animator Animator => animator;
}
