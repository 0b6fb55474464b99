namespace Velbrand.Server;

/// <summary>A player's rank. Every launch of a game asks for it.</summary>
internal sealed class Standings(Database database)
{
    private readonly Recent<Count> scores = new(() => new(database.Read(static work => work.Rows(
        $"SELECT score, highest_level, COUNT(*) FROM players WHERE score > 0 GROUP BY score, highest_level ORDER BY score, highest_level",
        static row => (Together(row.GetInt64(0), row.GetInt64(1)), row.GetInt64(2))))));

    private readonly Recent<Count> week = new(() => new(database.Read(static work => work.Rows(
        $"SELECT weekly_honor, COUNT(*) FROM players WHERE week = {Week.Current} AND weekly_honor > 0 GROUP BY weekly_honor ORDER BY weekly_honor",
        static row => (row.GetInt64(0), row.GetInt64(1))))));

    /// <summary>1 is the first place. Of equal scores, the player further in the campaign ranks higher.</summary>
    public int RankByScore(long score, int highestLevel) => 1 + scores.Value.Above(Together(score, highestLevel));

    /// <summary>1 is the first place.</summary>
    public int RankInWeek(int points) => 1 + week.Value.Above(points);

    private static long Together(long score, long highestLevel) => (score << 16) + Math.Min(highestLevel, ushort.MaxValue);

    private sealed class Count
    {
        private readonly long[] points, above;

        /// <param name="groups">Points and the number of players who have them, the fewest points first.</param>
        public Count(List<(long Points, long Players)> groups)
        {
            points = [.. groups.Select(static group => group.Points)];
            above = new long[groups.Count + 1];
            for (int i = groups.Count - 1; i >= 0; i--)
                above[i] = above[i + 1] + groups[i].Players;
        }

        public int Above(long than)
        {
            int place = Array.BinarySearch(points, than);
            return (int)above[place >= 0 ? place + 1 : ~place];
        }
    }
}
