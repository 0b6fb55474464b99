namespace Velbrand.Sounds;

/// <summary>Loudness as people hear it (ITU-R BS.1770). A mono clip counts for both loudspeakers.</summary>
public static class Loudness
{
    /// <summary>Long sounds: all of it, without pauses. Shorter than 3 s: the loudest 0.4 s.</summary>
    public static double Of(Sound sound)
    {
        int step = Sound.Rate / 10;
        double[] blocks = new double[Math.Max(1, (sound.Length + step - 1) / step)];
        foreach (float[] side in sound.Sides)
        {
            (Filter shelf, Filter high) = (new Filter(), new Filter());
            shelf.HighShelf(1500, 4);
            high.Pass(Side.Above, 38, 0.5);
            for (int i = 0; i < side.Length; i++)
            {
                double x = high.Next(shelf.Next(side[i]));
                blocks[i / step] += x * x * (sound.Mono ? 2 : 1) / step;
            }
        }
        static double Level(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);
        double Window(int first) => Enumerable.Range(first, 4).Sum(i => i >= 0 && i < blocks.Length ? blocks[i] : 0) / 4;
        double[] windows = Enumerable.Range(-3, blocks.Length + 3).Select(Window).ToArray();
        if (sound.Seconds < 3)
            return Level(windows.Max());
        double[] heard = windows[3..^3].Where(p => Level(p) > -70).DefaultIfEmpty(1e-9).ToArray();
        double gate = Level(heard.Average()) - 10;
        return Level(heard.Where(p => Level(p) > gate).Average());
    }
}
