/*
 * Merges what all files in "rooms" show into one table from picture and colours to levels. For
 * each file FindUsed collects and checks the uses, and Add enters them. PicturePlan then makes one
 * order of each key and puts it with its level if there is just one, or else with the shared
 * "rooms".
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
        // Must be filled before the loop below, as FindUsed looks in it. Case is ignored, so two
        // files whose names differ only in case would make ToDictionary throw.
        tables = Directory.GetFiles(Path.Combine(content, "levels"), "*.json")
            .ToDictionary(f => Path.GetFileNameWithoutExtension(f)!, JsonText.Read, StringComparer.OrdinalIgnoreCase);
        foreach (string file in Directory.GetFiles(Path.Combine(content, "rooms"), "*.json").Order(StringComparer.Ordinal))
        {
            string level = Path.GetFileNameWithoutExtension(file);
            foreach (var use in JsonText.Use(file, look => FindUsed(level, look, what => fault($"rooms/{level}.json: {what}"))))
                Add(level, use);
        }
    }

    /// <summary>Levels place these like props, though some lie among the dressing.</summary>
    public static bool IsThing(string picture) => picture.StartsWith("Art/props/") || picture.StartsWith("Art/devices/")
        || picture.StartsWith("Art/dressing/hide_") || picture.StartsWith("Art/dressing/floating_");

    private HashSet<(string Picture, string Colours)> FindUsed(string level, JsonElement look, Action<string> fault)
    {
        var used = new RoomUse(look, drawings, fault).Pictures;
        if (FindTable(level) is { } table)
        {
            // Checked in this direction only: a room of the level that the look leaves out is no
            // fault, as ColoursOf gives it "harbour".
            foreach (JsonProperty room in look.Need("rooms").EnumerateObject())
                if (!table.Need("rooms").EnumerateArray().Any(own => own.Text("id", "") == room.Name))
                    fault($"the level has no room \"{room.Name}\"");
            used.UnionWith(ThingUse.Find(table, room => ColoursOf(look, room), [.. drawings.Repainted.Where(IsThing)]));
        }
        // Each unknown set is reported once, however many pictures use it. ToList finishes reading
        // the set before the loop removes from it.
        foreach (string colours in used.Select(u => u.Colours).Distinct().Where(c => c != "" && !drawings.Palette.Rooms.ContainsKey(c)).ToList())
        {
            fault($"there are no colours \"{colours}\"");
            used.RemoveWhere(u => u.Colours == colours);
        }
        return used;
    }

    private void Add(string level, (string Picture, string Colours) use)
    {
        // Pictures that are not repainted drop their colours here, so that uses in two sets become
        // one key and are drawn once.
        var key = drawings.Repainted.Contains(use.Picture) ? use : (use.Picture, "");
        if (!TryGetValue(key, out SortedSet<string>? levels))
            this[key] = levels = new(StringComparer.Ordinal);
        levels.Add(level);
    }

    /// <summary>"level10_after" shows the rooms of "level10" later on.</summary>
    private JsonElement? FindTable(string level) =>
        tables.TryGetValue(level, out JsonElement table) || tables.TryGetValue(level.Split('_')[0], out table) ? table : null;

    /// <summary>
    /// Things in the level's table get their wall colours through this, since those are written in
    /// the look.
    /// </summary>
    private static string ColoursOf(JsonElement look, string room) =>
        look.Need("rooms").TryGetProperty(room, out JsonElement own) ? own.Text("colours", "harbour") : "harbour";
}
