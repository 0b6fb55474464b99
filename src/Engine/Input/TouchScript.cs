using System.Globalization;

namespace Velbrand.Engine;

/// <summary>
/// Plays a world by a script of touches. Each line starts with its time in seconds: <c>2.0 tap 960 540</c>,
/// <c>3 drag 200 200 600 200 0.5</c> (from, to, seconds), <c>5 key back</c>, <c>5 key D 1.5</c> (held for 1.5 s), <c>5.5 type hello</c>,
/// <c>6 shot roof.png</c>. Points are pixels from the upper left corner. Empty lines and those that begin with # do nothing.
/// </summary>
public sealed class TouchScript
{
    private const float TapLength = 0.06f, DragStep = 1 / 60f;

    private readonly List<(double At, Action<World> Do)> steps = [];
    private int next;

    /// <summary>The script wants a picture of the frame that is about to be drawn, saved by this name.</summary>
    public event Action<string>? ShotWanted;

    public bool IsDone => next == steps.Count;

    /// <summary>Damaged lines are an error that names them.</summary>
    public static TouchScript Parse(string text)
    {
        var script = new TouchScript();
        string[] lines = text.Split('\n');
        for (int i = 0; i < lines.Length; i++)
        {
            string line = lines[i].Trim();
            if (line.Length > 0 && line[0] != '#' && !script.Read(line, source: i))
                throw new FormatException($"line {i + 1}: \"{line}\" is none of: SECOND tap X Y, SECOND drag X Y X Y SECONDS, " +
                    "SECOND key back, SECOND key KEY SECONDS, SECOND type TEXT, SECOND shot FILE");
        }
        // Steps of the same moment keep the order in which they were written.
        var sorted = script.steps.OrderBy(static s => s.At).ToList();
        script.steps.Clear();
        script.steps.AddRange(sorted);
        return script;
    }

    /// <summary>Before each frame: does all that is due by then.</summary>
    public void Advance(World world)
    {
        while (next < steps.Count && steps[next].At <= world.Time.RealNow + DragStep / 2)
            steps[next++].Do(world);
    }

    private bool Read(string line, int source)
    {
        string[] words = line.Split(' ', 3, StringSplitOptions.RemoveEmptyEntries);
        if (words.Length < 3 || !float.TryParse(words[0], CultureInfo.InvariantCulture, out float at))
            return false;
        string rest = words[2];
        float[] numbers = Numbers(rest);
        switch (words[1], numbers.Length)
        {
            case ("tap", 2):
                Drag(source, at, new(numbers[0], numbers[1]), new(numbers[0], numbers[1]), TapLength);
                return true;
            case ("drag", 5):
                Drag(source, at, new(numbers[0], numbers[1]), new(numbers[2], numbers[3]), numbers[4]);
                return true;
            case ("key", _) when rest == "back":
                steps.Add((at, static world => world.Touches.PressBack()));
                return true;
            case ("key", _) when rest.Split(' ') is [var name, var time] && IsKey(name, out Key key) && Numbers(time) is [var seconds]:
                steps.Add((at, world => world.Keys.Press(key)));
                steps.Add((at + seconds, world => world.Keys.Release(key)));
                return true;
            case ("type", _):
                steps.Add((at, world => Type(world, rest)));
                return true;
            case ("shot", _):
                steps.Add((at, _ => ShotWanted?.Invoke(rest)));
                return true;
            default:
                return false;
        }
    }

    /// <summary>"3" is the key that bears it, not the one with that number.</summary>
    private static bool IsKey(string name, out Key key)
    {
        key = default;
        if (name is not [>= '1' and <= '8' and var digit])
            return name is [>= 'A' and <= 'Z', ..] && Enum.TryParse(name, out key);
        key = Key.One + (digit - '1');
        return true;
    }

    private void Drag(long source, float at, Vector2 from, Vector2 to, float seconds)
    {
        steps.Add((at, world => world.Touches.Down(source, Place(world, from))));
        if (from != to)
            for (float time = DragStep; time < seconds; time += DragStep)
            {
                var point = Vector2.Lerp(from, to, time / seconds);
                steps.Add((at + time, world => world.Touches.Move(source, Place(world, point))));
            }
        steps.Add((at + seconds, world => world.Touches.Up(source, Place(world, to))));
    }

    private static Vector2 Place(World world, Vector2 point) => new(point.X, world.Screen.Size.Y - point.Y);

    private static void Type(World world, string text)
    {
        foreach (char letter in text)
            world.Interface.Type(letter);
    }

    /// <summary>Empty when any of the words is no number.</summary>
    private static float[] Numbers(string text)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        float[] numbers = new float[words.Length];
        for (int i = 0; i < words.Length; i++)
            if (!float.TryParse(words[i], CultureInfo.InvariantCulture, out numbers[i]))
                return [];
        return numbers;
    }
}
