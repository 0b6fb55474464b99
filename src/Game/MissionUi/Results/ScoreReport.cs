namespace Velbrand;

/// <summary>The foot of the report: how the points for the ranking add up.</summary>
public sealed class ScoreReport : Component
{
    public Label timeCount = null!, timeScore = null!, enemiesKillCount = null!, enemiesKilledScore = null!, deathCount = null!, deathsScore = null!,
        cctvCount = null!, cctvScore = null!, healthBonusScore = null!, finalScore = null!;

    public void Show(RankingScore score)
    {
        timeCount.Text = $"{score.Seconds / 60:00}:{score.Seconds % 60:00}";
        timeScore.Text = Gain(score.Time);
        enemiesKillCount.Text = $"x{score.Killed}";
        enemiesKilledScore.Text = Gain(score.Kills);
        deathCount.Text = $"x{score.Deaths}";
        deathsScore.Text = Loss(score.DeathCost);
        cctvCount.Text = $"x{score.Detections}";
        cctvScore.Text = Loss(score.DetectionCost);
        healthBonusScore.Text = Gain(score.Health);
        finalScore.Text = Invariant.Text(score.Final);
    }

    private static string Gain(long points) => points > 0 ? $"+{points}" : Invariant.Text(points);

    private static string Loss(int points) => points > 0 ? $"-{points}" : Invariant.Text(points);
}
