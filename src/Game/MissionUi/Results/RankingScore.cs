namespace Velbrand;

/// <summary>The score of a mission in the ranking: speed, thoroughness and stealth pay.</summary>
/// <param name="Seconds">Playing time, without the cut-scenes.</param>
/// <param name="Detections">How often cameras have seen the hero.</param>
public readonly record struct RankingScore(long Seconds, int OptimalTime, int Killed, int PointsForKill, int Deaths, int Detections, bool IsUnhurt)
{
    public long Time => OptimalTime + GameConstants.TIMEBONUS - Seconds;

    public int Kills => Killed * PointsForKill;

    public int DeathCost => Deaths * GameConstants.DEATHMULTIPLIER;

    public int DetectionCost => Detections * GameConstants.CCTVMULTIPLIER;

    public int Health => IsUnhurt ? GameConstants.HEALTHBONUS : 0;

    /// <summary>More than anybody can reach: no time at all, and more guards than any level has.</summary>
    public static long MostFor(int optimalTime, int pointsForKill) =>
        new RankingScore(0, optimalTime, Killed: 100, pointsForKill, Deaths: 0, Detections: 0, IsUnhurt: true).Final;

    public long Final => Math.Max(0, Time + Kills - DeathCost - DetectionCost + Health);
}
