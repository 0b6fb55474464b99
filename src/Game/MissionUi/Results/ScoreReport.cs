namespace Velbrand;

/// <summary>The foot of the report: how the points for the ranking add up.</summary>
public sealed class ScoreReport : Component
{
    public Label timeCount = null!, timeScore = null!, enemiesKillCount = null!, enemiesKilledScore = null!, deathCount = null!, deathsScore = null!,
        cctvCount = null!, cctvScore = null!, healthBonusScore = null!, finalScore = null!;

    /// <summary>Whoever takes long loses points for his time, too. A 0 in the colour of losses looks like a punishment.</summary>
    public Colour loss, nothing;

    public void Show(RankingScore score)
    {
        timeCount.Text = $"{score.Seconds / 60:00}:{score.Seconds % 60:00}";
        Write(timeScore, score.Time);
        enemiesKillCount.Text = $"x{score.Killed}";
        Write(enemiesKilledScore, score.Kills);
        deathCount.Text = $"x{score.Deaths}";
        Write(deathsScore, -score.DeathCost);
        cctvCount.Text = $"x{score.Detections}";
        Write(cctvScore, -score.DetectionCost);
        Write(healthBonusScore, score.Health);
        finalScore.Text = Invariant.Text(score.Final);
    }

    private void Write(Label label, long points)
    {
        label.Text = points > 0 ? $"+{points}" : Invariant.Text(points);
        if (points <= 0)
            label.Colour = points < 0 ? loss : nothing;
    }
}
