namespace Velbrand;

/// <summary>The hero's health. The health lost by a hit stays marked for a moment behind the bar, then shrinks away.</summary>
public sealed class Lives : Component
{
    private const float MarkTime = 0.8f, FadeTime = 1.5f;

    public Image lifesProgressBar = null!;

    /// <summary>As long as the bar was before the hit, and drawn behind it.</summary>
    public Image damageTakenBar = null!;
    public Sprite? usualFill, lowFill;

    private Routine? damageBarFade;

    public override void Disabled() => ResetDamageBar();

    /// <param name="lifePercentage">0 to 1.</param>
    public void UpdatePlayerLife(float lifePercentage)
    {
        damageBarFade?.Stop();
        bool isHit = lifePercentage < lifesProgressBar.Fill;
        lifesProgressBar.Fill = lifePercentage;
        lifesProgressBar.Sprite = lifePercentage <= GameConstants.LOW_HEALTH_FILL_THRESHOLD ? lowFill : usualFill;
        // Healed: the next loss is marked again, wherever the last one was.
        if (damageTakenBar.Fill <= lifePercentage || !IsRunning)
            ResetDamageBar();
        else
            damageBarFade = StartRoutine(HideDamageBar(isHit ? MarkTime : 0));
    }

    public void ResetDamageBar()
    {
        damageBarFade?.Stop();
        damageTakenBar.Fill = lifesProgressBar.Fill;
    }

    private IEnumerator<Wait> HideDamageBar(float delay)
    {
        yield return delay;
        for (float time = 0; time < FadeTime; time += World.Time.Delta)
        {
            damageTakenBar.Fill = Maths.Mix(damageTakenBar.Fill, lifesProgressBar.Fill, Maths.Share(time / FadeTime, World.Time.Delta));
            yield return Wait.Frame;
        }
        ResetDamageBar();
    }
}
