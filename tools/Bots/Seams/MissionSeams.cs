/*
 * Crosses levels, seeds and events into cases, plays each in a process of its own, and judges it
 * by the lines it prints. Only the beginnings EVENT, LOST and FAULT count, so the played program
 * must keep to them. Lost ways are reported, but only faults change the result.
 */
using System.Diagnostics;

namespace Velbrand.Bots;

/// <summary>Plays disturbed missions in parallel, and reports each fault with the command that reproduces it.</summary>
internal sealed class MissionSeams(GameContent content, Options options)
{
    /// <summary>
    /// The same arguments start the process and stand before each reported line, so that line can
    /// be run again as it is.
    /// </summary>
    private sealed record Case(string Level, string Way, string Event, int Seed, string[] Machine)
    {
        public string[] Arguments => [Level, Way, "--event", Event, "--seed", $"{Seed}", .. Machine];

        public override string ToString() => string.Join(' ', Arguments);
    }

    /// <returns>0 when nothing was wrong.</returns>
    public int Play()
    {
        Case[] cases = [.. Cases()];
        int faults = 0, events = 0, lost = 0;
        Parallel.ForEach(cases, new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount - 1) }, one =>
        {
            string[] said = Run(one);
            // Keeps the lines of one mission together and guards the three totals; the mission
            // itself runs outside the lock.
            lock (cases)
            {
                foreach (string line in said.Where(static line => IsFault(line) || IsLost(line)))
                    Console.WriteLine($"{one}: {line}");
                faults += said.Count(IsFault);
                events += said.Count(static line => line.StartsWith("EVENT", StringComparison.Ordinal));
                lost += said.Count(IsLost);
            }
        });
        Console.WriteLine($"{cases.Length} missions, {events} events, {faults} faults; the player lost his way {lost} times");
        return faults == 0 ? 0 : 1;
    }

    /// <summary>Each level with each event; the seed chooses the route.</summary>
    private IEnumerable<Case> Cases()
    {
        // The turn picks the route and counts on across levels, seeds and events: with 2 walks,
        // three cases in a row get the first, the second and the first. Another choice of events
        // can therefore give the same seed another route.
        int seeds = (int)(options.Number("--seeds") ?? 1), turn = 0;
        string[] events = options.Text("--event")?.Split(',') ?? [.. MissionEvents.Names, RememberedMission.Event];
        foreach (LevelTable level in options.Text("--only") is { } only
            ? AllRoutes.Levels(content, only) : [.. AllRoutes.Levels(content, "all"), .. AllRoutes.Levels(content, "Raid1,Raid2,Raid3")])
        {
            string[] ways = [.. level.Others["walks"].EnumerateObject().Select(static way => way.Name)];
            for (int seed = options.Seed; seed < options.Seed + seeds; seed++)
                foreach (string what in events)
                    // Nobody comes back to a raid.
                    if (what != RememberedMission.Event || !level.Name.StartsWith("Raid", StringComparison.Ordinal))
                        yield return new(level.Name, ways[turn++ % ways.Length], what, seed, options.Machine);
        }
    }

    private static string[] Run(Case one)
    {
        using Process play = OtherProcess.Start(one.Arguments);
        // Killing a mission that hangs closes its output, which ends the ReadToEnd below.
        using var patience = new System.Threading.Timer(_ => play.Kill(), null, TimeSpan.FromMinutes(10), Timeout.InfiniteTimeSpan);
        // Read before waiting, since a full pipe would block the process.
        string[] said = play.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        play.WaitForExit();
        // A crash without a FAULT line gets one here; a fault already told is not counted twice.
        return play.ExitCode == 0 || said.Any(IsFault) ? said : [.. said, $"FAULT: the program has ended with code {play.ExitCode}"];
    }

    /// <summary>The player had to die to get out of this: it may be the game's fault too.</summary>
    private static bool IsLost(string line) => line.StartsWith("LOST", StringComparison.Ordinal);

    private static bool IsFault(string line) => line.StartsWith("FAULT", StringComparison.Ordinal);
}
