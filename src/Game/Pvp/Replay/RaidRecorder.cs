/*
 * Watches a raid by polling and passes what changed to ReplayManager.saveSlots, which adds the
 * time. FirstFrame prepares the manager; a second later Begin numbers the devices, connects them
 * to the playback side and starts LookAgain, which re-arms itself for as long as recordReplay is
 * set. Each look compares the hero with the weapon, place and hiding state remembered from the
 * look before, and uses the set of noted components to report a guard or device once. Finish takes
 * a last look, adds the result, saves the slots and ends the recording.
 */
namespace Velbrand;

/// <summary>
/// Records a raid for its replay. Four times a second it notes the hero's place and weapon, and the guards and devices that he has
/// put out of action since the last time.
/// </summary>
public sealed class RaidRecorder : Component
{
    private const float Look = 0.25f;

    /// <summary>Guards and devices that were noted already.</summary>
    private readonly HashSet<Component> done = [];

    private ReplayManager? replay;
    private LevelManager mission = null!;
    /// <summary>
    /// What the last look saw. The fields start at their defaults, so the first direction is
    /// measured from zero: a hero first seen at (12, -3) gets (1, -1).
    /// </summary>
    private Vector3 place;
    private WeaponType weapon;
    private bool isHidden;

    private static GameManager Manager => GameManager.Instance;

    public override void FirstFrame()
    {
        mission = LevelManager.Instance!;
        replay = Manager.replayManager;
        replay?.Init();
        // Must follow Init, which empties this list when a recording starts.
        replay?.weaponsList = [.. Manager.gameSessionHandler.selectedArmories.Select(static weapon => weapon.objectCode)];
        Later(1, Begin);
    }

    /// <summary>Notes the raid's result and writes the file.</summary>
    public void Finish(bool isWon)
    {
        if (replay is not { recordReplay: true })
            return;
        // Catches what happened since the timer last fired. It also moves place to the hero's
        // position, so the result record below gets the direction (0, 0).
        LookAround();
        NoteHero(PlayerData.MovementType.None, isWon ? PlayerData.ActionType.Level_Complete : PlayerData.ActionType.Level_Fail);
        GameSession.SaveReplayToFile(replay.timeSlotDataController.allTimeSlots);
        // LookAgain stops at its next call, and a second Finish does nothing.
        replay.recordReplay = false;
    }

    /// <summary>Gives the guards, now that all are in place, their numbers for the replay.</summary>
    private void Begin()
    {
        CameraObjectsController cameras = mission.cameraObjectsController = mission.Node.GetOrAdd<CameraObjectsController>();
        SentryGunObjectsController guns = mission.sentryGunObjectsController = mission.Node.GetOrAdd<SentryGunObjectsController>();
        (cameras.camerasList, guns.sentryGunsList, guns.wallTurretsList) =
            ([.. World.FindAll<CCCameraController>()], [.. World.FindAll<SentryGun>()], [.. World.FindAll<WallTurret>()]);
        // A record holds just this number, so playback finds the same camera only if the numbering
        // comes out the same then.
        for (int i = 0; i < cameras.camerasList.Count; i++)
            cameras.camerasList[i].cameraId = i;
        for (int i = 0; i < guns.sentryGunsList.Count; i++)
            guns.sentryGunsList[i].sentryId = i;
        // Turrets count from 0 separately from the sentry guns, so number 0 can exist twice; the
        // action type of a record tells them apart.
        for (int i = 0; i < guns.wallTurretsList.Count; i++)
            guns.wallTurretsList[i].turretId = i;
        if (replay?.timeSlotDataController is { } store)
        {
            (store.playerController.playerController, store.enemyController.enemyController) = (mission.playerController, mission.enemyController);
            (store.cameraController.cameraObjectsController, store.sentryGunController.sentryGunObjectsController) = (cameras, guns);
        }
        LookAgain();
    }

