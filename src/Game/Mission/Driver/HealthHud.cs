namespace Velbrand;

/// <summary>The hero's health and armour at the edge of the screen, and the red frame when he is hurt.</summary>
public sealed class HealthHud : HudPart
{
    private const float HurtFade = 1;

    public Lives? lives;
    public Node? playerArmor, playerHealthGlow, healthBarPartitioner_prefab;
    public Image? armorLifeProgress;
    public CanvasGroup hurtEffect = null!;

    /// <summary>The hero has found the armour.</summary>
    public bool armorUnlocked;

    private Tween? hurtEffectFade;

    /// <summary>In the second chapter the hero has no armour before he finds it.</summary>
    internal bool HasArmour => armorUnlocked || Manager.currentChapterIndex != 2;

    public void ShowHurtEffect(int damageTaken)
    {
        if (damageTaken <= 0)
            return;
        hurtEffect.Alpha = 1;
        playerHealthGlow?.Active = true;
        HideHurtEffect();
        if (Session.userInfo is { vibrationOn: true })
            Device.Vibrate?.Invoke();
    }

    public void HideHurtEffect()
    {
        hurtEffectFade?.Destroy();
        hurtEffect.Node.Active = true;
        hurtEffectFade = hurtEffect.FadeTo(0, HurtFade).Ease(Ease.Linear).Then(() =>
        {
            hurtEffect.Node.Active = false;
            playerHealthGlow?.Active = false;
        });
    }

    /// <summary>Divides a bar on the screen: one line after each full part.</summary>
    public void PartitionHealthBar(float totalHP, Node parent)
    {
        const float part = GameConstants.HEALTH_SPLIT_THRESHOLD;
        if (healthBarPartitioner_prefab is not { } template)
            return;
        for (float health = part; health < totalHP; health += part)
        {
            Node line = template.Copy(parent);
            line.Active = true;
            Area area = line.Area!;
            (area.AnchorMin, area.AnchorMax, area.Pivot) = (new(health / totalHP, 0), new(health / totalHP, 1), new(0.5f));
            (area.AnchoredPosition, area.ExtraSize) = (Vector2.Zero, new(3, 0));
        }
    }
}
