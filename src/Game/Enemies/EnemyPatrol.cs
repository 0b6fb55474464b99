namespace Velbrand;

/// <summary>
/// A guard, dog or boss: where he walks, what he knows of the hero and how he fights. The numbers are in <see cref="EnemyProperties"/>, his
/// icons, poses and death in <see cref="EnemyAttackBehaviour"/>.
/// </summary>
public sealed partial class EnemyPatrol : Component, IRemembered, IShooter
{
    public const float PRIMARY_SCOPE_ALERT_TIME = 0.3f;
    public const float SECONDARY_SCOPE_ALERT_TIME = 1.0f;
    public const float ALERT_TO_AWARE_TIME = 4.0f;

    // The guard's parts, from his template
    public EnemyProperties propertiesComponent = null!;
    public EffectsManager? effectsManager;
    public BoxCollider boxCollider = null!;
    /// <summary>The top of this circle is the height of the guard's eyes.</summary>
    public CircleCollider touchCollider = null!;
    public Material? lineMaterial;
    /// <summary>Muzzles: one, or three for aiming low, level and high.</summary>
    public Node[] GunPointObjects = [];
    /// <summary>The arm that holds the guard's gun; shown while he aims.</summary>
    public Node? HandSprite;
    public Node? Wrist;
    public Node? TutorialTrigger;

    // The guard's surroundings
    public EnemyAttackBehaviour enemyBehaviour = null!;
    public EnemyModeIndicator? modeIndicator;
    public TimeManager timeManager = null!;
    public PlayerControl? player;
    public EnemyController enemyController = null!;
    public Animator animator = null!;
    /// <summary>The guard's figure.</summary>
    public FigureRenderer? skeletonAnimator;
    public Body rigidBody = null!;
    /// <summary>Only used on stairs.</summary>
    public CapsuleCollider? capusleCollider;
    public Node? hitPointsText;
    public SoundSource? vantrelPhysicalSource;

    // From the level's table
    public int id;
    /// <summary>The guard minds his own business, except in a hard game.</summary>
    public bool updateDisabled;
    internal LastWords lastWords = LastWords.None;
    /// <summary>The guard's death may end the level.</summary>
    public bool canLevelFinish;
    /// <summary>The guard was spawned during play: no checkpoint brings him back.</summary>
    public bool skipRevive;
    public bool isEnemySpawned, isEnemySpawnedAtLift;

    /// <summary>The body's box, as of the last physics step.</summary>
    public Box bounds;

    // Where and how the guard began, for the checkpoint.
    private (Vector3 Place, float Scale) post;
}
