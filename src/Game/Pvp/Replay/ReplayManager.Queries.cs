namespace Velbrand;

// Looks up the moment played last and those that follow.
public sealed partial class ReplayManager
{
    public TimeSlot GetCurrentSlot() => Slots[nextIndex - 1];

    public PlayerData? GetCurrentSlotPlayerData() => timeSlotDataController.getSlotPlayerData(nextIndex - 1);

    public TimeSlot? GetNextPlayerMovementSlotData() => timeSlotDataController.getPlayerMovementSlotData(nextIndex);

    public TimeSlot? GetNextEnemyMovementSlotData(long enemyIndex, int slotCounter) =>
        timeSlotDataController.getEnemyMovementSlotData(nextIndex + slotCounter, enemyIndex);

    public float getNextSlotTimeDiff() => GetSpecificSlotTimeDiff(nextIndex);

    /// <returns>Seconds from the moment played last; -1 after the end.</returns>
    public float GetSpecificSlotTimeDiff(int index) => index >= Slots.Count ? Never : Slots[index].time - (currentTimeSlot?.time ?? 0);
}
