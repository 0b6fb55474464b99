using System.Text.Json;

namespace Velbrand.Sounds;

/// <summary>One stroke of a player: when and how long in beats; several pitches for a chord, none for a drum.</summary>
public readonly record struct Stroke(double Beat, double Length, double[] Pitches, double Force);

/// <summary>
/// Reads lines of bars. All steps of a bar share its time: "d4 - . (f4 e4)" is a note of two steps, a rest and two
/// short notes. Besides names, a step can be a degree of the chord (1 3 5 7 8 9, "_5" an octave lower), "@" the chord
/// itself, "=" the chord without its top (it leaves room for a tune above it), "&gt;" and "&lt;" the half-tone below and above
/// the next root, "x" a stroke without pitch.
/// After it: "!" accented, "?" soft, "'" short. A line that is shorter than the chords starts again.
/// </summary>
internal sealed class Reading
{
    private readonly Score score;
    public double Beats { get; private set; }

    public Reading(Score score)
    {
        this.score = score;
        Beats = Sections().Sum(s => s.Bars.Length) * score.Beats;
    }

    public double Seconds => Beats * 60 / score.Tempo;

    public IEnumerable<string> Players =>
        score.Parts.Values.SelectMany(p => p.Keys).Where(k => k is not ("chords" or "like")).Distinct();

    public List<Stroke> Line(string player, double centre)
    {
        var strokes = new List<Stroke>();
        double start = 0.0;
        var sections = Sections().ToArray();
        for (int s = 0; s < sections.Length; s++)
        {
            Chord[][] bars = sections[s].Bars;
            string[]? line = Text(sections[s].Part, player);
            for (int b = 0; line != null && b < bars.Length; b++)
            {
                Chord[] next = b + 1 < bars.Length ? bars[b + 1] : sections[(s + 1) % sections.Length].Bars[0];
                Steps(Group(line[b % line.Length]), start + b * score.Beats, score.Beats, bars[b], next[0], centre, strokes);
            }
            start += bars.Length * score.Beats;
        }
        return strokes;
    }

    private IEnumerable<(string Part, Chord[][] Bars)> Sections() => score.Form.Split(' ').Select(part =>
        (part, Chords(part)));

    private Chord[][] Chords(string part) =>
        (Text(part, "chords") ?? throw new RecipeException($"part {part} has no chords"))
            .Select(bar => Group(bar).Select(Chord.Parse).ToArray()).ToArray();

    private string[]? Text(string part, string player)
    {
        if (!score.Parts.TryGetValue(part, out Dictionary<string, JsonElement>? lines))
            throw new RecipeException($"no part {part}");
        if (!lines.TryGetValue(player, out JsonElement text))
            return lines.TryGetValue("like", out JsonElement other) ? Text(other.GetString()!, player) : null;
        string whole = text.ValueKind == JsonValueKind.Array
            ? string.Join('|', text.EnumerateArray().Select(t => t.GetString()))
            : text.GetString()!;
        return whole.Trim() == "" ? null : whole.Split('|');
    }

    private void Steps(List<string> steps, double start, double length, Chord[] bar, Chord next, double centre,
        List<Stroke> strokes)
    {
        double step = length / steps.Count;
        for (int i = 0; i < steps.Count; i++)
        {
            double at = start + i * step;
            if (steps[i] == ".")
                continue;
            if (steps[i] == "-")
            {
                if (strokes.Count > 0)
                    strokes[^1] = strokes[^1] with { Length = Swing(at + step) - strokes[^1].Beat };
                continue;
            }
            if (steps[i][0] == '(')
            {
                Steps(Group(steps[i][1..^1]), at, step, bar, next, centre, strokes);
                continue;
            }
            string name = steps[i].TrimEnd('!', '?', '\'');
            string marks = steps[i][name.Length..];
            double place = at % score.Beats / score.Beats * bar.Length;
            (double beat, double end) = (Swing(at), Swing(at + step));
            double held = (end - beat) * (marks.Contains('\'') ? 0.4 : 1);
            strokes.Add(new(beat, held, Pitches(name, bar[(int)(place + 1e-6)], next, centre),
                marks.Contains('!') ? 1 : marks.Contains('?') ? 0.45 : 0.72));
        }
    }

    /// <summary>Splits at spaces, but keeps what stands in brackets together.</summary>
    private static List<string> Group(string text)
    {
        var result = new List<string>();
        (int depth, int from) = (0, -1);
        for (int i = 0; i <= text.Length; i++)
        {
            char c = i < text.Length ? text[i] : ' ';
            depth += c switch { '(' => 1, ')' => -1, _ => 0 };
            if (c == ' ' && depth == 0)
            {
                if (from >= 0)
                    result.Add(text[from..i]);
                from = -1;
            }
            else if (from < 0)
                from = i;
        }
        return result;
    }

    /// <summary>Leans the second half of each beat back; triplets stay even.</summary>
    private double Swing(double beat)
    {
        double part = beat - Math.Floor(beat + 1e-6);
        double quarters = part * 4;
        if (Math.Abs(quarters - Math.Round(quarters)) > 0.01)
            return beat;
        return beat - part + (part < 0.5 ? part * 2 * score.Swing : score.Swing + (part - 0.5) * 2 * (1 - score.Swing));
    }

    private static double[] Pitches(string name, Chord chord, Chord next, double centre)
    {
        static double Near(int note, double centre) => centre - 6 + ((note - centre + 6) % 12 + 12) % 12;
        int down = name[0] == '_' ? 12 : 0;
        name = name.TrimStart('_');
        return name switch
        {
            "x" => [],
            "@" => new[] { chord.Third, chord.Fifth, chord.Seventh, chord.Top }
                .Select(i => Near(chord.Root + i, centre)).Order().ToArray(),
            "=" => new[] { chord.Third, chord.Fifth, chord.Seventh }.Select(i => Near(chord.Root + i, centre)).Order().ToArray(),
            ">" => [Near(next.Root, centre) - 1],
            "<" => [Near(next.Root, centre) + 1],
            _ when char.IsDigit(name[0]) => [Near(chord.Root, centre) - down + name switch
            {
                "1" => 0, "2" => chord.Ninth - 12, "3" => chord.Third, "4" => 5, "5" => chord.Fifth,
                "6" => 9, "7" => chord.Seventh, "8" => 12, "9" => chord.Ninth,
                _ => throw new RecipeException($"no degree {name}"),
            }],
            _ => [Chord.Note(name)],
        };
    }
}
