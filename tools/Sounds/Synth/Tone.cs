using System.Text.Json.Serialization;

namespace Velbrand.Sounds;

/// <summary>
/// Tone controls in a recipe: "&lt;120 -3, 400 -4 1.5, >6000 2": everything below 120 Hz 3 dB softer,
/// a dip of 4 dB at 400 Hz with sharpness 1.5, everything above 6000 Hz 2 dB louder. "|90" cuts all below 90 Hz.
/// </summary>
[JsonConverter(typeof(FromText<Tone>))]
public sealed class Tone : IFromText<Tone>
{
    private readonly record struct Band(char Kind, double Freq, double Gain, double Q);
    private readonly Band[] bands;
    private Tone(Band[] bands) => this.bands = bands;

    public static Tone Parse(string text) => new(text.Split(',').Select(part =>
    {
        string[] words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        char kind = char.IsDigit(words[0][0]) ? ' ' : words[0][0];
        double[] numbers = words.Select(w => Amount.Number(w.TrimStart('<', '>', '|'))).ToArray();
        return new Band(kind, numbers[0], numbers.ElementAtOrDefault(1), numbers.Length > 2 ? numbers[2] : 0.8);
    }).ToArray());

    public void Run(float[] samples)
    {
        foreach (Band band in bands)
        {
            var filter = new Filter();
            if (band.Kind == '<')
                filter.LowShelf(band.Freq, band.Gain);
            else if (band.Kind == '>')
                filter.HighShelf(band.Freq, band.Gain);
            else if (band.Kind == '|')
                filter.Pass(Side.Above, band.Freq);
            else
                filter.Bell(band.Freq, band.Gain, band.Q);
            filter.Run(samples);
        }
    }
}
