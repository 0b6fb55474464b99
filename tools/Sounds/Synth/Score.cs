using System.Text.Json;

namespace Velbrand.Sounds;

/// <summary>Lines of bars for some instruments. How they are written is in content/sounds/README.md, under "Songs".</summary>
public sealed class Score
{
    public double Tempo { get; init; } = 96;
    public double Beats { get; init; } = 4;
    /// <summary>How much of a beat its first half takes: 0.5 straight, 0.67 triplets.</summary>
    public double Swing { get; init; } = 0.5;
    public string Form { get; init; } = "A";
    public required Dictionary<string, Dictionary<string, JsonElement>> Parts { get; init; }
    /// <summary>Decibels by which this piece mixes a player differently.</summary>
    public Dictionary<string, double> Mix { get; init; } = [];
    /// <summary>Decibels against the layers of the clip, and the second in which the song begins.</summary>
    public double Gain { get; init; }
    public double At { get; init; }
}
