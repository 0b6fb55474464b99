/*
 * Stores a replay's time slots, weapons and control direction as one JSON document and reads it
 * back; the slots are returned, while the other values go straight into the replay manager.
 */
namespace Velbrand;

// A whole replay as one file.
public sealed partial class GameSession
{
    private const string ReplayFile = "Replay/ReplayFile.json";

    public static void SaveReplayToFile(List<TimeSlot> slots)
    {
        GameManager manager = GameManager.Instance;
        // Nothing is written while a replay is being played, so playback can't overwrite the file
        // it came from.
        if (manager.replayManager is not { playReplay: false } replay)
            return;
        JsonRecord json = new JsonRecord()
            .Put("aTS", slots.Select(TimeSlot.GetBaseJson))
            .Put("trajectoryReversed", manager.IsTrajectoryControlReversed)
            .Put("weapons", replay.weaponsList);
        GameFiles.Persistent.WriteText(ReplayFile, json.ToString());
    }

    public static List<TimeSlot> LoadFromReplayFile()
    {
        // On this way out the replay manager's values stay as they were.
        if (GameManager.Instance.replayManager is not { } replay || !GameFiles.Persistent.Exists(ReplayFile))
            return [];
        var json = JsonRecord.Parse(GameFiles.Persistent.ReadText(ReplayFile));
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
