namespace Velbrand;

// His attacks under way.
public sealed partial class PlayerControl
{
    // Shots and throws
    public bool shootHandSprites;
    public Vector3 shootTargetPos, dartUPosition;
    public bool isMovingToPlaceMine;

    // Things he can swing at a guard
    public bool canSwingObject;
    public Swingable? swingableObj;
    public Collider? temp;
    public Layer maskSwingable;
    public Vector3 playerCenterOffset = new(0, 2.5f, 0);

    // Blows
    public EnemyPatrol? enemyToBeStabbed;
    public NarrativeEnemyBehaviour? narrativeEnemyToBeStabbed;
    public bool isInMeleeAttack, isEnemyStabbed, playerPunchedEnemy, playerKickedEnemy, zuvekHitEnemy, isEnemyCollided;
    public bool playerAttackAnimationOnlyOnce, enemyHitAnimationOnlyOnce;
    public int cinematicEffectIndex;
    /// <summary>How he moves while a stab carries him.</summary>
    public Vector2 stabEndDirection;
    public bool inStealthAttackPose, stabFallEnemyFromCling, isDogDeathTriggered;
    public bool isOpeningDoor, actionFromMidair, fallFromVantrelAttack;
}
