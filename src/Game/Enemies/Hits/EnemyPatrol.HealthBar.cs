namespace Velbrand;

// The health bar over a guard.
public sealed partial class EnemyPatrol
{
    /// <summary>How high the bar hangs over a guard on the floor, as a part of its usual height, and how long it takes there and back.</summary>
    private const float OverFloored = 0.6f, BarSinkTime = 0.25f;

    public Vector3 healthBarPosition;

    private EnemyBar? lifeBar;
    private Tween? barMove;

    public Routine? damageBarFade => lifeBar?.Loss?.Shrinking;

    /// <summary>Hits on a character without health do nothing.</summary>
    public void UpdateHealth(int damageCount)
    {
        if (propertiesComponent.lives <= 0)
            return;
        propertiesComponent.lives -= damageCount;
        UpdateHealthProgress();
    }

    public void UpdateHealthProgress() => lifeBar?.Show(propertiesComponent.lives);

    public void HideDamageBar() => lifeBar?.Loss?.Shrink();

    public void ResetDamageBar() => lifeBar?.Loss?.Forget();

    public IEnumerator<Wait> FadeDamageBar() => lifeBar!.Loss!.ShrinkAway();

    /// <summary>The bar follows the guard to the floor, and up again.</summary>
    /// <param name="delay">Seconds for which the guard still stands.</param>
    internal void MoveHealthBar(bool isDown, float delay = 0)
    {
        barMove?.Destroy();
        Vector3 place = isDown ? healthBarPosition with { Y = OverFloored * healthBarPosition.Y } : healthBarPosition;
        barMove = HealthPointsBg?.MoveLocalTo(place, BarSinkTime).After(delay);
    }

    private void SetUpHealthBar()
    {
        if (HealthPointsBg is not { } frame || HealthProgressBar is not { } fill)
            return;
        if (lifeBar is null)
            healthBarPosition = frame.LocalPosition;
        // A guard who died on the floor has his bar down there.
        barMove?.Destroy();
        frame.LocalPosition = healthBarPosition;
        fill.Node.LocalPosition = new(-1.23f, 0.075f, 0);
        lifeBar ??= new EnemyBar(this, fill, damageTakenBar);
        lifeBar.Begin(propertiesComponent.lives);
    }
}
