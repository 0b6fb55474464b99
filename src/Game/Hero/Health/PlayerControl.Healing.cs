/*
 * Presents a heal in two independent parts, effects with sound and a short-lived text, neither of
 * which changes the hero's health.
 */
namespace Velbrand;

// What is seen and heard when the hero gets health.
public sealed partial class PlayerControl
{
    public void ShowHealthAnimation()
    {
        effectsManager?.ShowEffect(EffectType.kHealth, true);
        Sound.Play("sfx_collect_medical");
        // In a close-up it would hide the faces.
        if (!IsInCloseUp)
            HealthGlow.Over(Node);
        AnalyticsManager.FireAnalyticsEvent("player_health", null);
    }

    public void showHealthReceivedPopUp(int life)
    {
        if (HealthUpdateText is not { } words || IsInCloseUp)
            return;
        words.Text = $"+{GameManager.Instance.owDataHolder.masterValues?.medikitHealth}";
        words.Node.Active = true;
        // Comes after the activation, since the scaling skips a text that is not shown.
        UpdateHealthUpdateTextScale();
        Later(2, hideHealthText);
    }

    public void UpdateHealthUpdateTextScale()
    {
        // Takes only the sign from the hero: 0.5 with the hero at -2 becomes -0.5.
        if (HealthUpdateText is { Node: { IsShown: true } words })
            words.Scale = words.Scale with { X = MathF.CopySign(words.Scale.X, Node.Scale.X) };
    }

    public void hideHealthText() => HealthUpdateText?.Node.Active = false;
}
