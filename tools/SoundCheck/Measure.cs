namespace Velbrand.Sounds;

/// <summary>Measurements of a sound.</summary>
internal sealed class Measure
{
    private const int Regions = 18;
    private const double Silence = -45;

    public double Seconds { get; private init; }

    /// <summary>Decibels, including peaks between the samples.</summary>
    public double Peak { get; private init; }

    public double Loudness { get; private init; }

    /// <summary>DC offset: distance of the mean from 0.</summary>
    public double Offset { get; private init; }

    public bool StartsHard { get; private init; }

    public bool EndsHard { get; private init; }

    /// <summary>How much sharper the bend at the loop point is than the usual ones around it.</summary>
    public double Seam { get; private init; }

    /// <summary>The spectral centre as the ear hears it, in hertz.</summary>
    public double Centre { get; private set; }

    /// <summary>Per cent of all energy below 200 Hz.</summary>
    public double Low { get; private set; }

    /// <summary>Per cent of the energy as the ear hears it: 250 to 700, 2500 to 6000 and above 6000 Hz.</summary>
    public double Boxy { get; private set; }

    public double Harsh { get; private set; }

    public double Air { get; private set; }

    /// <summary>Milliseconds from a tenth to half of the full level.</summary>
    public double Rise { get; private init; }

    private double[] Print { get; init; } = [];

    public static Measure Of(Sound sound, bool loop)
    {
        float[] mono = Mono(sound);
        float peak = Sound.Peak(mono);
        var measure = new Measure
        {
            Seconds = sound.Seconds,
            Peak = Sound.Decibels(sound.Sides.Max(TruePeak)),
            Loudness = Sounds.Loudness.Of(sound),
            Offset = sound.Sides.Max(side => Math.Abs(side.Average(s => (double)s))),
            StartsHard = !loop && Math.Abs(mono[0]) > 0.02 * peak,
            EndsHard = !loop && Sound.Peak(mono[^40..]) > 0.004,
            Seam = loop ? sound.Sides.Max(SeamOf) : 0,
            Rise = RiseOf(mono),
            Print = PrintOf(mono),
        };
        measure.Colour(Spectrum.Of(mono));
        return measure;
    }

    /// <summary>Mean difference in decibels, over the places where at least one of the two sounds.</summary>
    public static double Apart(Measure one, Measure other)
    {
        var both = one.Print.Zip(other.Print).Where(p => p.First > Silence || p.Second > Silence);
        return Math.Sqrt(both.Average(p => (p.First - p.Second) * (p.First - p.Second)));
    }

    /// <summary>The pitch of a stretch of samples, looked for around an expected one.</summary>
    public static double Pitch(float[] samples, int at, int length, double expected)
    {
        float[] part = samples.AsSpan(at, Math.Min(length, samples.Length - at)).ToArray();
        (double best, double found) = (-1.0, 0.0);
        for (int cents = -150; cents <= 150; cents += 2)
        {
            double freq = expected * Math.Pow(2, cents / 1200.0);
            // Three turns of the wave at once: small errors show three times as large.
            double match = Match(part, 3 * Sound.Rate / freq) + Match(part, Sound.Rate / freq);
            if (match > best)
                (best, found) = (match, freq);
        }
        return found;
    }

    /// <summary>How well samples agree with themselves a little later, at most 1.</summary>
    private static double Match(float[] part, double later)
    {
        double sum = 0, one = 1e-12, two = 1e-12;
        int whole = (int)later;
        double rest = later - whole;
        for (int i = 0; i + whole + 1 < part.Length; i++)
        {
            double other = part[i + whole] * (1 - rest) + part[i + whole + 1] * rest;
            sum += part[i] * other;
            one += part[i] * part[i];
            two += other * other;
        }
        return sum / Math.Sqrt(one * two);
    }

    private static float[] Mono(Sound sound)
    {
        float[] mono = new float[sound.Length];
        foreach (float[] side in sound.Sides)
            Sound.Add(mono, side, 0, sound.Mono ? 1 : 0.5);
        return mono;
    }

    private static double TruePeak(float[] samples)
    {
        double peak = (double)Sound.Peak(samples);
        for (int i = 0; i + 1 < samples.Length; i++)
            if (Math.Max(Math.Abs(samples[i]), Math.Abs(samples[i + 1])) > peak * 0.7)
                for (double part = 0.25; part < 1; part += 0.25)
                    peak = Math.Max(peak, Master.Between(samples, i, part));
        return peak;
    }

    private static double SeamOf(float[] samples)
    {
        int n = samples.Length, near = Math.Min(n / 2 - 2, Sound.Rate / 10);
        double Bend(int i) => Math.Abs(samples[(i - 1 + n) % n] - 2 * samples[(i + n) % n] + samples[(i + 1 + n) % n]);
        double[] usual = Enumerable.Range(-near, 2 * near).Where(i => i is < -3 or > 3).Select(Bend).Order().ToArray();
        return Math.Max(Bend(-1), Bend(0)) / (usual[(int)(usual.Length * 0.98)] + 1e-4);
    }

    private static double RiseOf(float[] samples)
    {
        const int stepsASecond = 500;
        double[] levels = samples.Chunk(Sound.Rate / stepsASecond).Select(c => Math.Sqrt(c.Average(s => (double)s * s))).ToArray();
        double top = levels.Max();
        return 1000.0 / stepsASecond
            * (Array.FindIndex(levels, l => l > top / 2) - Array.FindIndex(levels, l => l > top / 10) + 1);
    }

    private void Colour(double[] spectrum)
    {
        double all = 0, heard = 0, low = 0, sum = 0;
        for (int i = 1; i < spectrum.Length; i++)
        {
            double freq = (double)i * Sound.Rate / 2 / spectrum.Length;
            all += spectrum[i];
            low += freq < 200 ? spectrum[i] : 0;
            double power = spectrum[i] * Ear(freq);
            heard += power;
            sum += power * Math.Log(freq);
            Boxy += freq is > 250 and < 700 ? power : 0;
            Harsh += freq is > 2500 and < 6000 ? power : 0;
            Air += freq >= 6000 ? power : 0;
        }
        Centre = Math.Exp(sum / heard);
        (Low, Boxy, Harsh, Air) = (100 * low / all, 100 * Boxy / heard, 100 * Harsh / heard, 100 * Air / heard);
    }

    /// <summary>How well soft sounds of a frequency are heard (the A curve).</summary>
    private static double Ear(double freq)
    {
        double f = freq * freq;
        double below = (f + 20.6 * 20.6) * Math.Sqrt((f + 107.7 * 107.7) * (f + 737.9 * 737.9));
        return Math.Pow(1.259 * 12194.0 * 12194 * f * f / (below * (f + 12194.0 * 12194)), 2);
    }

    /// <summary>Loudness in regions of pitch over the first second: enough to tell two sounds apart as an ear would at once.</summary>
    private static double[] PrintOf(float[] samples)
    {
        const int size = 2048, frames = 20;
        double[] cells = new double[frames * Regions];
        for (int f = 0; f < frames; f++)
        {
            double[] frame = Spectrum.Frame(samples, f * Sound.Rate / frames - size / 2, size);
            for (int i = 2; i < frame.Length; i++)
            {
                int region = (int)(Math.Log2((double)i * Sound.Rate / size / 60) * 2.2);
                if (region is >= 0 and < Regions)
                    cells[f * Regions + region] += frame[i];
            }
        }
        double top = cells.Max();
        return [.. cells.Select(c => Math.Max(Silence, 10 * Math.Log10(c / top + 1e-9)))];
    }
}
