/*
 * Simulates reverberation with a feedback delay network: each sample is smeared by three short
 * all-pass lines, then enters eight delay lines whose outputs are mixed back into one another. Six
 * plain echoes of the untouched input are added at the end. The constructor runs Answer once on a
 * click to find the level that later calls use. Delay lines and filter states are locals of
 * Answer, so one call leaves nothing behind for the next.
 */
namespace Velbrand.Sounds;

/// <summary>
/// A room: first reflections that tell its size, then eight scattered paths that feed each other until all is swallowed.
/// </summary>
internal sealed class Room
{
    private static readonly double[] Paths = [1.0, 1.17, 1.31, 1.53, 1.71, 1.93, 2.17, 2.41];
    private static readonly double[] Scatter = [0.13, 0.21, 0.34];
    private static readonly (double Path, double Left, double Right)[] First =
        [(0.41, 0.9, 0.35), (0.57, 0.3, 0.8), (0.83, -0.65, -0.3), (1.09, 0.25, 0.55), (1.37, 0.45, -0.3), (1.72, -0.25, 0.4)];
    private readonly RoomRecipe recipe;
    private readonly double level;

    public Room(RoomRecipe recipe)
    {
        this.recipe = recipe;
        // one click tells how loud the room answers
        float[] click = new float[Sound.Samples(recipe.Decay)];
        click[0] = 1;
        // Answer multiplies by level, so it must be 1 while the click is measured; afterwards it
        // becomes one over the root of the mean energy of both sides.
        level = 1;
        Sound answer = Answer(click, 1);
        level = 1 / Math.Sqrt(answer.Sides.Sum(side => side.Sum(s => (double)s * s)) / 2);
    }

    public double Decay => recipe.Decay;

    /// <summary>What comes back from the walls. Its energy is that of the sound itself, times the gain.</summary>
    public Sound Answer(float[] sound, double gain)
    {
        var result = new Sound(sound.Length);
        double metre = Sound.Rate / 343.0;
        double[][] lines = Paths.Select(p => new double[(int)(p * recipe.Size * metre)]).ToArray();
        // Loss per round, so that a path is 60 decibels down after Decay seconds: 514 samples at
        // 0.4 seconds keep 10^(-3 * 514 / 17640), about 0.82.
        double[] keep = lines.Select(l => Math.Pow(10, -3 * l.Length / (Sound.Rate * recipe.Decay))).ToArray();
        // The 7 extra samples keep these lines from being empty in a tiny room.
        double[][] scatter = Scatter.Select(p => new double[(int)(p * recipe.Size * metre) + 7]).ToArray();
        (int[] place, int[] spot) = (new int[8], new int[Scatter.Length]);
        double[] dull = new double[8];
        Span<double> read = stackalloc double[8];
        double g = gain * level;
        for (int i = 0; i < sound.Length; i++)
        {
            double x = sound[i];
            for (int s = 0; s < scatter.Length; s++)
            {
                (double[] line, int at) = (scatter[s], spot[s]);
                double late = line[at];
                line[at] = x + 0.6 * late;
                x = late - 0.6 * line[at];
                spot[s] = at + 1 == line.Length ? 0 : at + 1;
            }
            double sum = 0.0;
            for (int p = 0; p < 8; p++)
            {
                dull[p] += (lines[p][place[p]] - dull[p]) * (1 - recipe.Soft);
                sum += read[p] = dull[p] * keep[p];
            }
            double left = 0, right = 0;
            for (int p = 0; p < 8; p++)
            {
                // Taking a quarter of the sum from each of eight paths leaves their total energy
                // as it was, so only keep and Soft make the sound die.
                lines[p][place[p]] = x + read[p] - sum / 4;
                if (++place[p] == lines[p].Length)
                    place[p] = 0;
                int sign = (p & 2) == 0 ? 1 : -1;
                if ((p & 1) == 0)
                    left += sign * read[p];
                else
                    right += sign * read[p];
            }
            result.Left[i] = (float)(left * g);
            result.Right[i] = (float)(right * g);
        }
        foreach ((double path, double left, double right) in First)
        {
            // In a room of 4 metres, 0.41 comes to 210 samples, about 5 milliseconds.
            int late = (int)(path * recipe.Size * metre);
            Sound.Add(result.Left, sound, late, left * g);
            Sound.Add(result.Right, sound, late, right * g);
        }
        return result;
    }
}

/// <summary>Size in metres, seconds until silence, share of highs that each wall swallows.</summary>
public sealed class RoomRecipe
{
    public double Size { get; init; } = 4;
    public double Decay { get; init; } = 0.4;
    public double Soft { get; init; } = 0.4;
}
