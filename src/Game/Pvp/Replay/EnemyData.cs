/*
 * Holds the records for enemies in a replay: one for an action, one for an arrival in the level.
 * Each has a static Form that ties short keys to fields and serves both directions, GetBaseJson
 * for writing and GetBaseModal for reading into an object that the caller has made.
 */
namespace Velbrand;

/// <summary>What an enemy did at one moment of a replay.</summary>
public sealed class EnemyData
{
    /// <summary>
    /// Form stores the action through Number. If that is the enum's value, new names belong at the
    /// end: Death is 1 and Walk is 3, and a name put between them would change the meaning of saved
    /// replays.
    /// </summary>
    public enum ActionType
    {
        None,
        Death,
        PatrolIdle,
        Walk,
        Alert,
        Aware,
        Search,
        SearchAware,
        ForceAlert,
        SuspiciousIdle,
        FastWalk,
        ForceMove,
        Shoot,
        Run,
        Kick,
        DeathRewardsCollected,
        DogRun,
        DogAttack,
        DogJump,
        DogJumpAndAttack,
    }

    /// <summary>
    /// The keys are the saved format, so renaming one cuts the field off from replays already
    /// written.
    /// </summary>
    private static readonly SavedForm<EnemyData> Form = new SavedForm<EnemyData>()
        .Vector("ep", e => ref e.enemyPosition)
        .Number("at", e => ref e.actionType)
        .Long("id", e => ref e.enemyIndex)
        .Int("rt", e => ref e.randomType)
        .Number("et", e => ref e.type)
        .Text("tn", e => ref e.triggerName)
        .Flag("pd", e => ref e.patrolDisable)
        .Vector("sp", e => ref e.shootPosition)
        .Flag("fc", e => ref e.facing);

    public Vector3 enemyPosition;
    public Vector3 shootPosition;
    public ActionType actionType;
    public long enemyIndex;
    public bool patrolDisable;
    public EnemyType type;
    public string triggerName = "";
    /// <summary>The variant of the action.</summary>
    public int randomType;
    public bool facing;

    /// <summary>
    /// A null record becomes an empty JsonRecord and not null.
    /// </summary>
    public static JsonRecord GetBaseJson(EnemyData? record) => record is null ? new JsonRecord() : Form.Write(record);

    public static void GetBaseModal(JsonRecord json, EnemyData result) => Form.Read(json, result);
}

/// <summary>An enemy who came into the level.</summary>
public sealed class SpawnEnemyData
{
    /// <summary>
    /// Not interchangeable with the form above: the index is an Int here and a Long there, and the
    /// facing is kept under "fd" instead of "fc".
    /// </summary>
    private static readonly SavedForm<SpawnEnemyData> Form = new SavedForm<SpawnEnemyData>()
        .Vector("ep", e => ref e.enemyPosition)
        .Int("id", e => ref e.enemyIndex)
        .Number("et", e => ref e.type)
        .Flag("fd", e => ref e.facingDirection)
        .Flag("pd", e => ref e.patrolDisable);

    public Vector3 enemyPosition;
    public bool patrolDisable;
    public int enemyIndex;
    public EnemyType type;
    public bool facingDirection;

    public static JsonRecord GetBaseJson(SpawnEnemyData? record) => record is null ? new JsonRecord() : Form.Write(record);

    public static void GetBaseModal(JsonRecord json, SpawnEnemyData result) => Form.Read(json, result);
}
