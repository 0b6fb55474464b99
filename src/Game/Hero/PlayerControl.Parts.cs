namespace Velbrand;

// What his template gives him.
public sealed partial class PlayerControl
{
    /// <summary>The words over his head: out of ammunition, "MISS".</summary>
    public Node? OutOfAmmo;
    /// <summary>The loose arms that aim a gun.</summary>
    public Node? HandSprite;
    public Node? TargetMissedTextPopUp;
    /// <summary>The mark over him while it is his turn.</summary>
    public Node? TurnIndicator;
    /// <summary>His body; it passes floors while it is a trigger.</summary>
    public CapsuleCollider PlayerCollider = null!;
    /// <summary>What bullets and enemies hit.</summary>
    public BoxCollider PlayerBoxCollider = null!;
    /// <summary>Finds the ledges and walls that end a flight.</summary>
    public BoxCollider? PlayerObstacleCollider;
    public Node? HealthPointsBg;
    public WorldText? HealthUpdateText;
    public PictureRenderer? HealthProgressBar;
    /// <summary>The band that trails behind his health when he is hurt.</summary>
    public Node? damageTakenBar;
    public Node? SoftGlow;
    public EffectsManager? effectsManager;
    public Renderer? skeletonRenderer;
    public Body rigidBody = null!;

    /// <summary>Steps and body sounds.</summary>
    public SoundSource? physicalAudio;
    /// <summary>Cries.</summary>
    public SoundSource? vocalAudio;

    /// <summary>His aiming curve.</summary>
    public Trajectory? trajectory;

    /// <summary>None in the campaign, whose bar knows his weapons.</summary>
    public WeaponsController? weaponController;

    private Animator animator = null!;

    public Animator Animator => animator;
}
