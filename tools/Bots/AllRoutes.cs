/*
 * Expands levels, routes, difficulties and seeds into a list of courses, plays each in a process
 * of its own and prints a Markdown table of the results. Play builds the list and calls Run in
 * parallel, which turns the output and exit code of a process into an End. Courses and ends share
 * their indexes, so they can be paired again after the parallel part.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Velbrand.Bots;

/// <summary>Plays all routes of some levels several times, in parallel, and reports how many were finished, how fast, and where others failed.</summary>
internal sealed partial class AllRoutes(GameContent content, Options options)
{
    /// <summary>
    /// One processor is left free, but a machine with a single one still plays one run at a time.
    /// </summary>
    private static readonly int AtOnce = Math.Max(1, Environment.ProcessorCount - 1);

    private sealed record Course(string Level, string Way, bool Hard, int Seed);

    private sealed record End(bool IsDone, double Seconds, int Defeats, string Said);

    /// <returns>0 when every run was finished.</returns>
    public int Play()
    {
        string[]? ways = options.Text("--routes")?.Split(',');
        // Without either option both difficulties are played; when both are given, --hard wins.
        bool[] modes = options.Has("--hard") ? [true] : options.Has("--normal") ? [false] : [false, true];
        // One level with two routes, both difficulties and the default five seeds gives 2 * 2 * 5
        // = 20 courses. The seeds count up from options.Seed.
        Course[] courses = [.. from level in Levels(content, options.Level)
            from way in level.Others["walks"].EnumerateObject()
            where ways is null || ways.Contains(way.Name)
            from hard in modes
            from seed in Enumerable.Range(options.Seed, (int)(options.Number("--seeds") ?? 5))
            select new Course(level.Name, way.Name, hard, seed)];
        if (courses.Length == 0)
            throw new FormatException($"--routes {options.Text("--routes")}: no level has such a route");
        // Each run writes only its own element, so the array needs no lock.
        var ends = new End[courses.Length];
        Parallel.For(0, courses.Length, new ParallelOptions { MaxDegreeOfParallelism = AtOnce }, i =>
        {
            (Course course, End end) = (courses[i], Run(courses[i]));
            ends[i] = end;
            // All runs may take an hour: failures are reported at once.
            if (!end.IsDone)
                Console.WriteLine($"{course.Level} {course.Way}{(course.Hard ? " --hard" : "")} --seed {course.Seed}: {end.Said}");
        });

        Console.WriteLine("| level | way | difficulty | finished | minutes | defeats |");
        Console.WriteLine("| --- | --- | --- | --- | --- | --- |");
        // Records compare by value, so setting the seed to 0 puts the courses that differ only in
        // it into one row. Groups keep the order in which they first appear.
        foreach (var group in courses.Zip(ends).GroupBy(static play => play.First with { Seed = 0 }))
        {
            (Course First, End Second)[] won = [.. group.Where(static play => play.Second.IsDone)];
            // Lost runs would distort the averages and are left out. Average throws on an empty
            // sequence, so a row without a win stays blank here.
            string time = won.Length == 0 ? "" : won.Average(static play => play.Second.Seconds / 60).ToString("0.0", CultureInfo.InvariantCulture);
            string defeats = won.Length == 0 ? "" : won.Average(static play => play.Second.Defeats).ToString("0.0", CultureInfo.InvariantCulture);
            Console.WriteLine($"| {group.Key.Level} | {group.Key.Way} | {(group.Key.Hard ? "hard" : "normal")} | {won.Length} of {group.Count()} | {time} | {defeats} |");
        }
        return ends.All(static end => end.IsDone) ? 0 : 1;
    }

    /// <param name="which">Names of levels separated by commas, or "all".</param>
    public static IReadOnlyList<LevelTable> Levels(GameContent content, string which)
    {
        using var world = new World();
        content.AddTo(world);
        string[] names = which == "all"
            ? ["Level1", "Level2", "Level3", "Level4", "Level5", "Level6", "Level7_1", "Level7_2", "Level8", "Level9", "Level10"]
            : which.Split(',');
        // The collection expression loads all tables before the world is disposed. One unknown
        // name fails the whole call.
        return [.. names.Select(name => world.Resources.Load<LevelTable>(name) ?? throw new FormatException($"there is no level {name}"))];
    }

    private End Run(Course course)
    {
        string[] mode = course.Hard ? ["--hard"] : [];
        using Process play = OtherProcess.Start([course.Level, course.Way, "--seed", $"{course.Seed}", .. mode, .. options.Machine]);
        // The output is read to its end before the wait: a process that fills the pipe would
        // otherwise block and never exit.
        string[] said = play.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        play.WaitForExit();
        // Success needs both the exit code 0 and this line; otherwise the last line printed serves
        // as the reason.
        Match done = Done().Match(string.Join('\n', said));
        return play.ExitCode == 0 && done.Success
            ? new(true, double.Parse(done.Groups[1].Value, CultureInfo.InvariantCulture), int.Parse(done.Groups[2].Value, CultureInfo.InvariantCulture), "")
            : new(false, 0, 0, said.LastOrDefault() ?? "");
    }

    /// <summary>
    /// From "done, at 83.5 s, defeats: 2" it takes 83.5 and 2. The dot does not match a line break,
    /// so both must stand on one line.
    /// </summary>
    [GeneratedRegex(@"done, at ([\d.]+) s.*defeats: (\d+)")]
    private static partial Regex Done();
}
