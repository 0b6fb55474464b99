namespace Velbrand;

/// <summary>Collects the records of a replay by their moments, and finds them again when it is played.</summary>
public sealed class TimeSlotsDataController
{
    public List<TimeSlot> allTimeSlots = [];

    public IM_PlayerReplay playerController = new();
    public IM_EnemyReplay enemyController = new();
    public IM_CameraReplay cameraController = new();
    public IM_SentryGunReplay sentryGunController = new();

    /// <summary>Adds a record to the slot of its moment; consecutive records of the same moment share one.</summary>
    public void SaveSlot(object? data, float slotTime)
    {
        float time = (float)Math.Round(slotTime, 3);
        bool isKnown = allTimeSlots.Count > 0 && allTimeSlots[^1].time == time;
        TimeSlot slot = isKnown ? allTimeSlots[^1] : new TimeSlot { time = time, slotID = allTimeSlots.Count };
        if (TryFile(data, slot) && !isKnown)
            allTimeSlots.Add(slot);
    }

    /// <summary>Hands each record of a moment to the processor of its kind.</summary>
    public void ProcesSlot(TimeSlot? slot)
    {
        if (slot is null)
            return;
        slot.slotsPlayerData?.ForEach(playerController.ProcessPlayerReplay);
        slot.slotEnemiesData?.ForEach(enemyController.ProcessEnemyReplay);
        if (slot.slotSpawnEnemyData is { } spawn)
            enemyController.ProcessSpawnEnemyReplay(spawn);
        if (slot.slotCameraData is { } camera)
            cameraController.ProcessCameraReplay(camera);
        if (slot.slotSentryGunData is { } gun)
            sentryGunController.ProcessSentryGunReplay(gun);
    }

    /// <summary>The first slot from a position on in which the hero just walks.</summary>
    public TimeSlot? getPlayerMovementSlotData(int index) =>
        index <= 0 || index >= allTimeSlots.Count ? null : allTimeSlots.Find(slot => slot.slotID >= index && Walk(slot) is not null);

    public PlayerData? getSlotPlayerData(int index) => getPlayerMovementSlotData(index) is { } slot ? Walk(slot) : null;

    public TimeSlot? getEnemyMovementSlotData(int index, long enemyIndex) =>
        allTimeSlots.Find(slot => slot.slotID >= index && getEnemyDataForSlot(enemyIndex, slot) is not null);

    public EnemyData? getEnemyDataForSlot(long enemyId, TimeSlot timeSlot) =>
        timeSlot.slotEnemiesData?.Find(enemy => enemy.enemyIndex == enemyId && enemy.actionType != EnemyData.ActionType.None);

    /// <summary>The enemy's last death: an enemy who was revived can die again.</summary>
    public EnemyData? getEnemyDeathSlot(long enemyId) => allTimeSlots
        .Select(slot => slot.slotEnemiesData?.Find(enemy => enemy.enemyIndex == enemyId && enemy.actionType == EnemyData.ActionType.Death))
        .LastOrDefault(death => death is not null);

    public bool AlmostEquals(float double1, float double2, float precision) => MathF.Abs(double1 - double2) <= precision;

    private static PlayerData? Walk(TimeSlot slot) =>
        slot.slotsPlayerData?.Find(player => player.movementType == PlayerData.MovementType.None);

    private static bool TryFile(object? data, TimeSlot slot)
    {
        switch (data)
        {
            case PlayerData player:
                (slot.slotsPlayerData ??= []).Add(player);
                return true;
            case EnemyData enemy:
                (slot.slotEnemiesData ??= []).Add(enemy);
                return true;
            case CameraData camera:
                slot.slotCameraData ??= camera;
                return true;
            case SentryGunData gun:
                slot.slotSentryGunData ??= gun;
                return true;
            case SpawnEnemyData spawn:
                slot.slotSpawnEnemyData ??= spawn;
                return true;
            default:
                return false;
        }
    }
}
