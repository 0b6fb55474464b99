namespace Velbrand.Sounds;

public static class Master
{
    /// <summary>Brings a sound to its loudness, holds its peaks down, and cuts off what stands before and after it.</summary>
    internal static Sound Finish(Sound sound, double loudness, double ceiling, int before, int after)
    {
        var peaks = new double[sound.Length];
        foreach (var side in sound.Sides)
            for (var i = 0; i < side.Length; i++)
                peaks[i] = Math.Max(peaks[i], Math.Max(Math.Abs(side[i]), Between(side, i, 0.5)));
        Sound Cut(Sound whole) => whole.Each(side => side[before..^after]);

        var gain = loudness - Loudness.Of(Cut(sound));
        for (var round = 0; ; round++)
        {
            // the last half decibel is for what rises between the samples of a player's own converter
            var result = Cut(Limit(sound, peaks, Sound.Factor(gain), Sound.Factor(ceiling - 0.5)));
            var off = loudness - Loudness.Of(result);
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
        var (fall, rise) = (Math.Exp(-1 / (0.05 * Sound.Rate)), Math.Exp(-1 / (0.003 * Sound.Rate)));
        var (level, top) = (new double[sound.Length], 1e-9);
        foreach (var side in sound.Sides)
        {
            var last = 0.0;
            for (var i = 0; i < level.Length; i++)
                level[i] = Math.Max(level[i], last = Math.Max(last * fall, Math.Abs(side[i])));
        }
        for (var i = level.Length - 2; i >= 0; i--)
        {
            level[i] = Math.Max(level[i], level[i + 1] * rise); // it hears a blow coming
            top = Math.Max(top, level[i]);
        }
        for (var i = 0; i < level.Length; i++)
            level[i] = Math.Pow(Math.Max(level[i] / top, floor), -share);
        foreach (var side in sound.Sides)
            for (var i = 0; i < side.Length; i++)
                side[i] *= (float)level[i];
    }

    /// <summary>Turns down before a peak comes, and up again slowly.</summary>
    private static Sound Limit(Sound sound, double[] peaks, double gain, double ceiling)
    {
        const int ahead = 64;
        var release = Math.Exp(-1 / (0.06 * Sound.Rate));
        var turn = new double[sound.Length];
        var last = 1.0;
        for (var i = 0; i < turn.Length; i++)
            turn[i] = last = Math.Min(Math.Min(1, ceiling / (gain * peaks[i] + 1e-9)), 1 - (1 - last) * release);
        for (var i = turn.Length - 2; i >= 0; i--)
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
        var weights = Weights[part];
        var sum = 0.0;
        for (int k = Math.Max(0, Reach - 1 - at), end = Math.Min(2 * Reach, samples.Length - 1 - at + Reach); k < end; k++)
            sum += samples[at + k + 1 - Reach] * weights[k];
        return Math.Abs(sum);
    }
}
