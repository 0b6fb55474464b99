/*
 * Spreads a range of seeds over the processor's cores, one RandomFight for each seed. The seed
 * picks the level and the difficulty and is handed to the fight, so a reported line can be run
 * again alone. The workers share only the list of levels, the film and the count of bad fights.
 */
using System.Collections.Concurrent;

namespace Velbrand.Bots;

/// <summary>Plays random fights in parallel, and reports each fault with the command that shows it again.</summary>
internal sealed class FightSeams(GameContent content, string folder, Options options)
{
    private const int Usual = 1000;

    /// <returns>0 when nothing was wrong.</returns>
    public int Play()
    {
        string[] levels = [.. (options.Text("--only") is { } only
            ? AllRoutes.Levels(content, only) : [.. AllRoutes.Levels(content, "all"), .. AllRoutes.Levels(content, "Raid1,Raid2,Raid3")])
            // What the first chapter teaches needs the weapons that the player finds there.
            .Select(static level => level.Name).Where(static name => name != "Level1")];
        int fights = (int)(options.Number("--seeds") ?? (options.Has("--seed") ? 1 : Usual)), bad = 0;
        using Film? film = fights == 1 ? options.OpenFilm() : null;
        // Without buffering a worker takes one seed at a time, so none wait behind a long fight.
        var seeds = Partitioner.Create(Enumerable.Range(options.Seed, fights), EnumerablePartitionerOptions.NoBuffering);
        Parallel.ForEach(seeds, new ParallelOptions { MaxDegreeOfParallelism = Math.Min(fights, Environment.ProcessorCount) }, seed =>
        {
            string level = levels[seed % levels.Length];
            // With 10 levels, seed 13 plays the level at index 3, hard because 13 / 10 is odd. Its
            // own folder keeps parallel fights apart.
            using var fight = new RandomFight(content, Path.Combine(folder, $"seed{seed}"), level, isHard: seed / levels.Length % 2 != 0, seed) { Film = film };
            fight.Play();
            if (fight.Faults.Count == 0)
                return;
            lock (levels)
            {
                bad++;
                // --only changes the list that the seed indexes, so the command must repeat it.
                string which = options.Text("--only") is { } names ? $" --only {names}" : "";
                Console.WriteLine($"Seams fights{which} --seed {seed}: {level}, {fight.Story}{string.Concat(fight.Faults.Select(static fault => $"\n    {fault}"))}");
            }
        });
        Console.WriteLine($"{fights} fights, {bad} with faults");
        return bad == 0 ? 0 : 1;
    }
}
