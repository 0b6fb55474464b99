namespace Velbrand.Sounds;

/// <summary>What all clips of a file have in common, and what the checker holds them to.</summary>
public sealed class Family
{
    public string Name { get; set; } = "";
    /// <summary>Where the game looks for these clips.</summary>
    public string Folder { get; init; } = "Audio/Mission";
    /// <summary>Whether the samples stay in memory; for what may be heard anywhere at once.</summary>
    public bool Preload { get; init; }
    public double Loudness { get; init; } = -20;
    public double Peak { get; init; } = -1;
    public Place? Room { get; init; }
    public bool Stereo { get; init; }
    public Tone? Tone { get; init; }
    /// <summary>How far soft parts are lifted towards loud ones, from 0 to 1.</summary>
    public double Press { get; init; }
    /// <summary>Allowed spectral centre in hertz, and most of the heard energy that may lie in a region, in per cent.</summary>
    public double[] Centre { get; init; } = [100, 8000];
    public double Boxy { get; init; } = 60;
    public double Harsh { get; init; } = 45;
    /// <summary>Least share below 200 Hz.</summary>
    public double Body { get; init; }
    /// <summary>Most milliseconds until a sound is there.</summary>
    public double Rise { get; init; } = double.MaxValue;
}
