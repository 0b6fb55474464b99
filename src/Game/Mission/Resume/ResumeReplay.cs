namespace Velbrand;

/// <summary>Brings a level that was built anew to where a mission had come at its last checkpoint.</summary>
public sealed class ResumeReplay(World world, LevelManager mission, GameSessionHandler player)
{
    private const int RecordsInFrame = 10;
    private const string HelicopterZone = "chopperEntryTrigger";

    private readonly ReloadLevelSession record = player.levelSession;
    private readonly Dictionary<Type, List<Component>> found = [];
    private NarrativeObject? helicopterZone;

    public IEnumerator<Wait> Run()
    {
        // Read back in the opposite order; the next checkpoint writes them like that.
        player.selectedArmories = [.. Enumerable.Reverse(record.playerWeaponInfo)];
        mission.levelArmoriesAtCheckPoint = [.. player.selectedArmories];
        mission.HasActiveCheckPoint = true;
        if (mission.playerController is { } hero)
            (hero.HasJumpBoots, hero.shootLearned) = (record.hasJumpBoots, record.shootLearned);
        DialogueController.instance?.currentDialogueIndex = record.dialogueIndex;
        yield return Wait.Frame;

        // Replaying notes the same end states again, which changes nothing in the record.
        var reached = record.interactables.ToArray();
        for (var i = 0; i < reached.Length; i++)
        {
            if (i % RecordsInFrame == 0)
                yield return Wait.Frame;
            Apply(reached[i]);
        }
        RestoreCounts();
    }

    private void Apply(InteractableObject end)
    {
        switch (end.type)
        {
            case InteractableType.kDoor:
                On<TwoPanelDoor>(end, static door =>
                {
                    if (door.autoCloseDoor)
                        door.EnableLockTrigger();
                    else
                        door.DisableLockTrigger();
                });
                break;
            case InteractableType.kRoom:
                On<DarkRoomBehaviour>(end, static room => room.RevealRoomOnResume());
                break;
            case InteractableType.kSecurityRoom:
                On<SecurityRoom>(end, static computer => computer.HackComputerForRelaunch());
                break;
            case InteractableType.kEnemy:
                if (!mission.enemyController.deadEnemyIndicesForResume.Contains(end.objectIndex))
                    mission.enemyController.deadEnemyIndicesForResume.Add(end.objectIndex);
                break;
            case InteractableType.kCamera:
                OnDevice<CCCameraController>(end, static camera => camera.SetCamStateToHacked(), static camera => camera.SetCamStateToDestroyed());
                break;
            case InteractableType.kSentryGun:
                OnDevice<SentryGun>(end, static gun => gun.SetSentryStateToHacked(), static gun => gun.SetSentryStateToDestroyed());
                break;
            case InteractableType.kWallTurret:
                OnDevice<WallTurret>(end, static turret => turret.SetTurretStateToHacked(), static turret => turret.SetTurretStateToDestroyed());
                break;
            case InteractableType.kBarrel:
                On<ExplosiveBarrel>(end, static barrels => barrels.SetBarrelsExploded());
                break;
            case InteractableType.kMovingBox:
                On<MovingBox>(end, box => box.Node.Place = new Vector2(end.savedPosX, end.savedPosY));
                break;
            case InteractableType.kCollectibleSafe:
                On<CollectibleSafe>(end, static safe => safe.OpenPreviousLaunchChest());
                break;
            case InteractableType.kShootableProp:
                On<ShootableProp>(end, static prop => prop.Node.GetBelow<IShootable>(hidden: true)?.SetInteractedOnResume());
                break;
            case InteractableType.kGlassScatter:
                On<GlassScattering>(end, static glass => glass.ResetGlassAfterResume());
                break;
            case InteractableType.kMedikit:
                On<Medikit>(end, static medikit => medikit.Node.Active = false);
                break;
            case InteractableType.kCheckpoint:
                // Those that a replayed hack has just switched on are among them.
                foreach (var checkpoint in world.FindAll<MissionCheckPoint>())
                    checkpoint.Node.Active = false;
                break;
            case InteractableType.kChopper:
                BringHelicopter();
                break;
            case InteractableType.kNarrativeObject:
                On<NarrativeObject>(end, zone =>
                {
                    if (zone.Node.Name == HelicopterZone)
                        helicopterZone = zone;
                    zone.PerformNarration(true);
                });
                break;
            case InteractableType.kLadderStop:
                On<LadderStop>(end, static stop => stop.enableDoorAnim());
                break;
            default:
                ApplyToZone(end);
                break;
        }
    }

