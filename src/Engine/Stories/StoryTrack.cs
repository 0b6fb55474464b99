namespace Velbrand.Engine;

/// <summary>From a time on, a number goes somewhere.</summary>
internal readonly record struct StoryWay(float At, float Length, KeyEase Ease, float To);

/// <summary>A number that lines change one after the other: each starts from where the last one had got.</summary>
internal sealed class StoryTrack(float start, IEnumerable<StoryWay> ways)
{
    /// <summary>A frame that falls on the beginning of a line may be a little early, by rounding.</summary>
    public const float Nearly = 0.0001f;

    private readonly StoryWay[] ways = [.. ways.OrderBy(static w => w.At)];

    public float At(float time)
    {
        float now = start;
        foreach (StoryWay way in ways)
        {
            if (time < way.At - Nearly)
                break;
            now += (way.To - now) * (way.Length <= 0 ? 1 : way.Ease.At((time - way.At) / way.Length));
        }
        return now;
    }
}

/// <summary>What the lines about one thing do with it. Place, size and turn hold at once; to, grow and spin are reached in time.</summary>
internal sealed class StoryMovement(IReadOnlyCollection<StoryLine> lines)
{
    private const float Usual = 0.15f;

    private readonly StoryTrack x = Track(lines, 0, static l => l.Place?[0], static l => l.To?[0]),
        y = Track(lines, 0, static l => l.Place?[1], static l => l.To?[1]),
        size = Track(lines, 1, static l => l.Size, static l => l.Grow),
        turn = Track(lines, 0, static l => l.Turn, static l => l.Spin);

    private static StoryTrack Track(IReadOnlyCollection<StoryLine> lines, float start, Func<StoryLine, float?> jump, Func<StoryLine, float?> go) => new(start,
    [
        .. from line in lines where jump(line) is not null select new StoryWay(line.At, 0, KeyEase.Cut, jump(line)!.Value),
        .. from line in lines where go(line) is not null select new StoryWay(line.At, line.In ?? Usual, line.Ease ?? KeyEase.Rise, go(line)!.Value),
    ]);

    public Vector2 PlaceAt(float time) => new(x.At(time), y.At(time));

    public float SizeAt(float time) => size.At(time);

    /// <summary>Moved, turned clockwise and grown about a point.</summary>
    public Matrix3x2 At(float time, Vector2 pivot) => Matrix3x2.CreateTranslation(-pivot) * Matrix3x2.CreateScale(size.At(time))
        * Matrix3x2.CreateRotation(float.DegreesToRadians(turn.At(time))) * Matrix3x2.CreateTranslation(PlaceAt(time) + pivot);
}

/// <summary>How much of a light or part is seen: lines switch it, in steps or at once.</summary>
internal sealed class StorySwitch
{
    private const float Step = 0.06f, Beat = 0.4f;
    private static readonly float[] on = [0, 0.6f, 0, 1], off = [1, 0, 0.6f, 0];

    /// <summary>The turn that a name has in a line that lets several take turns, and how many there are.</summary>
    private readonly (StoryLine Line, int Turn, int Turns)[] lines;
    private readonly float first;

    /// <param name="hidden">Whether it is hidden where no line switches it.</param>
    public StorySwitch(string name, IEnumerable<StoryLine> panel, bool hidden = false)
    {
        lines = [.. from line in panel
                    let names = line.Switched
                    where names.Contains(name)
                    orderby line.At
                    select (line, Array.IndexOf(names, name), Math.Max(2, names.Length))];
        // What is first switched on or shown is hidden until then.
        bool isSeen = lines.Length == 0 ? !hidden : (lines[0].Line.Off ?? lines[0].Line.Hide) is not null;
        first = isSeen ? 1 : 0;
    }

    public float At(float time)
    {
        float seen = first;
        foreach ((StoryLine line, int turn, int turns) in lines)
        {
            float since = time - line.At;
            if (since < -StoryTrack.Nearly)
                break;
            seen = line switch
            {
                { Show: not null } => 1,
                { Hide: not null } => 0,
                { On: not null } => on[Math.Min(3, (int)(since / Step))],
                { Off: not null } => off[Math.Min(3, (int)(since / Step))],
                // A single name goes on and off, several take turns.
                _ => (int)(since / (line.Every ?? Beat)) % turns == turn ? 1 : 0,
            };
        }
        return seen;
    }
}
