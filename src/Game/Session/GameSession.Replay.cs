/*
 * Stores a replay's time slots with the trajectory setting and the weapons, and reads them back.
 * Loading returns only the slots and puts the other values into the replay manager, so a caller
 * needs both.
 */
namespace Velbrand;

// A whole replay as one file.
public sealed partial class GameSession
{
    public static void SaveReplayToFile(List<TimeSlot> slots)
    {
        GameManager manager = GameManager.Instance;
        // While a replay is played, nothing is written, and the stored one stays as it was.
        if (manager.replayManager is not { playReplay: false } replay)
            return;
        JsonRecord json = new JsonRecord()
            .Put("aTS", slots.Select(TimeSlot.GetBaseJson))
            .Put("trajectoryReversed", manager.IsTrajectoryControlReversed)
            .Put("weapons", replay.weaponsList);
        GameFiles.Persistent.WriteText(SavedFiles.Replay, json.ToString());
    }

    public static List<TimeSlot> LoadFromReplayFile()
    {
        // Without a stored replay, the manager's values stay untouched.
        if (GameManager.Instance.replayManager is not { } replay || !GameFiles.Persistent.Exists(SavedFiles.Replay))
            return [];
        var json = JsonRecord.Parse(GameFiles.Persistent.ReadText(SavedFiles.Replay));
        replay.userIntel = json.Int("userIntel");
        replay.isTrajectroyReversed = json.Flag("trajectoryReversed");
        replay.weaponsList = json.Texts("weapons");
        return [.. json.Records("aTS").Select(part =>
        {
            var slot = new TimeSlot();
            TimeSlot.GetBaseModel(part, slot);
            return slot;
        })];
    }
}
