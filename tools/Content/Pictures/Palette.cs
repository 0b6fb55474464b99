using System.Text.Json;

namespace Velbrand.Content;

/// <summary>The colours that pictures may use, and the sets of four wall colours that give a building its own.</summary>
internal sealed class Palette(JsonElement written)
{
    private const string Drawn = "harbour";

    public string[] Colours { get; } = [.. written.Need("colors").EnumerateObject().Select(c => c.Value.Need("hex").GetString()!)];
    public IReadOnlyDictionary<string, string[]> Rooms { get; } =
        written.Need("rooms").EnumerateObject().ToDictionary(r => r.Name, r => r.Value.EnumerateArray().Select(c => c.GetString()!).ToArray());

    public bool HasWallColours(string svg) => Rooms[Drawn].Any(svg.Contains);

    /// <summary>A picture's text in the wall colours of a building; all four change at once, as sets may share a colour.</summary>
    public string Paint(string svg, string room)
    {
        string[] colours = Rooms[room];
        for (int i = 0; i < colours.Length; i++)
            svg = svg.Replace(Rooms[Drawn][i], $"\0{i}");
        for (int i = 0; i < colours.Length; i++)
            svg = svg.Replace($"\0{i}", colours[i]);
        return svg;
    }
}
