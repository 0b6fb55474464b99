/*
 * Turns samples into power per frequency band, where band i lies at i times the sample rate
 * divided by the frame size. Of adds up overlapping frames for a whole sound, Frame handles one
 * moment, and both rely on the Fourier transform below.
 */
using System.Numerics;

namespace Velbrand.Sounds;

/// <summary>Power over frequency.</summary>
internal static class Spectrum
{
    /// <summary>The average over a whole sound.</summary>
    public static double[] Of(float[] samples, int size = 8192)
    {
        double[] result = new double[size / 2];
        // Frames start half a frame early and overlap by half, so the fades of two neighbours add
        // up to 1 and the first samples count fully. The sum is not divided by the number of
        // frames; use it for proportions.
        for (int at = -size / 2; at < samples.Length; at += size / 2)
        {
            double[] frame = Frame(samples, at, size);
            for (int i = 0; i < result.Length; i++)
                result[i] += frame[i];
        }
        return result;
    }

    /// <summary>One moment, faded in and out. What lies outside of the samples is silent.</summary>
    public static double[] Frame(float[] samples, int at, int size)
    {
        var data = new Complex[size];
        for (int i = 0; i < size; i++)
            if (at + i >= 0 && at + i < samples.Length)
                data[i] = samples[at + i] * (0.5 - 0.5 * Math.Cos(2 * Math.PI * i / size));
        Transform(data);
        // The fade halves a wave's amplitude, so a full sine on a band reaches size / 4; squared
        // and scaled by 16 / size², it gives 1.
        return [.. data.Take(size / 2).Select(c => (c.Real * c.Real + c.Imaginary * c.Imaginary) * 16 / size / size)];
    }

    /// <summary>
    /// Works in place and needs a power of two as length.
    /// </summary>
    private static void Transform(Complex[] data)
    {
        int n = data.Length;
        for (int i = 1, j = 0; i < n; i++)
        {
            // Counts j upwards with its bits mirrored: for 8 values, 1 trades places with 4 and 3
            // with 6. The test i < j keeps a pair from being swapped back.
            int bit = n >> 1;
            for (; (j & bit) != 0; bit >>= 1)
                j ^= bit;
            j ^= bit;
            if (i < j)
                (data[i], data[j]) = (data[j], data[i]);
        }
        // Merges neighbouring transforms of half the size into one, from pairs up to the whole.
        for (int size = 2; size <= n; size <<= 1)
        {
            var turn = Complex.FromPolarCoordinates(1, -2 * Math.PI / size);
            int half = size / 2;
            var turns = new Complex[half];
            turns[0] = 1;
            for (int i = 1; i < half; i++)
                turns[i] = turns[i - 1] * turn;
            for (int start = 0; start < n; start += size)
                for (int i = 0; i < half; i++)
                {
                    (Complex even, Complex odd) = (data[start + i], data[start + i + half] * turns[i]);
                    (data[start + i], data[start + i + half]) = (even + odd, even - odd);
                }
        }
    }
}
