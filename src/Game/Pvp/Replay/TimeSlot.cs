/*
 * Groups the records that share one time, and converts the group to JSON and back.
 * TimeSlotsDataController fills the slots while recording and hands their contents out in
 * playback. Writing leaves out the kinds that did not occur, and reading turns an empty single
 * record back into null, so a slot keeps its meaning through a save.
 */
namespace Velbrand;

/// <summary>One moment of a replay, with all that happened in it.</summary>
public sealed class TimeSlot
{
    /// <summary>Its place in the replay.</summary>
    public int slotID;
    /// <summary>Seconds since the recording began.</summary>
    public float time;
    /// <summary>
    /// The hero and the guards can have several records in one moment; of each other kind a slot
    /// holds one.
    /// </summary>
    public List<PlayerData>? slotsPlayerData;
    public List<EnemyData>? slotEnemiesData;
    public CameraData? slotCameraData;
    public SentryGunData? slotSentryGunData;
    public SpawnEnemyData? slotSpawnEnemyData;

    public static JsonRecord GetBaseJson(TimeSlot? slot)
    {
        var json = new JsonRecord();
        if (slot is null)
            return json;
        json.Put("id", slot.slotID).Put("t", slot.time);
        // An empty list is left out just like a missing one.
        if (slot.slotsPlayerData is { Count: > 0 } players)
            json.Put("pd", players.Select(PlayerData.GetBaseJson));
        if (slot.slotEnemiesData is { Count: > 0 } enemies)
            json.Put("ed", enemies.Select(EnemyData.GetBaseJson));
        if (slot.slotCameraData is { } camera)
            json.Put("cd", CameraData.GetBaseJson(camera));
        if (slot.slotSentryGunData is { } gun)
            json.Put("sgd", SentryGunData.GetBaseJson(gun));
        if (slot.slotSpawnEnemyData is { } spawn)
            json.Put("sed", SpawnEnemyData.GetBaseJson(spawn));
        return json;
    }

    public static void GetBaseModel(JsonRecord json, TimeSlot result)
    {
        result.slotID = json.Int("id");
        result.time = json.Float("t");
        // After loading, this list is never null, whereas in a freshly recorded slot null means
        // that the hero did nothing.
        result.slotsPlayerData = [.. json.Records("pd").Select(part => Read<PlayerData>(part, PlayerData.GetBaseModal)!)];
        result.slotEnemiesData = [.. json.Records("ed").Select(part => Read<EnemyData>(part, EnemyData.GetBaseModal)!)];
        result.slotCameraData = Single<CameraData>("cd", CameraData.GetBaseModal);
        result.slotSentryGunData = Single<SentryGunData>("sgd", SentryGunData.GetBaseModal);
        result.slotSpawnEnemyData = Single<SpawnEnemyData>("sed", SpawnEnemyData.GetBaseModal);

        // A record without keys counts as absent. Without this test playback would get a camera
        // record full of defaults, and the processor would look for camera 0.
        T? Single<T>(string key, Action<JsonRecord, T> read) where T : class, new() =>
            json.Record(key) is var part && part.Keys.Any() ? Read(part, read) : null;
    }

    private static T Read<T>(JsonRecord json, Action<JsonRecord, T> read) where T : class, new()
    {
        var record = new T();
        read(json, record);
        return record;
    }
}
