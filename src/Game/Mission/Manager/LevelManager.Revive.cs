namespace Velbrand;

// How everything that changed since the last checkpoint is taken back.
public sealed partial class LevelManager
{
    public void ReviveObjectsAfterCheckpoint()
    {
        // The last change first: a computer may lock again what was used after it had opened it. Who goes back may note itself again.
        foreach (Node changed in levelObjectsFromCheckPoint.AsEnumerable().Reverse().ToArray())
        {
            if (changed.Gone)
                continue;
            foreach (IRemembered thing in changed.GetAll<IRemembered>().ToArray())
                thing.Undo();
        }
        // It hunts the hero wherever he lives again, also when it came long ago.
        World.Find("CMP_Chopper_V1")?.Get<Chopper>()?.ResetChopperAtCheckpoint();
    }
}
