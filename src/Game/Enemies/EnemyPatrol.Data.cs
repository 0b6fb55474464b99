namespace Velbrand;

// What a guard knows and does, for all who ask.
public sealed partial class EnemyPatrol
{
    // Alert and perception
    public EnemyState currentState = EnemyState.NormalWalk;
    public bool playerDetected;
    public bool isPlayerVisible;
    /// <summary>The last line of sight.</summary>
    public bool canSeePlayer;
    /// <summary>He is on the screen.</summary>
    public bool isVisible;
    public bool canSeePlayerFromGlass, canSeeFromWodenBox;
    /// <summary>His body has been found.</summary>
    public bool isSeenByEnemy;
    public bool alertedFromDeadBody, alertFromMovingCrate;
    public bool inForceSusipiciousMode, surprisedAnimationPlaying;
    public bool forceWalkCompleted = true;
    public bool forceMove, crossedForcePos, validAngleSearchWalk, targetInForceState;
    public Vector3 forceMoveEndPos;
    /// <summary>He stands when nothing is wrong.</summary>
    public bool idleByDefault;
    public bool isEnemyPaused;
    /// <summary>Units a second, negative to the left.</summary>
    public float speed;
    public float minRandomTimer, maxRandomTimer;
    public int minRandomNumber, maxRandomNumber;
    public int randNumber;
    public float randTimer;
    public bool isOnStairCases;
    /// <summary>His timers wait while he is switched off.</summary>
    public bool pauseTimers;
    public bool dialogueTriggered;

    // Turns, shots and blows
    /// <summary>His last shot has alarmed nobody yet.</summary>
    public bool isBulletShooted;
    public bool handsAnimating, inAttack, inCombatMode;
    public float combatDelayTimer;
    public Vector3 playerShootPosition;
    public float shootAngle;
    public bool missTarget;
    public float targetMissDuration;
    public bool targetedToBarrel;
    public Node? targetBarrel;
    public bool attackedByGun, bulletHit, barrelExploded;
    public bool thessinHandAttack;
    public Vector3 wristPosition, playerPosition;
    public bool meleeAttackMode, clickedOnStabButton, showStabStep;
    /// <summary>0 none, 1 stab on the ground, 2 stealth kill.</summary>
    public int stabIndex;
    public bool enemykickedPlayer, kickedByPlayer, isMeleeKick, inHandMeeleAttack;
    /// <summary>False while his own kick runs.</summary>
    public bool kickingAnimationFinished = true;
    public Vector3 cameraStartPosition;
    public bool isEnemyStunned;
    public float stunDuration;
    public List<Node> trajectoryLines = [];
    public Gradient? alphaGradient;

    // Lying, falling, dead
    public bool enemyFallDown;
    public int enemyFalldownTurns;
    public bool falldownCompleted = true;
    public bool fallAnimTransition, isFalldownFromStab, fallingLeftSide, wallHit, isDoorHit;
    /// <summary>0 on his back, 1 on his face.</summary>
    public float fallDownDirection;
    public Vector3 falldownPosition, positionForFall;
    /// <summary>He falls through the air.</summary>
    public bool canFallFromBalcony;
    public bool fallWithDelay, deathFallLeftSide, inMovingPlatform;
    /// <summary>Templates clear it: only a guard without one counts as dead from the start.</summary>
    public bool isEnemyDied = true;
    public bool isDeathSequenceStarted, deadFromGoundStab, rewardsCollected, isEnemyRevived;
    /// <summary>Asleep he gave up what he carried before the last checkpoint.</summary>
    public bool hadGivenAtCheckpoint;
    public bool isCollapsed, posionDartHit, fallingFromMidAirDamage;
    public float timeElapsed, timeDelta;
    public bool isBurning;
    public Tween? enemyTween, dartTimerTween;

    // Lured by a mine
    public bool isCufflinkMineExploded, isDogNearCufflineMine, isCufflinkMineFalldown, isMovingTowardscufflinkMine;
    public Vector3 cufflingMinePosition;

    // The boss
    public bool vantrelJumpingAway, vantrelSpawned, vantrelEnteredCombat;
    public bool isJumping, isDashing, dashToMidair, midAirAttack, attackedZuvekInMidAirShoot, isGrounded;
    /// <summary>He hangs in mid-air.</summary>
    public bool isPaused;
    /// <summary>Where his next jump goes.</summary>
    public Vector3 playerPrevPosition;
    public float previousDashDist;
    public Vector2 vantrelColliderOffset;
}
