using System.Diagnostics;

namespace Velbrand.Server;

/// <summary>
/// How many stand before somebody. Every launch asks for it, and counting a hundred thousand players takes a while, so what was counted is
/// good for some time: the longer it took, the longer. With few players it is counted nearly every time.
/// </summary>
public sealed class Standings(Database database)
{
    /// <summary>Counting takes this part of the time at most.</summary>
    private const int Share = 50;

    private readonly Count scores = new(), week = new();

    /// <summary>1 = the first. Of equal scores, who has come further in the campaign stands before the others.</summary>
    public int RankByScore(long score, int highestLevel) => 1 + scores.Above(Together(score, highestLevel), () => database.Read(static work => work.Rows(
        $"SELECT score, highest_level, COUNT(*) FROM players WHERE score > 0 GROUP BY score, highest_level ORDER BY score DESC, highest_level DESC",
        static row => (Together(row.GetInt64(0), row.GetInt64(1)), row.GetInt64(2)))));

    /// <summary>1 = the first.</summary>
    public int RankInWeek(int points) => 1 + week.Above(points, () => database.Read(static work => work.Rows(
        $"SELECT weekly_honor, COUNT(*) FROM players WHERE week = {Week.Current} AND weekly_honor > 0 GROUP BY weekly_honor ORDER BY weekly_honor DESC",
        static row => (row.GetInt64(0), row.GetInt64(1)))));

    private static long Together(long score, long highestLevel) => (score << 16) + Math.Min(highestLevel, ushort.MaxValue);

    private sealed class Count
    {
        private readonly Lock busy = new();
        private volatile Counted? last;

        /// <param name="count">Points and how many have them, the most first.</param>
        public int Above(long points, Func<List<(long Points, long Players)>> count)
        {
            if (last is not { } known || (Stopwatch.GetTimestamp() > known.GoodUntil && busy.TryEnter()))
            {
                if (!busy.IsHeldByCurrentThread)
                    busy.Enter();
                try
                {
                    last = known = Counted.From(count);
                }
                finally
                {
                    busy.Exit();
                }
            }
            return known.Above(points);
        }
    }

    private sealed record Counted(long[] Points, long[] Before, long GoodUntil)
    {
        public static Counted From(Func<List<(long Points, long Players)>> count)
        {
            long begin = Stopwatch.GetTimestamp();
            List<(long Points, long Players)> groups = count();
            // From the fewest points to the most, as the search wants it.
            long[] points = new long[groups.Count], before = new long[groups.Count + 1];
            for (int i = 0; i < groups.Count; i++)
            {
                points[^(i + 1)] = groups[i].Points;
                before[^(i + 2)] = before[^(i + 1)] + groups[i].Players;
            }
            long end = Stopwatch.GetTimestamp();
            return new(points, before, end + Share * (end - begin));
        }

        public int Above(long points)
        {
            int place = Array.BinarySearch(Points, points);
            return (int)Before[place >= 0 ? place + 1 : ~place];
        }
    }
}
