using System.Text.Json.Serialization;

namespace Velbrand.Sounds;

/// <summary>
/// A value that moves: "0:400 .1:90 *:60" is 400 at the start, 90 after 0.1 s and 60 at the end of the note.
/// It moves by equal ratios, as ears do; a fall to 0 is a decay of 60 dB, a rise from 0 is straight.
/// </summary>
[JsonConverter(typeof(FromText<Curve>))]
public sealed class Curve : IFromText<Curve>
{
    private readonly record struct Point(double Time, bool FromEnd, Amount Amount);
    private readonly Point[] points;

    private Curve(Point[] points) => this.points = points;

    public static Curve Parse(string text) => new(text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(token =>
    {
        int at = token.IndexOf(':');
        if (at < 0)
            return new Point(0, false, Amount.Parse(token));
        bool fromEnd = token[0] == '*';
        string time = token[(fromEnd ? 1 : 0)..at];
        return new Point(time == "" ? 0 : Amount.Number(time), fromEnd, Amount.Parse(token[(at + 1)..]));
    }).ToArray());

    public bool Moves => points.Length > 1;

    /// <summary>When the curve has reached 0 for good; none if it never does.</summary>
    public double? Silence(Note note) => points[^1].Amount.Value == 0 && Moves ? TimeOf(points[^1], note) : null;

    public double First(Note note, Dice dice) => points[0].Amount.For(note, dice);

    /// <summary>The curve as samples. In a loop of that many samples it starts again after each turn.</summary>
    public float[] Draw(int length, Note note, Dice dice, int loop = 0)
    {
        float[] result = new float[length];
        int at = 0;
        (double time, double value) = (0.0, points[0].Amount.For(note, dice));
        for (int p = 0; p < points.Length; p++)
        {
            double to = Math.Max(TimeOf(points[p], note), time);
            double next = p == 0 ? value : points[p].Amount.For(note, dice);
            int end = Math.Min(length, (int)(to * Sound.Rate));
            double steps = (to - time) * Sound.Rate;
            if (value > 0 && next >= 0 && at < end)
            {
                // by equal ratios; a fall to nothing ends 60 dB lower and is shifted to meet 0
                double goal = next > 0 ? next : value * 0.001;
                double shift = next > 0 ? 0 : goal;
                double ratio = Math.Pow(goal / value, 1 / steps);
                for (double v = value; at < end; at++, v *= ratio)
                    result[at] = (float)((v - shift) * value / (value - shift));
            }
            else
                for (int start = at; at < end; at++)
                    result[at] = (float)(value + (next - value) * (at - start) / steps);
            (time, value) = (to, next);
        }
        for (; at < length; at++)
            result[at] = (float)value;
        if (loop > 0)
            for (int i = loop; i < length; i++)
                result[i] = result[i - loop];
        return result;
    }

    private static double TimeOf(Point p, Note note) => p.FromEnd ? Math.Max(0, note.Seconds + p.Time) : p.Time;
}
