using System.Numerics;

namespace Velbrand.Sounds;

/// <summary>Brings finished sounds from the rate of the synthesiser to that of the game.</summary>
public static class Resampler
{
    // 160 samples of the game last as long as 147 of the synthesiser.
    private const int Up = 160, Down = 147;
    private const int Reach = 32; // samples on each side that shape a new one
    private static readonly float[][] weights = [.. Enumerable.Range(0, Up).Select(phase => Weights((double)phase / Up))];

    /// <param name="loop">What lies beyond one end is the other end.</param>
    public static float[] Run(float[] samples, bool loop)
    {
        if (loop && samples.Length % Down != 0)
            throw new RecipeException($"a loop must last a whole number of 1/{Sound.Rate / Down} s");
        float[] padded = new float[samples.Length + 2 * Reach + Down];
        samples.CopyTo(padded, Reach);
        if (loop)
            for (int i = 0; i < Reach; i++)
            {
                padded[i] = samples[^(Reach - i)];
                padded[Reach + samples.Length + i] = samples[i];
            }

        float[] result = new float[(int)((long)samples.Length * Up / Down)];
        for (int i = 0; i < result.Length; i++)
        {
            (long at, long phase) = Math.DivRem((long)i * Down, Up);
            result[i] = Dot(padded.AsSpan((int)at + 1, 2 * Reach), weights[phase]);
        }
        return result;
    }

    private static float Dot(ReadOnlySpan<float> samples, float[] weights)
    {
        Vector<float> sum = Vector<float>.Zero;
        for (int i = 0; i < weights.Length; i += Vector<float>.Count)
            sum += new Vector<float>(samples[i..]) * new Vector<float>(weights, i);
        return Vector.Sum(sum);
    }

    /// <summary>A wave through the old samples at a place between two of them, fading out on both sides.</summary>
    private static float[] Weights(double part)
    {
        double[] result = new double[2 * Reach];
        for (int i = 0; i < result.Length; i++)
        {
            double distance = i + 1 - Reach - part;
            double wave = distance == 0 ? 1 : Math.Sin(Math.PI * distance) / (Math.PI * distance);
            result[i] = wave * Math.Pow(Math.Cos(Math.PI / 2 * distance / (Reach + 0.5)), 2);
        }
        double sum = result.Sum();
        return [.. result.Select(w => (float)(w / sum))];
    }
}
