namespace Velbrand;

/// <summary>The hero's health. The health lost by a hit stays marked behind the bar, and then shrinks away, like a <see cref="LossMark"/>.</summary>
public sealed class Lives : Component
{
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
            damageBarFade = StartRoutine(HideDamageBar(isHit ? LossMark.Stay : 0));
    }

    public void ResetDamageBar()
    {
        damageBarFade?.Stop();
        damageTakenBar.Fill = lifesProgressBar.Fill;
    }

    private IEnumerator<Wait> HideDamageBar(float delay)
    {
        yield return delay;
        for (float time = 0; time < LossMark.ShrinkTime; time += World.Time.Delta)
        {
            damageTakenBar.Fill = Maths.Mix(damageTakenBar.Fill, lifesProgressBar.Fill, Maths.Share(time / LossMark.ShrinkTime, World.Time.Delta));
            yield return Wait.Frame;
        }
        ResetDamageBar();
    }
}
