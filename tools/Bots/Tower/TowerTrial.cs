/*
 * Plays the tower with a range of seeds for one named skill or for all of them, prints a line per
 * run and a summary per skill, and returns 0 when no run got stuck or had faults, otherwise 1.
 * Play loops over skills and seeds; PlayOnce sets up one game with its optional film, trace and
 * meters and lets a TowerRunner play it. They share the list of ends, from which the summary is
 * made, and the losses, which start afresh for each skill.
 */
namespace Velbrand.Bots;

/// <summary>Many runs of the tower by players of three skills: how far they come, and whether anything goes wrong.</summary>
/// <param name="folder">Where the players' files are kept.</param>
internal sealed class TowerTrial(GameContent content, string folder, int runs, int firstSeed)
{
    private Losses losses = new();

    public Film? Film { get; init; }

    public Trace? Trace { get; init; }

    public bool IsTold { get; init; }

    /// <summary>Whether time and memory of frames and pictures are reported, of a single run.</summary>
    public bool IsMeasured { get; init; }

    /// <summary>Minutes of a single long run in which the hero cannot be hurt; 0: normal runs.</summary>
    public float Unhurt { get; init; }

    public int Play(string who)
    {
        if (who is not "all" && !Skill.All.Any(skill => skill.Name == who))
            throw new FormatException($"nobody plays the tower like \"{who}\", only {string.Join(", ", Skill.All.Select(static skill => skill.Name))} or all");
        bool isFine = true;
        foreach (Skill skill in Skill.All.Where(skill => who is "all" || skill.Name == who))
        {
            List<(int Floor, float Time)> ends = [];
            losses = new();
            // The operator &= calls PlayOnce even when isFine is already false, so a stuck run
            // does not keep later seeds from being played.
            for (int seed = firstSeed; seed < firstSeed + runs; seed++)
                isFine &= PlayOnce(skill, seed, ends);
            // Stuck runs add no end, so the figures cover finished runs only and the array may be
            // empty. With 8 sorted floors the middle is index 4 and the quarters are indices 2 and
            // 6.
            int[] floors = [.. ends.Select(static end => end.Floor).Order()];
            if (floors.Length > 0)
                Console.WriteLine(FormattableString.Invariant(
                    $"{skill.Name}: floor {floors[floors.Length / 2]}, half of them from {floors[floors.Length / 4]} to {floors[floors.Length * 3 / 4]} ({string.Join(" ", floors)}), {ends.Average(static end => end.Time) / 60:0.0} min\n  {losses}"));
        }
        return isFine ? 0 : 1;
    }

    /// <summary>
    /// Passing true waits for a garbage collection first, so that growth from minute to minute is
    /// not just uncollected garbage.
    /// </summary>
    private static void TellMemory(Tower tower) => Console.WriteLine(FormattableString.Invariant(
        $"{tower.Time / 60:0} min: floor {tower.Floor}, {GC.GetTotalMemory(true) / 1048576.0:0.0} MB in use, {Environment.WorkingSet >> 20} MB in all, {tower.World.FindAll<Component>(hidden: true).Count} components"));

    private bool PlayOnce(Skill skill, int seed, List<(int, float)> ends)
    {
        // Skill and seed name the folder, so two runs of a trial do not share one. The pictures
        // are disposed before the game, since usings end in reverse order.
        using var game = new PlayedGame(content, Path.Combine(folder, $"{skill.Name}{seed}"), seed);
        Film?.Follow(game);
        Trace?.Follow(game);
        using PicturePace? pictures = IsMeasured ? new(game) : null;
        game.Pace = IsMeasured ? new(game) : null;
        try
        {
            Tower tower = new TowerRunner(game, skill, seed)
            {
                Say = IsTold ? Console.WriteLine : null, Losses = losses, IsUnhurt = Unhurt > 0, Minute = Unhurt > 0 ? TellMemory : null,
            }.Play(Unhurt > 0 ? Unhurt : 60);
            ends.Add((tower.Reached, tower.Time));
            Console.WriteLine(FormattableString.Invariant(
                $"  {skill.Name} {seed}: floor {tower.Reached}, {tower.Time:0} s, {LevelManager.Instance!.enemiesKilled} gunmen, gas {tower.GasFloor:0.0}, {GC.GetTotalMemory(true) >> 20} MB"));
        }
        catch (StuckException stuck)
        {
            Console.WriteLine($"  {skill.Name} {seed}: stuck: {stuck.Message}");
            Film?.Shoot("stuck");
            return false;
        }
        game.Pace?.Tell(Console.Out);
        pictures?.Tell(Console.Out);
        // A run that came to its end still fails when the game has collected faults, of which at
        // most three are printed.
        foreach (Exception fault in game.Faults.Take(3))
            Console.WriteLine(fault);
        return game.Faults.Count == 0;
    }
}
