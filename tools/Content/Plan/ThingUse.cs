using System.Text.Json;

namespace Velbrand.Content;

/// <summary>Doors, hiding places and other things of a level take on the wall colours of the room in which they stand.</summary>
internal static class ThingUse
{
    /// <summary>By list of a level: how the pictures of its things begin.</summary>
    private static readonly Dictionary<string, string[]> pictures = new()
    {
        ["doors"] = ["door_"],
        ["hides"] = ["hide_"],
        ["ladders"] = ["ladder_"],
        ["lifts"] = ["lift_", "stairs"],
        ["ledges"] = ["ledge_"],
        ["platforms"] = ["platform", "lift_table"],
        ["floats"] = ["floating_"],
        ["loads"] = ["drop_"],
    };

    /// <param name="colours">Of each room by its id.</param>
    /// <param name="drawn">Pictures of things that have wall colours.</param>
    public static IEnumerable<(string Picture, string Colours)> Find(JsonElement level, Func<string, string> colours, IReadOnlyCollection<string> drawn)
    {
        if (level.TryGetProperty("segments", out JsonElement segments))
            return FindAnywhere(level, segments, colours, drawn);
        var rooms = level.Need("rooms").EnumerateArray().Select(r => (
            Colours: colours(r.Text("id", "")), X0: Number(r, "x0"), X1: Number(r, "x1"), Y0: Number(r, "floor"), Y1: Number(r, "floor") + Number(r, "height"))).ToList();
        return from kind in pictures
               where level.TryGetProperty(kind.Key, out _)
               from thing in level.Need(kind.Key).EnumerateArray()
               from point in Points(thing)
               from room in rooms
               where point.X >= room.X0 - 1 && point.X <= room.X1 + 1 && point.Y >= room.Y0 - 1 && point.Y <= room.Y1 + 1
               from picture in drawn
               where kind.Value.Any(Path.GetFileName(picture)!.StartsWith)
               select (picture, room.Colours);
    }

    /// <summary>Segments are put together while the game runs: each of their things may stand in every room.</summary>
    private static IEnumerable<(string Picture, string Colours)> FindAnywhere(JsonElement level, JsonElement segments, Func<string, string> colours,
        IReadOnlyCollection<string> drawn)
    {
        var kinds = segments.EnumerateArray().Append(level).SelectMany(static part => part.EnumerateObject()).Select(static list => list.Name).ToHashSet();
        return from kind in pictures
               where kinds.Contains(kind.Key)
               from picture in drawn
               where kind.Value.Any(Path.GetFileName(picture)!.StartsWith)
               from colour in level.Need("rooms").EnumerateArray().Select(room => colours(room.Text("id", ""))).Distinct()
               where colour != ""
               select (picture, colour);
    }

    /// <summary>Where a thing is: at X, Y, from X0 to X1, at the heights where a ladder stops, or at the places where a lift does.</summary>
    private static IEnumerable<(float X, float Y)> Points(JsonElement thing)
    {
        if (thing.TryGetProperty("stops", out JsonElement stops))
            foreach (JsonElement stop in stops.EnumerateArray())
                yield return stop.ValueKind == JsonValueKind.Number ? (Number(thing, "x"), stop.GetSingle()) : (Number(stop, "x"), Number(stop, "y"));
        else if (thing.TryGetProperty("x", out _))
            yield return (Number(thing, "x"), Number(thing, "y"));
        else
            foreach (string x in (string[])["x0", "x1"])
                yield return (Number(thing, x), Number(thing, thing.TryGetProperty("low", out _) ? "low" : "y"));
    }

    private static float Number(JsonElement thing, string name) => thing.TryGetProperty(name, out JsonElement number) ? number.GetSingle() : 0;
}
