/*
 * Changes the hero's counts of things for locks: a positive count adds, a negative one takes, and
 * taking also refreshes the locks.
 */
namespace Velbrand;

// What the hero carries for locks.
public sealed partial class PlayerControl
{
    public void AddKeys(int count)
    {
        Carry(ref keysCount, count);
        if (count > 0)
            QuestManager.Count(QuesTypes.kCollectDoorKey, count);
    }

    public void AddRetinaKeys(int count) => Carry(ref retinakeysCount, count);

    public void AddFlashDrives(int count) => Carry(ref flashDrivesCount, count);

    public void AddDocumentKeys(int count) => Carry(ref docKeysCount, count);

    public void refreshLocks() => Mission?.mainDriver?.deductLockables();

    private void Carry(ref int carried, int count)
    {
        // Taking 3 from 2 leaves 0; the ref writes straight into the hero's stock.
        carried = Math.Max(0, carried + count);
        if (count < 0)
            refreshLocks();
    }
}
