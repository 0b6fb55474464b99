namespace Velbrand;

// What the umbrella's shield can still take, while the hero holds it.
public sealed partial class WeaponSlide
{
    private const float BlinkTime = 0.2f;

    /// <summary>The parent of this image is the bar as a whole.</summary>
    public Image armourHealth = null!;
    public Sprite? usualArmour, lowArmour;

    /// <summary>The umbrella was hit. The player may have taken another weapon since its shot began.</summary>
    public void UpdateArmourHealth(int health)
    {
        if (SlotOf(Constants.UMBRELLAGUN) is not (>= 0 and var slot))
            return;
        ItemIn(slot).currentArmour = health;
        UpdateArmourHealthHUD();
    }

    private void SetArmourActive(bool status)
    {
        armourHealth.Node.Parent!.Active = status;
        if (status)
            UpdateArmourHealthHUD();
    }

    private void UpdateArmourHealthHUD()
    {
        if (equippedWeapon is not { maxArmour: > 0 } umbrella)
            return;
        float last = armourHealth.Fill;
        armourHealth.Fill = umbrella.currentArmour / umbrella.maxArmour;
        armourHealth.Sprite = armourHealth.Fill <= GameConstants.LOW_HEALTH_FILL_THRESHOLD ? lowArmour : usualArmour;
        if (armourHealth.Fill != last && Node.IsShown)
            StartRoutine(AnimateUmbrellaArmor());
    }

    private IEnumerator<Wait> AnimateUmbrellaArmor()
    {
        for (int i = 0; i < 4; i++)
        {
            yield return BlinkTime;
            armourHealth.Sprite = i % 2 == 0 ? lowArmour : usualArmour;
        }
        UpdateArmourHealthHUD();
    }
}