    private void ApplyToZone(InteractableObject end)
    {
        switch (end.type)
        {
            case InteractableType.kDialogueTrigger:
                On<DialogueTrigger>(end, static zone => zone.triggered = true);
                break;
            case InteractableType.kDisableObjectOnTrigger:
                On<DisableObjectOnTrigger>(end, static zone =>
                {
                    zone.SetObjectStatus();
                    zone.triggered = true;
                });
                break;
            case InteractableType.kCutSceneTrigger:
                On<CutsceneTrigger>(end, static zone => zone.triggered = true);
                break;
            case InteractableType.kEnemySpawner:
                On<EnemySpawner>(end, static zone => zone.triggered = true);
                break;
            case InteractableType.kCameraPanTrigger:
                On<CameraPanTrigger>(end, static zone => zone.triggered = true);
                break;
            case InteractableType.kARTutorialTrigger:
                On<ARTutorialTrigger>(end, static zone => zone.triggered = true);
                break;
            case InteractableType.kRoomRevealTrigger:
                On<RoomRevealTrigger>(end, static zone => zone.triggered = true);
                break;
        }
    }

    private void OnDevice<T>(InteractableObject end, Action<T> hack, Action<T> destroy) where T : Component
    {
        if (end.defenseSaveState != DefenseSaveState.none)
            On(end, end.defenseSaveState == DefenseSaveState.Hacked ? hack : destroy);
    }

    /// <summary>The object that stood where the record was made, compared in whole units. Hidden ones count: a replayed hack shows some.</summary>
    private void On<T>(InteractableObject end, Action<T> apply) where T : Component
    {
        if (!found.TryGetValue(typeof(T), out var all))
            found[typeof(T)] = all = [.. world.FindAll<T>(hidden: true)];
        if (all.Find(one => IsAt(RecordedAt(one), end)) is T known)
            apply(known);
    }

    /// <summary>A camera is recorded where it is mounted, a crate by the room in which it stood at first.</summary>
    private static Vector2 RecordedAt(Component component) => (component switch
    {
        CCCameraController => component.Node.GetAbove<CCCameraHolder>()?.Node,
        MovingBox crate => crate.startRoomTransform,
        _ => null,
    } ?? component.Node).Place;

    private static bool IsAt(Vector2 place, InteractableObject end) => (int)place.X == (int)end.posx && (int)place.Y == (int)end.posy;

    private void BringHelicopter()
    {
        helicopterZone ??= world.FindAll<NarrativeObject>(hidden: true).Find(static zone => zone.Node.Name == HelicopterZone);
        if (helicopterZone?.choppenToBeEnabled?.Get<Chopper>()?.chopperInstance is not { } helicopter)
            return;
        helicopter.Active = true;
        helicopter.Get<Chopper>()?.SetChopperAtReload();
    }

    private void RestoreCounts()
    {
        if (mission.playerController is { } hero)
            (hero.keysCount, hero.flashDrivesCount) = (record.playerKeys, record.playerUsb);
        mission.stealthKills = record.stealthKillCount;
        mission.computersHacked = record.computersHackedCount;
        mission.enemiesKilled = record.enemiesKilledCount;
        mission.numOfCCTVDetects = record.cctvDetectionCount;
        mission.playerDeathCount = player.gameSession?.playerDeathCount ?? 0;
        mission.missionBaseLoader?.saveCheckPointInfo();
        mission.mainDriver?.SetARAmmoCount(record.arCount);
        mission.playerController?.SetPlayerLifesAndArmor(GameManager.Instance.owDataHolder.masterValues?.playerHealth ?? 0, record.playerArmor);
        mission.mainDriver?.refreshLockables(false);
    }
}
