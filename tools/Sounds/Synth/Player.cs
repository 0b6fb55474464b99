namespace Velbrand.Sounds;

/// <summary>A player of the band: which instrument, where he sits and how he plays.</summary>
public sealed class Player
{
    public required string Play { get; init; }
    public double Gain { get; init; }
    public double Pan { get; init; }
    /// <summary>Two of them play, this far to the left and right of his seat.</summary>
    public double Wide { get; init; }
    public double Wet { get; init; } = 1;
    public Tone? Tone { get; init; }
    /// <summary>Note around which his chords and bass degrees lie.</summary>
    public string Centre { get; init; } = "d4";
    /// <summary>Seconds behind the beat, and how far he strays from it.</summary>
    public double Late { get; init; }
    public double Loose { get; init; } = 0.004;
    /// <summary>Seconds between the notes of a chord.</summary>
    public double Strum { get; init; }
}
