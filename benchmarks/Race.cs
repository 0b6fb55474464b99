/*
 * Runs the contests and prints one table row for each. Run first warms up all of them together,
 * then hands them one by one to Measure, which sizes its rounds with FramesOfARound, takes the
 * times with Time and calls the contest's Check last. Each call of an action also moves the
 * contest's own state on, so a check has to reckon with the warm-up and trial frames, too.
 */
using System.Diagnostics;

namespace Velbrand.Benchmarks;

/// <summary>
/// Times the engine and the plain loops in turns, in one run, and compares their fastest rounds: whatever else the machine does,
/// it disturbs neither side for ever.
/// </summary>
internal static class Race
{
    private const int Rounds = 100;
    private const double RoundMilliseconds = 3, WarmUpSeconds = 1;

    public static void Run(IReadOnlyList<Contest> contests)
    {
        // All in turns, so that the compiler sees a mixture, as in a game, before it looks at the code again.
        var watch = Stopwatch.StartNew();
        while (watch.Elapsed.TotalSeconds < WarmUpSeconds * contests.Count)
            foreach (Contest contest in contests)
            {
                contest.Own();
                contest.Floor?.Invoke();
            }
        // While nothing is called, the runtime's background compiler can finish its optimised code
        // before the timing starts.
        Thread.Sleep(300);

        Console.WriteLine($"| {"work",-52} | {"ms",8} | {"at most",-20} | {"needed",-8} | ok  | bytes |");
        Console.WriteLine($"|{new string('-', 54)}|{new string('-', 10)}|{new string('-', 22)}|{new string('-', 10)}|-----|-------|");
        foreach (Contest contest in contests)
            Console.WriteLine(Measure(contest));
    }

    private static string Measure(Contest contest)
    {
        int ownFrames = FramesOfARound(contest.Own), floorFrames = contest.Floor is null ? 0 : FramesOfARound(contest.Floor);
        double own = double.MaxValue, floor = double.MaxValue;
        long bytes = 0;
        for (int round = 0; round < Rounds; round++)
        {
            own = Math.Min(own, Time(contest.Own, ownFrames, ref bytes));
            long unused = 0;
            if (contest.Floor is not null)
                floor = Math.Min(floor, Time(contest.Floor, floorFrames, ref unused));
        }
        contest.Check();

        bool hasFloor = contest.Floor is not null;
        double needed = hasFloor ? own / floor : own;
        string limit = hasFloor ? $"{contest.AtMost} x the plain loop" : $"{contest.AtMost} ms";
        string result = hasFloor ? $"{needed:0.0} x" : $"{needed:0.000} ms";
        // The verdict uses the unrounded figure: 2.54 against a limit of 2.5 prints as 2.5 x and
        // NO. Bytes are those of the engine's side per frame, rounded down to a whole number.
        return $"| {contest.Work,-52} | {own,8:0.0000} | {limit,-20} | {result,-8} | {(needed <= contest.AtMost ? "yes" : "NO"),-3} | {bytes / Rounds / ownFrames,5} |";
    }

    private static int FramesOfARound(Action frame)
    {
        long unused = 0;
        double best = double.MaxValue;
        for (int i = 0; i < 5; i++)
            best = Math.Min(best, Time(frame, 1, ref unused));
        // A frame of 0.05 ms gives 60 to a round; one longer than 3 ms gives 0, which is raised to
        // 1.
        return Math.Max(1, (int)(RoundMilliseconds / best));
    }

    private static double Time(Action frame, int frames, ref long bytes)
    {
        long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
        for (int i = 0; i < frames; i++)
            frame();
        double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds / frames;
        bytes += GC.GetAllocatedBytesForCurrentThread() - before;
        return time;
    }
}
