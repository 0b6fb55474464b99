namespace Velbrand.Sounds;

/// <summary>
/// One layer of a sound. It runs through the stages in the order in which they stand here; all but "play" can be left out.
/// Every layer is first brought to full level, so "gain" says how loud it is against the others.
/// </summary>
public sealed class Layer
{
    // what sounds
    /// <summary>
    /// sine triangle saw square, noise pink brown, pulses, hit, string, cords; or an instrument; or another clip.
    /// </summary>
    public required string Play { get; init; }
    /// <summary>Pitch in hertz, "2x" = twice the played note. For pulses: how many a second.</summary>
    public Curve? Freq { get; init; }
    /// <summary>Hit and string: how many milliseconds the finger, hammer or heel touches.</summary>
    public Amount Soft { get; init; } = new(1, false, 0);
    /// <summary>Pulses: how irregular; hit: how many small points touch; noise: how lumpy. 0 to 1.</summary>
    public double Uneven { get; init; }
    public double Ring { get; init; } = 1;
    public double Shine { get; init; } = 0.3;
    public double Pick { get; init; } = 0.2;
    public Curve Breath { get; init; } = Curve.Parse("0");
    public Curve Rough { get; init; } = Curve.Parse("0");
    /// <summary>Bends a sine: frequency ratio of the second one, and how deep.</summary>
    public double Ratio { get; init; } = 1;
    public Curve? Bend { get; init; }
    /// <summary>Rate in hertz, depth in semitones, seconds until it is there.</summary>
    public Row? Vibrato { get; init; }
    /// <summary>How hard the source pushes over time, before the body answers.</summary>
    public Curve? Push { get; init; }

    // what it sounds through
    public Thing? Body { get; init; }
    /// <summary>"0:a .2:o": what the mouth does; and how large it is.</summary>
    public string? Vowel { get; init; }
    public double Mouth { get; init; } = 1;
    public Curve? Low { get; init; }
    public Curve? High { get; init; }
    public Curve? Band { get; init; }
    public double Q { get; init; } = 0.707;
    public Tone? Tone { get; init; }
    public double Drive { get; init; }
    /// <summary>Rate in hertz, depth from 0 to 1.</summary>
    public Row? Tremolo { get; init; }

    // how loud, where and when
    public Curve? Env { get; init; }
    public double Gain { get; init; }
    public double Pan { get; init; }
    /// <summary>Two different versions, this far to the left and right.</summary>
    public double Wide { get; init; }
    /// <summary>Share that goes into the room.</summary>
    public double Wet { get; init; } = 1;
    /// <summary>Moments in seconds; how many seconds and decibels each may be off.</summary>
    public Row At { get; init; } = Row.Parse("0");
    public double Loose { get; init; }
    public double Vary { get; init; }
    /// <summary>How long a played instrument is held; to the end of the clip if left out.</summary>
    public double? Hold { get; init; }
}
