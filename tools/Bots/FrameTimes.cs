using System.Globalization;

namespace Velbrand.Bots;

/// <summary>How long frames take: all of them the same, or some shorter and some longer.</summary>
public sealed class FrameTimes
{
    /// <summary>Frames a second.</summary>
    private static (float Least, float Most) rate = (60, 60);

    private readonly Random random = new(1);

    /// <summary>Applies to all games that start from now on.</summary>
    /// <param name="text">Frames a second, such as 30, or uneven ones, such as 20-144.</param>
    public static void Set(string text)
    {
        string[] ends = text.Split('-');
        rate = ends.Length <= 2 && Read(ends[0]) is { } least && Read(ends[^1]) is { } most && least <= most
            ? (least, most) : throw new FormatException($"--frame-rate {text}: expected frames a second, such as 30 or 20-144");
    }

    internal float Next() => 1 / (rate.Least + (rate.Most - rate.Least) * random.NextSingle());

    private static float? Read(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out float number) && number > 0 ? number : null;
}
