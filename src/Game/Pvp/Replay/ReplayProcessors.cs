/*
 * Receives the records of a moment from TimeSlotsDataController.ProcesSlot during playback, with
 * one class for each kind of target. RaidRecorder.Begin fills in the controllers; as long as one
 * is null, its lookups find nothing and the record is passed over. Guards, cameras and guns are
 * searched by the number in the record, and a match goes on to ProcessReplay.
 */
namespace Velbrand;

// Each finds the guard or device that a record belongs to. Playing a replay changes nothing in the mission.

public sealed class IM_PlayerReplay
{
    public PlayerControl? playerController;

    public void ProcessPlayerReplay(PlayerData data)
    {
    }
}

public sealed class IM_EnemyReplay
{
    public EnemyController? enemyController;

    public void ProcessEnemyReplay(EnemyData data)
    {
        // Find returns null for an unknown number, and the pattern then skips the record.
        if (enemyController?.enemiesList.Find(guard => guard.id == data.enemyIndex) is { } enemy)
            ProcessReplay(enemy, data);
    }

    public void ProcessSpawnEnemyReplay(SpawnEnemyData data)
    {
    }

    public void ProcessReplay(EnemyPatrol enemy, EnemyData data)
    {
    }
}

public sealed class IM_CameraReplay
{
    public CameraObjectsController? cameraObjectsController;

    public void ProcessCameraReplay(CameraData data)
    {
        if (cameraObjectsController?.camerasList.Find(known => known.cameraId == data.cameraIndex) is { } camera)
            ProcessReplay(camera, data);
    }

    public void ProcessReplay(CCCameraController camera, CameraData data)
    {
    }
}

public sealed class IM_SentryGunReplay
{
    public SentryGunObjectsController? sentryGunObjectsController;

    public void ProcessSentryGunReplay(SentryGunData data)
    {
        // The action type chooses the list, since both lists are numbered from 0: index 0 with
        // WallTurretHack means the first wall turret, with TurretHack the first sentry gun.
        Node? gun = data.actionType switch
        {
            SentryGunData.ActionType.WallTurretShoot or SentryGunData.ActionType.WallTurretHack =>
                sentryGunObjectsController?.wallTurretsList.Find(turret => turret.turretId == data.sentryGunIndex)?.Node,
            SentryGunData.ActionType.TurretShoot or SentryGunData.ActionType.TurretHack =>
                sentryGunObjectsController?.sentryGunsList.Find(sentry => sentry.sentryId == data.sentryGunIndex)?.Node,
            _ => null,
        };
        if (gun is not null)
            ProcessReplay(gun, data);
    }

    public void ProcessReplay(Node gun, SentryGunData data)
    {
    }
}
