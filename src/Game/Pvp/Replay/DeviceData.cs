namespace Velbrand;

/// <summary>What happened to a security camera at one moment of a replay.</summary>
public sealed class CameraData
{
    public enum ActionType
    {
        None,
        Shoot,
        Hack,
        Detection,
        PlayerExit,
    }

    private static readonly SavedForm<CameraData> Form = new SavedForm<CameraData>()
        .Number("at", c => ref c.actionType)
        .Long("id", c => ref c.cameraIndex);

    public ActionType actionType;
    public long cameraIndex;

    public static JsonRecord GetBaseJson(CameraData? record) => record is null ? new JsonRecord() : Form.Write(record);

    public static void GetBaseModal(JsonRecord json, CameraData result) => Form.Read(json, result);
}

/// <summary>What a sentry gun or a wall turret did, or what was done to it.</summary>
public sealed class SentryGunData
{
    public enum ActionType
    {
        None,
        TurretShoot,
        TurretHack,
        WallTurretShoot,
        WallTurretHack,
    }

    private static readonly SavedForm<SentryGunData> Form = new SavedForm<SentryGunData>()
        .Number("at", g => ref g.actionType)
        .Long("id", g => ref g.sentryGunIndex);

    public ActionType actionType;
    public long sentryGunIndex;

    public static JsonRecord GetBaseJson(SentryGunData? record) => record is null ? new JsonRecord() : Form.Write(record);

    public static void GetBaseModal(JsonRecord json, SentryGunData result) => Form.Read(json, result);
}
