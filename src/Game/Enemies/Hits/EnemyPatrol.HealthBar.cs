namespace Velbrand;

// The bar over him: what is left, and for a moment what he has just lost.
public sealed partial class EnemyPatrol
{
    private const float FullBar = 3;
    private const int FrameOrder = 34, BarOrder = 35, DividerOrder = 36;

    private static readonly Colour low = new(0.9f, 0.15f, 0.12f), usual = new(1, 0.82f, 0.15f);

    public Vector3 healthBarPosition;

    /// <summary>Length of the bar for one life.</summary>
    private float healthOffset;
    private bool isBarDivided;

    public Routine? damageBarFade => Loss?.Shrinking;

    private LossMark? Loss => damageTakenBar is { } piece ? field ??= new LossMark(this, piece) : null;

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
        if (HealthProgressBar is not { } bar)
            return;
        Vector3 before = bar.Node.Scale;
        float length = Math.Max(0, propertiesComponent.lives) * healthOffset;
        bar.Colour = length <= GameConstants.LOW_HEALTH_FILL_THRESHOLD * FullBar + 0.001f ? low : usual;
        bar.Node.Scale = before with { X = length };
        if (before.X <= length || damageTakenBar is not { } piece)
            return;
        // Two quick hits show both losses.
        Loss!.Show(before.X + Loss.Width - length);
        piece.Position = piece.Position with { X = bar.Bounds.Max.X };
    }

    public void HideDamageBar() => Loss?.Shrink();

    public void ResetDamageBar() => Loss?.Forget();

    public IEnumerator<Wait> FadeDamageBar() => Loss!.ShrinkAway();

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
