namespace Velbrand.Tests;

/// <summary>
/// What the game asks of a controller. A text of its own lists it: "triggers:", "floats:", "bools:", "states:", "events:", "never:", "ours:"
/// followed by names, and for every state that raises events one line "State value value | event time, event time …" with all of
/// them in order. A time is 0.4 (there), 0.25- (not before), -0.1 (not later), end, or +0.3 (at most so long after the one before).
/// </summary>
internal sealed class RequiredNames
{
    internal sealed record Events(string State, float[] Values, (string Name, string When)[] InOrder);

    private readonly Dictionary<string, string[]> lists = [];
    private readonly List<Events> events = [];

    public RequiredNames(string controller)
    {
        string file = Path.Combine(Path.GetDirectoryName(ContentSource.Root)!, "tests", "Game", "Animation", "RequiredNames", controller + ".txt");
        foreach (string line in File.ReadAllLines(file).Where(static l => l.Trim() != "" && !l.StartsWith('#')))
            if (line.Split('|') is [var left, var right])
            {
                string[] words = Words(left);
                events.Add(new(words[0], [.. words[1..].Select(static w => Invariant.Float(w))],
                    [.. right.Split(',').Select(Words).Select(static e => (e[0], e.ElementAtOrDefault(1) ?? ""))]));
            }
            else if (line.Split(':') is [var kind, var names])
                lists[kind] = [.. this[kind], .. Words(names)];
    }

    /// <summary>The names of one kind.</summary>
    public string[] this[string kind] => lists.GetValueOrDefault(kind, []);

    /// <summary>The events that a state has to raise when its float has a value.</summary>
    public List<(string Name, string When)> EventsOf(string state, float value) =>
        [.. events.Where(e => e.State == state && (e.Values.Length == 0 || e.Values.Contains(value))).SelectMany(static e => e.InOrder)];

    public static bool IsInTime(string when, float at, float before, float end) => when switch
    {
        "" => true,
        "end" => at > end - 0.051f,
        ['+', ..] => at - before <= Invariant.Float(when[1..]) + 0.001f,
        ['-', ..] => at <= Invariant.Float(when[1..]) + 0.001f,
        [.., '-'] => at >= Invariant.Float(when[..^1]) - 0.001f,
        _ => Math.Abs(at - Invariant.Float(when)) < 0.021f,
    };

    private static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
}
