/*
 * Reads the look of a level and collects the pictures it names, each with a colour set. All work
 * happens in the constructor, so Pictures is complete once it returns. Every name goes through
 * AddIfDrawn; Add reports those that are not drawn, while optional ones are passed over.
 */
using System.Text.Json;

namespace Velbrand.Content;

/// <summary>Which pictures the rooms of a level show, and in which wall colours.</summary>
internal sealed class RoomUse
{
    private readonly Drawings drawings;
    private readonly Action<string> fault;

    public RoomUse(JsonElement look, Drawings drawings, Action<string> fault)
    {
        (this.drawings, this.fault) = (drawings, fault);
        string sky = look.Text("sky", "harbour");
        Add(sky, "wall_sky", "wall_sky_up", "floor_earth");
        Add("", "soil", "solid", "slab", "cut_wall", "cut_window", "cut_cap", "barrier");
        // The fifth word is the colour set of this stretch, so "a b c d lab" uses "lab" and "a b c
        // d" falls back to the sky's.
        foreach (string air in look.Texts("open"))
            Add(air.Split(' ').ElementAtOrDefault(4) ?? sky, "wall_sky", "wall_sky_up");
        AddThings(sky, look.Texts("around"));
        foreach (JsonProperty room in look.Need("rooms").EnumerateObject())
            AddRoom(room.Value);
    }

    public HashSet<(string Picture, string Colours)> Pictures { get; } = [];

    private void AddRoom(JsonElement room)
    {
        string colours = room.Text("colours", "harbour");
        string Style(string part, string usual) => room.Text(part, usual);
        // Parts the room does not name take the usual style, so an empty room still asks for
        // "wall_plaster" and "floor_boards".
        Add(colours, "room_end", "wall_" + Style("wall", "plaster"), "floor_" + Style("floor", "boards"), "edge_" + Style("edge", "cut"),
            "gallery_" + Style("gallery", "iron"), "gallery_edge_" + Style("gallery", "iron"));
        AddIfDrawn(colours, $"wall_{Style("wall", "plaster")}_up");
        // A missing ceiling means "plain"; only the word "none" leaves it out.
        if (Style("ceiling", "plain") is var ceiling && ceiling != "none")
            Add(colours, "ceiling_" + ceiling);
        foreach (string list in (string[])["far", "things", "lights", "near", "front"])
            AddThings(colours, room.Texts(list));
    }

    /// <summary>"bunk 8 #lab": the name comes first, a colour set of its own behind a "#".</summary>
    private void AddThings(string colours, IEnumerable<string> lines)
    {
        foreach (string[] words in lines.Select(l => l.Split(' ')))
        {
            string own = words.FirstOrDefault(w => w.StartsWith('#'))?[1..] ?? colours;
            Add(own, words[0]);
            // A lamp brings its light along if there is one: "lamp_desk" looks for "light_desk",
            // without a fault if that is not drawn.
            if (words[0].StartsWith("lamp_"))
                AddIfDrawn(own, "light_" + words[0][5..]);
        }
    }

    private void Add(string colours, params string[] names)
    {
        foreach (string name in names)
            if (!AddIfDrawn(colours, name))
                fault($"there is no picture \"{name}\"");
    }

    private bool AddIfDrawn(string colours, string name)
    {
        // The "_b" picture is looked for only once the first is found, so it cannot stand alone.
        if (drawings.FindForRoom(name) is not { } picture)
            return false;
        Pictures.Add((picture, colours));
        // every second tile of a row
        if (drawings.FindForRoom(name + "_b") is { } second)
            Pictures.Add((second, colours));
        return true;
    }
}
