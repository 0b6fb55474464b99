namespace Velbrand;

// The bar over him: what is left, and for a moment what he has just lost.
public sealed partial class EnemyPatrol
{
    private const float FullBar = 3, LossShown = 0.8f, LossFade = 1.5f;
    private const int FrameOrder = 34, BarOrder = 35, DividerOrder = 36;

    private static readonly Colour low = new(0.9f, 0.15f, 0.12f), usual = new(1, 0.82f, 0.15f);

    /// <summary>Length of the bar for one life.</summary>
    public float healthOffset;
    public Vector3 healthBarPosition;
    public Routine? damageBarFade;

    private bool isBarDivided;

    /// <summary>Hits on somebody without lives do nothing.</summary>
    /// <param name="damageCount">0 = as much as the hero's present attack does.</param>
    public void UpdateHealth(int damageCount)
    {
        if (propertiesComponent.lives <= 0)
            return;
        propertiesComponent.lives -= damageCount == 0 ? GetHealthDamageCount() : damageCount;
        UpdateHealthProgress();
    }

    public void UpdateHealthProgress()
    {
        CancelLater(HideDamageBar);
        damageBarFade?.Stop();
        damageBarFade = null;
        if (HealthProgressBar is not { } bar)
            return;
        Vector3 before = bar.Node.Scale;
        float length = Math.Max(0, propertiesComponent.lives) * healthOffset;
        bar.Colour = length <= GameConstants.LOW_HEALTH_FILL_THRESHOLD * FullBar + 0.001f ? low : usual;
        bar.Node.Scale = before with { X = length };
        if (before.X <= length || damageTakenBar is not { } loss)
            return;
        // Two quick hits show both losses.
        loss.Scale = before with { X = before.X + loss.Scale.X - length };
        loss.Position = loss.Position with { X = bar.Bounds.Max.X };
        if (Node.IsShown)
            Later(LossShown, HideDamageBar);
        else
            ResetDamageBar();
    }

    public void HideDamageBar()
    {
        if (Node.IsShown)
            damageBarFade = StartRoutine(FadeDamageBar());
        else
            ResetDamageBar();
    }

    public void ResetDamageBar()
    {
        CancelLater(HideDamageBar);
        damageBarFade?.Stop();
        damageBarFade = null;
        if (damageTakenBar is { } loss)
            loss.Scale = loss.Scale with { X = 0 };
    }

    public IEnumerator<Wait> FadeDamageBar()
    {
        if (damageTakenBar is not { } loss)
            yield break;
        for (float clock = 0; clock < LossFade; clock += World.Time.Delta)
        {
            loss.Scale = loss.Scale with { X = float.Lerp(loss.Scale.X, 0, clock / LossFade) };
            yield return Wait.Frame;
        }
        loss.Scale = loss.Scale with { X = 0 };
        damageBarFade = null;
    }

    private void SetUpHealthBar()
    {
        if (HealthPointsBg is not { } bed || HealthProgressBar is not { } bar)
            return;
        bar.Node.Scale = new(FullBar, 1, 1);
        bar.Node.LocalPosition = new(-1.23f, 0.075f, 0);
        bed.Scale = new(2, 1.5f, 1);
        healthBarPosition = bed.LocalPosition;
        healthOffset = FullBar / Math.Max(1, propertiesComponent.lives);
        bed.Get<PictureRenderer>()?.Order = FrameOrder;
        bar.Order = BarOrder;
        damageTakenBar?.Get<PictureRenderer>()?.Order = BarOrder;
        if (!isBarDivided)
            LevelManager.Instance?.PartitionHealthBar(propertiesComponent.lives, bed, DividerOrder);
        isBarDivided = true;
    }
}
