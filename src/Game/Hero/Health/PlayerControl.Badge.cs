/*
 * Keeps the hero's health and armour displays in step with his numbers. SetUpHealthBar builds the
 * LifeBar once. After that, code that changes lifes calls UpdateHealth to redraw both health bars,
 * as AddLife does. Until the LifeBar exists, calls meant for it or its loss mark do nothing.
 */
namespace Velbrand;

// The bar over the hero's head and the one on the screen. The health lost by a hit stays marked for a moment.
public sealed partial class PlayerControl
{
    private LifeBar? lifeBar;

    public Routine? damageBarFade => lifeBar?.Loss?.Shrinking;

    /// <summary>Called once the hero's health is known.</summary>
    public void SetUpHealthBar()
    {
        // A call that comes before both nodes are there changes nothing, so a later one can still
        // build the bar.
        if (lifeBar is not null || HealthProgressBar is not { } fill || HealthPointsBg is not { } badge)
            return;
        healthBarPosition = badge.LocalPosition;
        lifeBar = new LifeBar(this, fill, damageTakenBar, totalLives);
        Mission?.PartitionHealthBar(totalLives, badge, 34);
        if (Mission?.mainDriver is { lives.lifesProgressBar: { } bar } driver)
            driver.PartitionHealthBar(totalLives, bar.Node);
        UpdateHealth(false);
    }

    public void AddArmorToPlayer()
    {
        int full = LevelDataOf(Constants.ARMOR)?.damage ?? 0;
        if (full <= 0)
            return;
        armorPoints = GameManager.Instance.extenedGamePlayLevel ? GameManager.Instance.lv7PlayerArmor : full;
        // The fill for each point comes from full even when lv7PlayerArmor sets the points: with
        // full 500 and 250 points the bar starts at 250 * 0.002 = 0.5.
        armoryProgressOffset = 1f / full;
        if (Mission?.mainDriver is not { } driver)
            return;
        driver.playerArmor?.Active = true;
        driver.armorLifeProgress?.Fill = armoryProgressOffset * armorPoints;
        if (driver.armorLifeProgress is { } bar && bar.Node.ChildCount == 0)
            driver.PartitionHealthBar(full, bar.Node);
        driver.armorUnlocked = true;
    }

    /// <param name="deductHealth">Not used: the bars remember what they showed.</param>
    public void UpdateHealth(bool deductHealth)
    {
        lifeBar?.Show(lifes);
        // Without the cast, 750 of 1500 would be divided as integers and show 0 instead of 0.5.
        Mission?.mainDriver?.lives?.UpdatePlayerLife((float)lifes / totalLives);
    }

    public void HideDamageBar() => lifeBar?.Loss?.Shrink();

    public void ResetDamageBar() => lifeBar?.Loss?.Forget();

    public void UpdateHealthUpdateTextScale()
    {
        // Keeps the text's own size and takes only the sign from the hero: 0.5 becomes -0.5 while
        // his scale is negative. Hidden text is skipped, so it has to be activated first.
        if (HealthUpdateText is { Node: { IsShown: true } words })
            words.Scale = words.Scale with { X = MathF.CopySign(words.Scale.X, Node.Scale.X) };
    }

    public void AddLife(int life)
    {
        // At full health nothing is added or counted as collected. Otherwise the sum is capped:
        // 1400 + 200 of 1500 gives 1500.
        if (lifes < totalLives)
        {
            Mission?.UpdateAnalyticsData("HealthCollected", 1);
            lifes = Math.Min(totalLives, lifes + life);
        }
        UpdateHealth(false);
    }

    public void ShowHealthAnimation()
    {
        effectsManager?.ShowEffect(EffectType.kHealth, true);
        Sound.Play("sfx_collect_medical");
        HealthGlow.Over(Node);
        AnalyticsManager.FireAnalyticsEvent("player_health", null);
    }

    public void showHealthReceivedPopUp(int life)
    {
        if (HealthUpdateText is not { } words)
            return;
        words.Text = $"+{GameManager.Instance.owDataHolder.masterValues?.medikitHealth}";
        words.Node.Active = true;
        UpdateHealthUpdateTextScale();
        Later(2, hideHealthText);
    }

    public void hideHealthText() => HealthUpdateText?.Node.Active = false;
}
