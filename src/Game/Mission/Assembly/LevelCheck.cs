namespace Velbrand;

/// <summary>Finds what the author of a level would only notice much later: locks without a door, and things that a resumed mission mixes up.</summary>
public static class LevelCheck
{
    /// <summary>Objects whose end states are recorded by kind and place.</summary>
    private static readonly Type[] recorded =
    [
        typeof(TwoPanelDoor), typeof(DarkRoomBehaviour), typeof(SecurityRoom), typeof(CCCameraHolder), typeof(SentryGun), typeof(WallTurret),
        typeof(ExplosiveBarrel), typeof(CollectibleSafe), typeof(ShootableProp), typeof(GlassScattering), typeof(DialogueTrigger), typeof(Medikit),
        typeof(DisableObjectOnTrigger), typeof(CutsceneTrigger), typeof(EnemySpawner), typeof(CameraPanTrigger), typeof(ARTutorialTrigger),
        typeof(RoomRevealTrigger), typeof(NarrativeObject), typeof(LadderStop), typeof(MissionCheckPoint),
    ];

    /// <param name="layout">A layout that stands.</param>
    public static IEnumerable<string> Run(Node layout) =>
        [.. layout.GetAllBelow<ComponentsLoader>(hidden: true).SelectMany(OfWiring), .. OfDoorsAndComputers(layout), .. OfPlaces(layout)];

    private static IEnumerable<string> OfWiring(ComponentsLoader wiring)
    {
        foreach (var (i, record) in wiring.TriggerPublisherList.Index())
        {
            if (record.TriggerPublisher is null)
                yield return $"TriggerPublisherList[{i}] has no publisher";
            if (record.TriggerReceivers.Concat(record.TriggerLockers).Any(static locked => locked is null))
                yield return $"TriggerPublisherList[{i}] locks something that is not there";
        }
        foreach (var (list, objects) in new (string, IEnumerable<Component?>)[]
        {
            ("itemsLockedWithKeys", wiring.itemsLockedWithKeys.Select(static record => record.doorObject)),
            ("itemsLockedWithRetinaKeys", wiring.itemsLockedWithRetinaKeys.Select(static record => record.doorObject)),
            ("itemsLockedWithDocs", wiring.itemsLockedWithDocs.Select(static record => record.doorObject)),
            ("itemsLockedWithFlashDrives", wiring.itemsLockedWithFlashDrives.Select(static record => record.roomObject)),
        })
        {
            foreach (var (i, locked) in objects.Index())
            {
                if (locked is null)
                    yield return $"{list}[{i}] has no door or computer";
            }
        }
    }

    private static IEnumerable<string> OfDoorsAndComputers(Node layout)
    {
        foreach (var door in layout.GetAllBelow<TwoPanelDoor>(hidden: true))
        {
            if (door.doorPanels.Length == 0 || Array.Exists(door.doorPanels, static panel => panel is null))
                yield return $"the door {door.Node.Path} lacks a panel";
            if (door.Node.Find("EventSourceLeft") is not null && door.doorCollider is null)
                yield return $"the door {door.Node.Path} has no collider";
        }
        foreach (var computer in layout.GetAllBelow<SecurityRoom>(hidden: true))
        {
            if (computer.Node.Find("SecurityRoomEventSource")?.Get<EventSource>() is null)
                yield return $"the computer {computer.Node.Path} has no point to hack it";
        }
    }

    /// <summary>Places are compared in whole numbers, so two of a kind in one cell count as one. A crate counts by its room.</summary>
    private static IEnumerable<string> OfPlaces(Node layout)
    {
        foreach (var cell in layout.GetAllBelow<Component>(hidden: true).Where(static one => recorded.Contains(one.GetType()))
            .GroupBy(static one => (one.GetType(), (int)one.Node.Place.X, (int)one.Node.Place.Y)).Where(static cell => cell.Count() > 1))
            yield return $"{string.Join(" and ", cell.Select(static one => one.Node.Name))} share the place {cell.Key.Item2}, {cell.Key.Item3}";

        var rooms = layout.GetAllBelow<BoxCollider>(hidden: true).FindAll(static box => box.Node.Layer == Layers.Room);
        foreach (var room in layout.GetAllBelow<MovingBox>(hidden: true)
            .GroupBy(crate => rooms.Find(room => Holds(room.Bounds, crate.Node.Place))).Where(static room => room.Count() > 1))
            yield return $"{string.Join(" and ", room.Select(static crate => crate.Node.Name))} start in one room";
    }

    private static bool Holds(in Box room, Vector2 place) =>
        Vector2.Clamp(place, room.Min, room.Max) == place;
}
