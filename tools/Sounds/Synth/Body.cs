using System.Runtime.Intrinsics;

namespace Velbrand.Sounds;

/// <summary>Things that answer when something pushes them: boards, plates, bars, and the mouth.</summary>
internal static class Body
{
    /// <summary>Lets the samples strike a material of a pitch; its lowest partial rings for that many seconds.</summary>
    public static float[] Ring(float[] push, Material material, double pitch, double ring, Dice dice)
    {
        var partials = new List<(double Back1, double Back2, double Drive, double Life)>();
        foreach (double ratio in material.Strike(dice.For(1)))
        {
            double detail = dice.Next();
            if (pitch * ratio > Sound.Rate * 0.45)
                continue;
            // where it is struck decides which partials are heard, so no two knocks are the same
            double gain = Math.Pow(ratio, -material.Dull / 6.02) * (ratio == 1 ? 1 : 0.35 + 0.85 * detail);
            double angle = 2 * Math.PI * pitch * ratio / Sound.Rate;
            double life = Math.Max(0.001, ring * Math.Pow(ratio, -material.Damp));
            double keep = Math.Pow(10, -3 / (Sound.Rate * life));
            partials.Add((2 * keep * Math.Cos(angle), -keep * keep, Math.Cos(angle / 2) * gain, life));
        }

        float[] result = new float[push.Length];
        int lastPush = Array.FindLastIndex(push, s => s != 0);
        while (partials.Count % 4 != 0)
            partials.Add(default);
        for (int p = 0; p < partials.Count; p += 4)
            // four partials in one go
        {
            var (a, b, c, d) = (partials[p], partials[p + 1], partials[p + 2], partials[p + 3]);
            var back1 = Vector256.Create(a.Back1, b.Back1, c.Back1, d.Back1);
            var back2 = Vector256.Create(a.Back2, b.Back2, c.Back2, d.Back2);
            var drive = Vector256.Create(a.Drive, b.Drive, c.Drive, d.Drive);
            (Vector256<double> y1, Vector256<double> y2, float before) = (Vector256<double>.Zero, Vector256<double>.Zero, 0f);
            int end = Math.Min(result.Length, lastPush + Sound.Samples(a.Life * 1.2));
            for (int i = 0; i < end; i++)
            {
                // only a change of the push is heard, not the push itself
                Vector256<double> y = drive * (push[i] - before) + back1 * y1 + back2 * y2;
                (y2, y1, before) = (y1, y, push[i]);
                result[i] += (float)Vector256.Sum(y);
            }
        }
        return result;
    }

    /// <summary>
    /// Sends the samples through a mouth: five resonances that move from vowel to vowel, and fixed ones above them.
    /// </summary>
    public static void Speak(float[] samples, string path, IReadOnlyDictionary<string, string> vowels, double mouth)
    {
        const int moving = 5, all = 13;
        var steps = path.Split(' ').Select(step =>
        {
            string[] parts = step.Split(':');
            if (!vowels.TryGetValue(parts[^1], out string? freqs))
                throw new RecipeException($"no vowel '{parts[^1]}'");
            double time = parts.Length > 1 ? Amount.Number(parts[0]) : 0;
            return (Time: time, Freqs: freqs.Split(' ').Select(Amount.Number).ToArray());
        }).ToArray();
        Span<double> a = stackalloc double[all], b = stackalloc double[all];
        Span<double> y1 = stackalloc double[all], y2 = stackalloc double[all];
        var teeth = new Filter(); // what hisses between them never was in the throat
        teeth.Pass(Side.Above, 3800);
        for (int i = 0; i < samples.Length; i++)
        {
            if (i % 32 == 0)
            {
                double time = (double)i / Sound.Rate;
                int next = Array.FindIndex(steps, s => s.Time > time);
                ((double Time, double[] Freqs) from, (double Time, double[] Freqs) to) = next < 0 ? (steps[^1], steps[^1]) : (steps[Math.Max(0, next - 1)], steps[next]);
                double part = to.Time > from.Time ? (time - from.Time) / (to.Time - from.Time) : 0;
                part = part * part * (3 - 2 * part);
                for (int f = 0; f < all; f++)
                {
                    double open = f < moving ? from.Freqs[f] * Math.Pow(to.Freqs[f] / from.Freqs[f], part) : 500 + 1000 * f;
                    double freq = mouth * open;
                    double width = 70 + freq * freq / 60000;
                    double keep = Math.Exp(-Math.PI * width / Sound.Rate);
                    (a[f], b[f]) = (2 * keep * Math.Cos(2 * Math.PI * freq / Sound.Rate), -keep * keep);
                }
            }
            double x = samples[i];
            for (int f = 0; f < all; f++)
            {
                x = (1 - a[f] - b[f]) * x + a[f] * y1[f] + b[f] * y2[f];
                (y2[f], y1[f]) = (y1[f], x);
            }
            samples[i] = (float)(x + 0.9 * teeth.Next(samples[i]));
        }
    }
}
