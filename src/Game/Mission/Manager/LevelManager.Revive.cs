namespace Velbrand;

// How everything that changed since the last checkpoint is undone.
public sealed partial class LevelManager
{
    public void ReviveObjectsAfterCheckpoint()
    {
        // The last change first: a computer may lock again what was used after it had opened it. An object that is undone may record itself again.
        // Guards follow when doors are shut and crates are back: they look how far they can walk and see.
        Node[] changes = [.. levelObjectsFromCheckPoint.AsEnumerable().Reverse().OrderBy(static one => one.Get<EnemyPatrol>() is not null)];
        foreach (Node changed in changes)
        {
            if (changed.Gone)
                continue;
            foreach (IRemembered thing in changed.GetAll<IRemembered>().ToArray())
                thing.Undo();
        }
        // The helicopter hunts the hero wherever he is revived, even if it came long ago.
        World.Find("CMP_Chopper_V1")?.Get<Chopper>()?.ResetChopperAtCheckpoint();
    }
}
