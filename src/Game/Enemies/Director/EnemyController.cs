namespace Velbrand;

/// <summary>
/// Knows all guards of a mission and everything else that fights the hero: creates them, gives them their turns, spreads alarms
/// and runs the search countdown.
/// </summary>
public sealed partial class EnemyController : Component
{
    public const int ENEMEY_MAX_UPGRADE_LEVEL = 5;

    /// <summary>All guards, placed and spawned, alive or dead, in order of arrival.</summary>
    public List<EnemyPatrol> enemiesList = [];
    public List<SentryGun> sentryGunsList = [];
    public List<WallTurret> wallTurretsList = [];
    public List<ShootableProp> shootableProps = [];
    public List<ExplosiveBarrel> explosiveBarrels = [];
    /// <summary>Guards who were dead already when the mission was resumed.</summary>
    public List<int> deadEnemyIndicesForResume = [];
    /// <summary>The parent of all characters.</summary>
    public Node? levelAssets;
    /// <summary>Spawned guards are heavy ones.</summary>
    public bool genarateHadrik;
    /// <summary>Seconds left of the search.</summary>
    public float searchModeTimer;
    public int stabStepShownCount;
    /// <summary>Where the camera returns after the boss's entrance.</summary>
    public Vector3 cameraPosition;
    public BoxCollider? inivisbleGlassCollier;
    public List<EnemyPatrol> level2TutorialEnemies = [];

    /// <summary>The mission is won when all guards are dead.</summary>
    private bool levelFinishedWithPlayerDeath;
    /// <summary>Guards far from the camera sleep.</summary>
    private bool canDistanceCheckActive = true;

    /// <summary>Whose turn it is.</summary>
    public FightTurn Turn => field ??= new(this);

    public bool isVOPlaying;
    public bool canPlayTargetSound = true, canPlaySearchSound, canPlayAwareSound, canPlayForceAlertSound, canPlayCameraAlertSound;
}
