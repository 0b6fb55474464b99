namespace Velbrand;

/// <summary>
/// Finds what the author of a level would only notice much later: doors that nothing opens, beams that can shut the hero in, and things that a resumed
/// mission would confuse.
/// </summary>
public static class LevelCheck
{
    /// <param name="layout">A complete layout.</param>
    public static IEnumerable<string> Run(Node layout) =>
        [.. layout.GetAllBelow<ComponentsLoader>(hidden: true).SelectMany(OfWiring), .. OfDoorsAndComputers(layout), .. OfPlaces(layout)];

    /// <summary>Names in its table that nothing has: without a word, the thing would be missing from the mission.</summary>
    /// <param name="level">One whose objects have been written.</param>
    public static IEnumerable<string> Run(LevelTable level)
    {
        LevelThing[] people = [.. level["guards"], .. level["story"]];
        foreach (string list in level.Unread)
            yield return $"there is no kind of row \"{list}\"";
        foreach (LevelThing guard in people.Where(static guard => GuardKinds.TypeOf(guard.Text("template")) == EnemyType.kNone))
            yield return $"guard {guard.Name}: there is no template \"{guard.Text("template")}\"";
        LevelThing[] rows = [.. level.Read];
        foreach (LevelThing row in rows)
        {
            foreach (string other in new[] { row.After, row.Until }.Where(name => name.Length > 0 && !rows.Any(named => named.Name == name)))
                yield return $"{row.Name} waits for \"{other}\", which is not there";
        }
    }

    private static IEnumerable<string> OfWiring(ComponentsLoader wiring) => wiring.TriggerPublisherList
        .Where(static record => record.TriggerPublisher is null)
        .Select(static record => string.Join(" and ", record.TriggerReceivers.Select(static locked => locked.Name)) + " would wait for a computer that is not there");

    private static IEnumerable<string> OfDoorsAndComputers(Node layout)
    {
        foreach (TwoPanelDoor door in layout.GetAllBelow<TwoPanelDoor>(hidden: true))
        {
            if (door.doorPanels.Length == 0 || Array.Exists(door.doorPanels, static panel => panel is null))
                yield return $"the door {door.Node.Path} lacks a panel";
            if (door.Node.Find("EventSourceLeft") is not null && door.doorCollider is null)
                yield return $"the door {door.Node.Path} has no collider";
        }
        foreach (SecurityRoom computer in layout.GetAllBelow<SecurityRoom>(hidden: true))
        {
            if (computer.Node.Find("SecurityRoomEventSource")?.Get<EventSource>() is null)
                yield return $"the computer {computer.Node.Path} has no point to hack it";
        }
        // The hero may walk through while the beams come back.
        foreach (LaserDoor beams in layout.GetAllBelow<LaserDoor>(hidden: true))
        {
            if (beams.hackTriggers.Select(terminal => terminal.Node.Place.X < beams.Node.Place.X).Distinct().Count() < 2)
                yield return $"the beams at {(int)beams.Node.Place.X}, {(int)beams.Node.Place.Y} need a terminal on each side";
        }
    }

    /// <summary>A resumed mission finds things by kind and place, in whole numbers: two of a kind in one cell would count as one.</summary>
    private static IEnumerable<string> OfPlaces(Node layout) => layout.GetAllBelow<IRecorded>(hidden: true)
        .Where(static thing => thing.Kind != InteractableType.None)
        .GroupBy(static thing => (thing.Kind, (int)thing.RecordedAt.Place.X, (int)thing.RecordedAt.Place.Y)).Where(static cell => cell.Count() > 1)
        .Select(static cell => $"{string.Join(" and ", cell.Select(static thing => thing.Node.Name))} share the place {cell.Key.Item2}, {cell.Key.Item3}");
}
