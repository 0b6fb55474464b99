namespace Velbrand.Sounds;

/// <summary>Finished or half-finished samples, left and right; one array serves both sides of a mono sound.</summary>
public sealed class Sound(float[] left, float[] right)
{
    /// <summary>Samples a second. A bar at 96 beats a minute has a whole number of them.</summary>
    public const int Rate = 44100;

    public float[] Left { get; } = left;
    public float[] Right { get; } = right;

    public Sound(int length, bool mono = false) : this(new float[length], []) => Right = mono ? Left : new float[length];

    public bool Mono => ReferenceEquals(Left, Right);
    public int Length => Left.Length;
    public double Seconds => (double)Length / Rate;
    public float[][] Sides => Mono ? [Left] : [Left, Right];

    public Sound Each(Func<float[], float[]> work)
    {
        float[] left = work(Left);
        return new(left, Mono ? left : work(Right));
    }

    public static int Samples(double seconds) => (int)Math.Round(seconds * Rate);
    public static double Factor(double decibels) => Math.Pow(10, decibels / 20);
    public static double Decibels(double factor) => 20 * Math.Log10(Math.Max(factor, 1e-9));

    public static float Peak(float[] samples)
    {
        float peak = 0f;
        foreach (float s in samples)
            peak = Math.Max(peak, Math.Abs(s));
        return peak;
    }

    /// <summary>Mixes samples in at a place; what would lie beyond the end is left out.</summary>
    public static void Add(float[] target, float[] source, int at, double gain)
    {
        float g = (float)gain;
        for (int i = Math.Max(0, -at), end = Math.Min(source.Length, target.Length - at); i < end; i++)
            target[at + i] += source[i] * g;
    }

    /// <summary>A 16-bit sample. A little fixed noise hides the steps of very soft tails.</summary>
    public static short Round(float sample, Dice dice) => sample == 0
        ? (short)0
        : (short)Math.Clamp(Math.Round(sample * 32767 + dice.Next() - dice.Next()), -32768, 32767);

    /// <summary>The sound as a 16-bit WAV file, to listen to and to measure.</summary>
    public byte[] ToWav()
    {
        int channels = Mono ? 1 : 2;
        int size = Length * channels * 2;
        using var memory = new MemoryStream(44 + size);
        using var file = new BinaryWriter(memory);
        file.Write("RIFF"u8);
        file.Write(36 + size);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)channels);
        file.Write(Rate);
        file.Write(Rate * channels * 2);
        file.Write((short)(channels * 2));
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(size);
        (Dice dice, float[][] sides) = (new Dice("dither"), Sides);
        for (int i = 0; i < Length; i++)
            foreach (float[] side in sides)
                file.Write(Round(side[i], dice));
        return memory.ToArray();
    }
}
