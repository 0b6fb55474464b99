namespace Velbrand;

// How everything that changed since the last checkpoint is taken back.
public sealed partial class LevelManager
{
    private const int HelicopterChapter = 8;

    /// <summary>The first kind that an object is of decides.</summary>
    private static readonly Func<Node, bool>[] resets =
    [
        Reset<DarkRoomBehaviour>(static room => room.EnableDarkRoom()),
        Reset<CCCameraController>(static camera => camera.RelaodCameraFromCheckPoint()),
        Reset<TwoPanelDoor>(static door => door.ResetDoors()),
        Reset<SecurityRoom>(static computer => computer.ResetComputer()),
        Reset<WallTurret>(static turret => turret.ResetWallTurretAfterGameReviveFromCheckPoint()),
        Reset<SentryGun>(static gun => gun.ResetSentryGunAfterGameReviveFromCheckPoint()),
        ResetExplosives,
        Reset<MovingBox>(static box => box.ResetBox()),
        Reset<CollectibleSafe>(static safe => safe.ResetBox()),
        Reset<ShootableProp>(static prop => prop.ResetProp()),
        Reset<GlassScattering>(static glass => glass.ResetGlassWall()),
        Reset<Medikit>(static medikit => medikit.ResetMedikit()),
        Reset<DisableObjectOnTrigger>(static zone => zone.Reset()),
        // One object may be both.
        static changed => Reset<DialogueTrigger>(static zone => zone.ResetTrigger())(changed)
            | Reset<CameraPanTrigger>(static zone => zone.ResetTrigger())(changed),
        Reset<CutsceneTrigger>(static zone => zone.ResetTrigger()),
        Reset<ARTutorialTrigger>(static zone => zone.ResetTrigger()),
        Reset<EnemySpawner>(static zone => zone.ResetTrigger()),
        Reset<CufflinkMine>(static mine => mine.ResetOnCheckpoint()),
        Reset<HammerBase>(static hammer => hammer.ResetAfterCheckPoint()),
        static changed => changed.Get<EnemyPatrol>() is { skipRevive: false } && Reset<EnemyPatrol>(static guard => guard.CreateEnemyAfterCheckPoint())(changed),
        Reset<MissionAchieved>(static exit => exit.ResetAfterCheckPoint()),
        Reset<TutorialTrigger>(static zone => zone.ResetAfterCheckPoint()),
        Reset<RoomRevealTrigger>(static zone => zone.ResetTrigger()),
        Reset<LadderStop>(static stop => stop.enableDoorAnim()),
    ];

    public void ReviveObjectsAfterCheckpoint()
    {
        // A reset may note its object again.
        foreach (var changed in levelObjectsFromCheckPoint.ToArray())
        {
            if (!changed.Gone)
                Array.Exists(resets, reset => reset(changed));
        }
        if (GameManager.Instance.currentChapterIndex == HelicopterChapter)
            World.Find("CMP_Chopper_V1")?.Get<Chopper>()?.ResetChopperAtCheckpoint();
    }

    private static Func<Node, bool> Reset<T>(Action<T> reset) where T : Component => changed =>
    {
        if (changed.Get<T>() is not { } known)
            return false;
        reset(known);
        return true;
    };

    private static bool ResetExplosives(Node changed)
    {
        if (changed.Layer != Layers.Explosives)
            return false;
        if (changed.GetBelow<ExplosiveBarrel>(hidden: true) is { } fuel)
        {
            fuel.ResetBarrelAfterGameReviveFromCheckPoint();
            return true;
        }
        if (changed.GetBelow<ChemicalBarrel>(hidden: true) is not { } chemicals)
            return false;
        chemicals.Reset();
        changed.Get<ShootableProp>()?.ResetProp();
        return true;
    }
}
