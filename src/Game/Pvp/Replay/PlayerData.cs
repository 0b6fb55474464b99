/*
 * Holds one record of the hero and turns it into JSON and back. A single static form pairs short
 * keys with the fields by reference, so writing and reading share one table. RaidRecorder creates
 * the records during a raid, and TimeSlot saves and loads them as a list within their moment.
 */
namespace Velbrand;

/// <summary>What the hero did at one moment of a replay.</summary>
public sealed class PlayerData
{
    /// <summary>
    /// The members take their numbers from their order, None 0 to Attack 5, so a new one in the
    /// middle would renumber those after it.
    /// </summary>
    public enum ActionType
    {
        None,
        Movement,
        Trajectory,
        Level_Fail,
        Level_Complete,
        Attack,
    }

    public enum MovementType
    {
        None,
        DoorOpen,
        DoorClose,
        ElevatorIn,
        ElevatorOut,
        ElevatorUp,
        ElevatorDown,
        LadderIn,
        LadderOut,
        ComputerHack,
        SafeCollection,
        CameraShoot,
        CameraHack,
        HideIn,
        HideOut,
        Hang,
        ClimbUp,
        FallFromHang,
        ArIn,
        ArOut,
        WeaponSelection,
        Death,
        EnemyShoot,
        Stealth,
        MeleeStab,
        ShoeKnifeStab,
        KnifeStab,
        Lasso,
        HandAction,
        CufflinkMine,
        JumpAttack,
        Health,
        Granade,
    }

    /// <summary>
    /// A field that is not listed here is neither written nor read. The keys belong to the saved
    /// format: after renaming one, its value in replays saved earlier is no longer found.
    /// </summary>
    private static readonly SavedForm<PlayerData> Form = new SavedForm<PlayerData>()
        .Vector("md", p => ref p.movementDirection)
        .Vector("tp", p => ref p.trajectoryTouchPosition)
        .Vector("cmp", p => ref p.cufflinkMinePosition)
        .Flag("tos", p => ref p.isTrajectoryOnScreen)
        .Vector("pp", p => ref p.playerPosition)
        .Number("at", p => ref p.actionType)
        .Number("mt", p => ref p.movementType)
        .Number("ts", p => ref p.touchState)
        .Long("ei", p => ref p.attackedEnemyIndex)
        .Int("ty", p => ref p.attackType)
        .Text("wc", p => ref p.weaponObjectCode)
        .Text("tn", p => ref p.triggerName)
        .Flag("sgh", p => ref p.sentryGunHit)
        .Int("lf", p => ref p.lifes)
        .Number("et", p => ref p.enemyType);

    public Vector2 movementDirection;
    public Vector2 trajectoryTouchPosition;
    public Vector2 cufflinkMinePosition;
    public bool isTrajectoryOnScreen;
    public Vector3 playerPosition;
    public ActionType actionType;
    /// <summary>None: the hero just walked.</summary>
    public MovementType movementType;
    public TouchState touchState;
    public long attackedEnemyIndex;
    public int attackType;
    public string weaponObjectCode = "";
    public bool sentryGunHit;
    public string triggerName = "";
    public int lifes;
    public EnemyType enemyType;

    /// <summary>
    /// Null gives an empty record, not an exception.
    /// </summary>
    public static JsonRecord GetBaseJson(PlayerData? record) => record is null ? new JsonRecord() : Form.Write(record);

    /// <summary>
    /// Fills an object that the caller has made, which lets TimeSlot pass this method to its
    /// generic reader.
    /// </summary>
    public static void GetBaseModal(JsonRecord json, PlayerData result) => Form.Read(json, result);
}
