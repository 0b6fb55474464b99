using System.Globalization;
using System.Text.Json.Serialization;

namespace Velbrand.Sounds;

/// <summary>What is being played just now: "2x" in a recipe means two times Freq, "*" means the end of Seconds.</summary>
public readonly record struct Note(double Freq, double Seconds, double Force = 1);

/// <summary>A number in a recipe: "220", "2.5x" (times the note), "220~5" (5 % up or down at random).</summary>
[JsonConverter(typeof(FromText<Amount>))]
public readonly record struct Amount(double Value, bool OfNote, double Spread) : IFromText<Amount>
{
    public static Amount Parse(string text)
    {
        string[] parts = text.Split('~');
        bool ofNote = parts[0].EndsWith('x');
        return new(Number(parts[0].TrimEnd('x')), ofNote, parts.Length > 1 ? Number(parts[1]) / 100 : 0);
    }

    public double For(Note note, Dice dice) =>
        Value * (OfNote ? note.Freq : 1) * (Spread == 0 ? 1 : 1 + Spread * dice.Spread());

    internal static double Number(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number)
            ? number
            : throw new FormatException($"'{text}' is not a number");
}
