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

    public long Final => Math.Max(0, Time + Kills - DeathCost - DetectionCost + Health);
}
