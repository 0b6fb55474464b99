namespace Velbrand.Sounds;

public static class Master
{
    /// <summary>Brings a sound to its loudness, holds its peaks down, and cuts off what stands before and after it.</summary>
    internal static Sound Finish(Sound sound, double loudness, double ceiling, int before, int after)
    {
        double[] peaks = new double[sound.Length];
        foreach (float[] side in sound.Sides)
            for (int i = 0; i < side.Length; i++)
                peaks[i] = Math.Max(peaks[i], Math.Max(Math.Abs(side[i]), Between(side, i, 0.5)));
        Sound Cut(Sound whole) => whole.Each(side => side[before..^after]);

        double gain = loudness - Loudness.Of(Cut(sound));
        for (int round = 0; ; round++)
        {
            // the last half decibel is for what rises between the samples of a player's own converter
            Sound result = Cut(Limit(sound, peaks, Sound.Factor(gain), Sound.Factor(ceiling - 0.5)));
            double off = loudness - Loudness.Of(result);
            if (Math.Abs(off) < 0.1 || round == 5)
                return result;
            gain += off;
        }
    }

    /// <summary>
    /// Lifts what is soft towards what is loud, as every recording does that was made for a small loudspeaker: 0 changes nothing,
    /// 0.5 halves all distances in decibels.
    /// </summary>
    internal static void Press(Sound sound, double share)
    {
        if (share == 0)
            return;
        const double floor = 0.002;
        (double fall, double rise) = (Math.Exp(-1 / (0.05 * Sound.Rate)), Math.Exp(-1 / (0.003 * Sound.Rate)));
        (double[] level, double top) = (new double[sound.Length], 1e-9);
        foreach (float[] side in sound.Sides)
        {
            double last = 0.0;
            for (int i = 0; i < level.Length; i++)
                level[i] = Math.Max(level[i], last = Math.Max(last * fall, Math.Abs(side[i])));
        }
        for (int i = level.Length - 2; i >= 0; i--)
        {
            level[i] = Math.Max(level[i], level[i + 1] * rise); // it hears a blow coming
            top = Math.Max(top, level[i]);
        }
        for (int i = 0; i < level.Length; i++)
            level[i] = Math.Pow(Math.Max(level[i] / top, floor), -share);
        foreach (float[] side in sound.Sides)
            for (int i = 0; i < side.Length; i++)
                side[i] *= (float)level[i];
    }

    /// <summary>Turns down before a peak comes, and up again slowly.</summary>
    private static Sound Limit(Sound sound, double[] peaks, double gain, double ceiling)
    {
        const int ahead = 64;
        double release = Math.Exp(-1 / (0.06 * Sound.Rate));
        double[] turn = new double[sound.Length];
        double last = 1.0;
        for (int i = 0; i < turn.Length; i++)
            turn[i] = last = Math.Min(Math.Min(1, ceiling / (gain * peaks[i] + 1e-9)), 1 - (1 - last) * release);
        for (int i = turn.Length - 2; i >= 0; i--)
            turn[i] = Math.Min(turn[i], turn[i + 1] + 1.0 / ahead);
        return sound.Each(side => side.Select((s, i) => (float)(s * gain * turn[i])).ToArray());
    }

    private const int Reach = 8;
    private static readonly Dictionary<double, double[]> Weights = new[] { 0.25, 0.5, 0.75 }.ToDictionary(part => part, part =>
        Enumerable.Range(1 - Reach, 2 * Reach).Select(k => Weight(Math.PI * (k - part))).ToArray());

    private static double Weight(double x) => Math.Sin(x) / x * (0.5 + 0.5 * Math.Cos(x / (Reach + 0.5)));

    /// <summary>How high the curve through the samples is a quarter, half or three quarters of the way to the next one.</summary>
    public static double Between(float[] samples, int at, double part)
    {
        double[] weights = Weights[part];
        double sum = 0.0;
        for (int k = Math.Max(0, Reach - 1 - at), end = Math.Min(2 * Reach, samples.Length - 1 - at + Reach); k < end; k++)
            sum += samples[at + k + 1 - Reach] * weights[k];
        return Math.Abs(sum);
    }
}
