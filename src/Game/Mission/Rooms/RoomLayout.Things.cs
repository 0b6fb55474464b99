namespace Velbrand;

// Single things and rows of tiles.
public sealed partial class RoomLayout
{
    private const float Unit = 40;

    private static readonly string[] folders = ["Art", "Art/rooms", "Art/dressing", "Art/props", "Art/devices"];

    /// <summary>The path of a picture in the content, in the colours of the room at a place; null: it does not exist.</summary>
    public string? PathOf(string name, float x, float y) => Picture(name, x, y)?.Name;

    /// <summary>The names of the parts that a picture is drawn in.</summary>
    public IEnumerable<string> PartsOf(string name, float x, float y) => Picture(name, x, y)?.Parts.Select(static part => part.Name) ?? [];

    /// <summary>How long one tile of a row is.</summary>
    public float? LengthOf(string tile, float x, float y) => (Picture(tile, x, y)?.Size.X - 2) / Unit;

    private Sprite? Picture(string name, float x, float y)
    {
        string[] words = name.Split(" #");
        return Find(words[0], words.Length > 1 ? words[1] : ColoursAt(x, y));
    }

    /// <summary>The wall colours at a place; null outside all rooms.</summary>
    public string? ColoursAt(float x, float y) => level.Rooms.FirstOrDefault(r => r.Holds(x, y)) is { } room ? LookOf(room).Colours : null;

    /// <summary>How a gallery at a place is built; null on the floor of a room.</summary>
    public string? GalleryAt(float x, float y) =>
        level.Rooms.FirstOrDefault(r => r.Holds(x, y)) is { } room && room.Floor != y ? LookOf(room).Gallery : null;

    private void LayThings(LevelRoom room, string[] lines, bool dim) => LayThings(room.X0, room.Floor, LookOf(room).Colours, lines, dim);

    /// <summary>
    /// One thing on each line: NAME X [Y] [flip] [bright] [dim] [kSIZE] [aOPACITY] [toHEIGHT, where a light ends] [#COLOURS], or NAME FROM..TO
    /// [Y] for things laid in a row.
    /// </summary>
    private void LayThings(float left, float floor, string colours, string[] lines, bool dim)
    {
        foreach (string line in lines)
        {
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            string name = words[0];
            float y = floor + (words.Length > 2 && Invariant.TryFloat(words[2], out float up) ? up : 0);
            bool flip = words.Contains("flip");
            string own = words.FirstOrDefault(static w => w[0] == '#')?[1..] ?? colours;
            bool isDim = (dim && !words.Contains("bright")) || words.Contains("dim");
            float opacity = Option(words, 'a', 1);
            if (words[1].Split("..") is [var from, var to])
            {
                LayRow(name, own, left + Invariant.Float(from), left + Invariant.Float(to), y, opacity, isDim);
                continue;
            }
            float x = left + Invariant.Float(words[1]), size = Option(words, 'k', 1), end = floor + Option(words, "to", 0);
            bool isLamp = name.StartsWith("lamp_", StringComparison.Ordinal);
            // A lamp brings its light.
            if (isLamp && !dim)
                LayLight("light_" + name[5..], own, x, y, end, flip, size, opacity);
            if (name.StartsWith("light_", StringComparison.Ordinal))
                LayLight(name, own, x, y, end, flip, size, opacity);
            else
                scenery.Within(isLamp ? Below(x, y) : Patch.Everywhere, () => Lay(name, own, x, y, flip, size, 1, opacity, isDim));
        }
    }

    /// <summary>All that is below the next floor above a place: the wire of a lamp ends there.</summary>
    private Patch Below(float x, float y)
    {
        float ceiling = Patch.Everywhere.Y1;
        foreach (LevelThing floor in level.Floors)
            if (floor.Y > y && floor.X0 < x && x < floor.X1)
                ceiling = MathF.Min(ceiling, floor.Y - Thick);
        return Patch.Everywhere with { Y1 = ceiling };
    }

    private static float Option(string[] words, char letter, float usual) => Option(words, letter.ToString(), usual);

    private static float Option(string[] words, string prefix, float usual)
    {
        foreach (string word in words.AsSpan(2))
            if (word.StartsWith(prefix, StringComparison.Ordinal) && Invariant.TryFloat(word.AsSpan(prefix.Length), out float number))
                return number;
        return usual;
    }

    /// <summary>A light is stretched evenly until it ends on the floor.</summary>
    private void LayLight(string name, string colours, float x, float y, float floor, bool flip, float size, float opacity)
    {
        if (Find(name, colours) is not { } light)
            return;
        float stretch = light.Reach > 0 && y > floor ? (y - floor) * Unit / light.Reach : size;
        Lay(name, colours, x, y, flip, stretch, 1, opacity);
    }

    private void Lay(string name, string? colours, float x, float y, bool flip = false, float size = 1, float height = 1, float opacity = 1,
        bool dim = false)
    {
        if (Find(name, colours) is { } picture)
            scenery.Lay(picture, x, y, flip ? -size : size, size * height, opacity, dim);
    }

    /// <summary>As many tiles as fit best, stretched to fill the whole length; every second one is NAME_b if that exists.</summary>
    private void LayRow(string name, string? colours, float x0, float x1, float y, float opacity = 1, bool dim = false)
    {
        if (Find(name, colours) is not { } picture)
            return;
        Sprite second = FindDrawn(name + "_b", colours) ?? picture;
        // A tile is two units of the drawing wider than its step, so that no gap shows.
        float step = picture.Size.X - 2, length = (x1 - x0) * Unit;
        int count = Math.Max(1, (int)MathF.Round(length / step));
        float stretch = length / count / step;
        for (int i = 0; i < count; i++)
            scenery.Lay(i % 2 == 0 ? picture : second, x0 + i * step * stretch / Unit, y, stretch, 1, opacity, dim);
    }

    private Sprite? Find(string name, string? colours)
    {
        Sprite? found = FindDrawn(name, colours);
        if (found is null)
            Missing.Add(name);
        return found;
    }

    /// <summary>In the colours of the room; a picture without wall colours is the same everywhere.</summary>
    private Sprite? FindDrawn(string name, string? colours)
    {
        foreach (string folder in folders)
            if ((colours is null ? null : resources.Load<Sprite>($"{folder}/{name}@{colours}")) is { } painted)
                return painted;
            else if (resources.Load<Sprite>($"{folder}/{name}") is { } found)
                return found;
        return null;
    }
}