    private void LookAgain()
    {
        // Returning before Later is what ends the loop. During playback recordReplay is false, so
        // that happens at the first call.
        if (replay is not { recordReplay: true })
            return;
        LookAround();
        Later(Look, LookAgain);
    }

    private void LookAround()
    {
        // Once the hero is gone, guards and devices are not looked at either.
        if (mission.playerController is not { Gone: false } hero)
            return;
        if (hero.weaponType != weapon)
        {
            weapon = hero.weaponType;
            NoteHero(PlayerData.MovementType.WeaponSelection);
        }
        // Hiding goes before walking: its record carries the new position too, so a look never
        // notes both.
        if (hero.IsPlayerHidden != isHidden)
        {
            isHidden = !isHidden;
            NoteHero(isHidden ? PlayerData.MovementType.HideIn : PlayerData.MovementType.HideOut);
        }
        else if (hero.Node.Position != place)
            NoteHero(PlayerData.MovementType.None);
        // Set after the notes above, because NoteHero measures the direction from the old place.
        place = hero.Node.Position;
        LookAtGuards();
        LookAtDevices();
    }

    private void NoteHero(PlayerData.MovementType what, PlayerData.ActionType kind = PlayerData.ActionType.Movement)
    {
        if (mission.playerController is not { Gone: false } hero)
            return;
        // Only the signs are kept: going from (4, 2) to (3.5, 2) gives the direction (-1, 0).
        Vector3 way = hero.Node.Position - place;
        replay?.saveSlots(new PlayerData
        {
            actionType = kind,
            movementType = what,
            playerPosition = hero.Node.Position,
            movementDirection = new(MathF.Sign(way.X), MathF.Sign(way.Y)),
            weaponObjectCode = Manager.gameSessionHandler.selectedArmories.Find(own => Weapons.InHand(own.objectCode).Type == hero.weaponType)?.objectCode ?? "",
            lifes = hero.lifes,
        });
    }

    private void LookAtGuards()
    {
        // The order of the two tests matters: done.Add marks the guard as well as testing him, so
        // calling it first would mark the living, and their deaths would not be noted.
        foreach (EnemyPatrol guard in mission.enemyController.enemiesList)
            if (guard.isEnemyDied && done.Add(guard))
                replay?.saveSlots(new EnemyData
                {
                    actionType = EnemyData.ActionType.Death,
                    enemyIndex = guard.id,
                    enemyPosition = guard.Node.Position,
                    type = guard.propertiesComponent.currentEnemyType,
                    facing = guard.IsFacingRight,
                });
    }

    private void LookAtDevices()
    {
        // The first event settles the matter: a camera that was hacked and is shot later keeps its
        // Hack record alone. If both happened between two looks, Shoot wins.
        foreach (CCCameraController camera in mission.cameraObjectsController!.camerasList)
            if ((camera.isCameraDead || camera.arHacked) && done.Add(camera))
                replay?.saveSlots(new CameraData
                {
                    cameraIndex = camera.cameraId,
                    actionType = camera.isCameraDead ? CameraData.ActionType.Shoot : CameraData.ActionType.Hack,
                });
        foreach (SentryGun gun in mission.sentryGunObjectsController!.sentryGunsList)
            if ((gun.isSentryGunDied || gun.IsHacked()) && done.Add(gun))
                replay?.saveSlots(new SentryGunData
                {
                    sentryGunIndex = gun.sentryId,
                    actionType = gun.isSentryGunDied ? SentryGunData.ActionType.TurretShoot : SentryGunData.ActionType.TurretHack,
                });
        foreach (WallTurret turret in mission.sentryGunObjectsController.wallTurretsList)
            if ((turret.isTurretDead || turret.IsHacked()) && done.Add(turret))
                replay?.saveSlots(new SentryGunData
                {
                    sentryGunIndex = turret.turretId,
                    actionType = turret.isTurretDead ? SentryGunData.ActionType.WallTurretShoot : SentryGunData.ActionType.WallTurretHack,
                });
    }
}
