/*
 * Merges what all files in "rooms" show into one table from picture and colours to levels. The
 * constructor reads the level tables first, because Add looks up the matching one for each rooms
 * file and joins its things to the pictures RoomUse finds.
 */
using System.Text.Json;

namespace Velbrand.Content;

/// <summary>Every picture that rooms show, the wall colours it has there, and the levels that show it so.</summary>
internal sealed class RoomPlan : Dictionary<(string Picture, string Colours), SortedSet<string>>
{
    private readonly Drawings drawings;
    private readonly Dictionary<string, JsonElement> tables;

    public RoomPlan(string content, Drawings drawings, Action<string> fault)
    {
        this.drawings = drawings;
        tables = Directory.GetFiles(Path.Combine(content, "levels"), "*.json")
            .ToDictionary(f => Path.GetFileNameWithoutExtension(f)!, JsonText.Read, StringComparer.OrdinalIgnoreCase);
        // Directory.GetFiles promises no order, so sorting keeps the faults in the same order on
        // every machine.
        foreach (var file in Directory.GetFiles(Path.Combine(content, "rooms"), "*.json").Order(StringComparer.Ordinal))
            Add(Path.GetFileNameWithoutExtension(file), JsonText.Read(file), what => fault($"rooms/{Path.GetFileName(file)}: {what}"));
    }

    /// <summary>Levels place these like props, though some lie among the dressing.</summary>
    public static bool IsThing(string picture) => picture.StartsWith("Art/props/") || picture.StartsWith("Art/devices/")
        || picture.StartsWith("Art/dressing/hide_") || picture.StartsWith("Art/dressing/floating_");

    private void Add(string level, JsonElement look, Action<string> fault)
    {
        var used = new RoomUse(look, drawings, fault).Pictures;
        // Without a level table, only the pictures named in the rooms file count.
        if (FindTable(level) is { } table)
            used.UnionWith(ThingUse.Find(table, room => ColoursOf(look, room), [.. drawings.Repainted.Where(IsThing)]));
        foreach (var (picture, colours) in used)
        {
            // An empty set name means no wall colours and needs no entry in the palette; an
            // unknown one is reported and its picture left out.
            if (colours != "" && !drawings.Palette.Rooms.ContainsKey(colours))
            {
                fault($"there are no colours \"{colours}\"");
                continue;
            }
            // A picture that is not repainted looks the same everywhere, so its uses in "harbour"
            // and in another set share the key with "".
            var key = (picture, drawings.Repainted.Contains(picture) ? colours : "");
            if (!TryGetValue(key, out var levels))
                this[key] = levels = new(StringComparer.Ordinal);
            levels.Add(level);
        }
    }

    /// <summary>"level10_after" shows the rooms of "level10" later on.</summary>
    private JsonElement? FindTable(string level) =>
        tables.TryGetValue(level, out var table) || tables.TryGetValue(level.Split('_')[0], out table) ? table : null;

    /// <summary>
    /// A room that the look leaves out, or gives no colours, is "harbour".
    /// </summary>
    private static string ColoursOf(JsonElement look, string room) =>
        look.GetProperty("rooms").TryGetProperty(room, out var own) ? own.Text("colours", "harbour") : "harbour";
}
