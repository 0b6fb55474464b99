using System.Text.Json;

namespace Velbrand;

/// <summary>
/// Finds what the author of a level would only notice much later: doors that nothing opens, beams that can shut the hero in, and things that a resumed
/// mission would confuse.
/// </summary>
public static class LevelCheck
{
    /// <param name="layout">A complete layout.</param>
    public static IEnumerable<string> Run(Node layout) => [.. OfDoorsAndComputers(layout), .. OfPlaces(layout)];

    /// <summary>Mistakes in its table that would otherwise only show in the mission, where something would be missing without a word.</summary>
    /// <param name="level">One whose objects have been written.</param>
    public static IEnumerable<string> Run(LevelTable level, ThingLooks looks)
    {
        // Until their characters are made, the game has asked for no field of guards, and each would be reported as unknown.
        GameCharacter[] people = LevelCast.Of(level).characters;
        HashSet<string> names = [.. level.Read.Values.SelectMany(static rows => rows).Select(static row => row.Name)];
        int dialogues = DialogueScript.Of($"L{level.Chapter}").Length;
        return
        [
            .. level.Unread.Select(static list => $"there is no kind of row \"{list}\""),
            .. level.Extents.X1 > level.Extents.X0 ? [] : (string[])["extents: it needs x0 and x1"],
            .. level.Rooms.Where(static room => room.X1 <= room.X0).Select(static room => $"rooms, {room.Id}: it needs x0 and x1"),
            .. IsInRoom(level, level.Start ?? new()) ? [] : (string[])["start: it is in no room"],
            .. people.CountBy(static one => one.number).Where(static same => same.Value > 1).Select(static same => $"guards, {same.Key}: {same.Value} people have that number"),
            .. from list in level.Read
               from row in list.Value
               from fault in OfRow(level, list.Key, row, names, looks).Concat(OfDialogue(list.Key, row, dialogues))
               select $"{list.Key}, {row.Name}: {fault}",
        ];
    }

    private static IEnumerable<string> OfRow(LevelTable level, string list, LevelThing row, HashSet<string> names, ThingLooks looks)
    {
        foreach (string field in row.Unread)
            yield return $"there is no field \"{field}\"";
        if (!looks.Knows(list, row.Look))
            yield return $"nobody knows the look \"{row.Look}\"; content/things.json has them all";
        // These have several places.
        if (list is not ("lifts" or "lasers") && !IsInRoom(level, row))
            yield return "it is in no room";
        if (list is "guards" or "story" && GuardKinds.TypeOf(row.Text("template")) == EnemyType.kNone)
            yield return $"there is no template \"{row.Text("template")}\"";
        foreach (string drop in LevelCast.DropsOf(row).Select(static drop => drop.Name).Where(static name => !LevelCast.CanDrop(name)))
            yield return $"nobody drops \"{drop}\", only key, retina, drive and the codes of weapons";
        if (row.Lock is { Kind: LockKind.Trigger, By: "" })
            yield return "its lock needs \"by\", the computer that opens it";
        if (row.Lock is { Kind: not LockKind.Trigger } wanted && KeysIn(level, wanted.Kind) is var there && there < wanted.Count)
            yield return $"its lock takes {wanted.Count}, but guards and safes have only {there}";
        if ((row.After.Length > 0 && !LevelDocument.CanAppear(list)) || (row.Until.Length > 0 && !LevelDocument.CanDisappear(list)))
            yield return "\"after\" and \"until\" have no effect here";
        IEnumerable<string> others = list == "lifts" ? row.Rows("stops").Select(static stop => stop.Text("by")) : [row.After, row.Until, row.Lock?.By ?? ""];
        foreach (string other in others.Where(name => name.Length > 0 && !names.Contains(name)))
            yield return $"it waits for \"{other}\", which is not there";
    }

    /// <summary>How many things for such a lock the hero can find. No guard and no safe has more than one.</summary>
    private static int KeysIn(LevelTable level, LockKind kind)
    {
        (string dropped, string kept) = kind switch
        {
            LockKind.Key => ("key", nameof(CollectibleSafe.GetKeys)),
            LockKind.Drive => ("drive", nameof(CollectibleSafe.GetFlashDrives)),
            _ => ("retina", ""),
        };
        return level["guards"].Count(guard => LevelCast.DropsOf(guard).Any(drop => drop.Name == dropped))
            + level["safes"].Count(safe => safe.Set.ValueKind == JsonValueKind.Object && safe.Set.TryGetProperty(kept, out JsonElement has)
                && has.ValueKind == JsonValueKind.True);
    }

    private static IEnumerable<string> OfDialogue(string list, LevelThing row, int dialogues)
    {
        float number = list is "guards" or "story" ? row.Number("says")
            : row.Set.ValueKind == JsonValueKind.Object && row.Set.TryGetProperty("dialogueIndex", out JsonElement set)
                && set.ValueKind == JsonValueKind.Number ? set.GetSingle() : 0;
        return dialogues > 0 && number >= dialogues ? [$"its chapter has no dialogue {number}; content/data/Dialogues.json has them all, from 0"] : [];
    }

    private static bool IsInRoom(LevelTable level, LevelThing row) => level.Rooms.Any(room => room.Holds(row.Middle, row.Bottom));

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
