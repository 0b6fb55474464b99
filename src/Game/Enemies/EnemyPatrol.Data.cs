namespace Velbrand;

// What a guard knows and does, readable by other classes.
public sealed partial class EnemyPatrol
{
    // Alert and perception
    /// <summary>The guard knows of the hero. One who minds his own business does not care, whatever the hero does to him.</summary>
    public bool playerDetected { get; set => field = value && !IsCalm; }
    public bool isPlayerVisible;
    /// <summary>The last line of sight.</summary>
    public bool canSeePlayer;
    /// <summary>The guard is on the screen.</summary>
    public bool isVisible;
    public bool canSeePlayerFromGlass, canSeeFromWodenBox;
    /// <summary>The guard stands still when nothing is wrong.</summary>
    public bool idleByDefault;
    /// <summary>Units a second, negative to the left.</summary>
    public float speed;
    public bool isOnStairCases;
    /// <summary>The guard's timers wait while he is switched off.</summary>
    public bool pauseTimers;

    // Turns, shots and blows
    /// <summary>After a shot the guard takes this many seconds before he goes on with what he does then.</summary>
    public float combatDelayTimer;
    public Vector3 playerShootPosition;
    public bool attackedByGun, bulletHit;
    public bool showStabStep;
    public List<Node> trajectoryLines = [];

    // Lying, falling, dead
    /// <summary>0: the guard lies on his back, 1: on his face.</summary>
    public float fallDownDirection;
    public Vector3 falldownPosition;
    public bool rewardsCollected, isEnemyRevived;
    /// <summary>The sleeping guard gave up what he carried before the last checkpoint.</summary>
    public bool hadGivenAtCheckpoint;

    // Lured by a mine
    /// <summary>The place of a ticking mine that the guard has heard.</summary>
    internal Vector3? lure;

    // The boss
    public bool dashToMidair;
    /// <summary>Where the boss's next jump goes.</summary>
    public Vector3 playerPrevPosition;
}
