namespace Velbrand;

// The words over the hero's head, and the direction of his effects.
public sealed partial class PlayerControl
{
    private const float Loud = 2, OverHead = 8.4f, OverTurnMark = 10.8f, OverBars = 11, UnderFeet = -2;

    /// <param name="text">Null: "out of ammunition".</param>
    public void EnableOutOfAmmoPopUp(string? text)
    {
        if (weaponType == WeaponType.Knife || OutOfAmmo is not { Active: false } words)
            return;
        words.Get<WorldText>()?.Text = text ?? LocalizationManager.Instance.GetText("TL240");
        words.LocalPosition = new(0, inCombatMode ? OverTurnMark : OverHead, 0);
        Show(words);
        Later(2, DisableOutOfBulletsTextPopUp);
    }

    /// <summary>
    /// Shows what the player has to do now: over the hero's head, or below him while he hangs in the air, where signs and the clock are near his
    /// head.
    /// </summary>
    /// <param name="key">Key of the text.</param>
    public void ShowWords(string key)
    {
        if (OutOfAmmo is not { } words)
            return;
        words.Get<WorldText>()?.Text = LocalizationManager.Instance.GetText(key);
        Show(words);
        // Larger, to be read in the heat of a fight.
        words.Scale *= Loud;
        words.LocalPosition = new(0, isPaused ? UnderFeet : OverBars, 0);
        CancelLater(DisableOutOfBulletsTextPopUp);
        Later(3, DisableOutOfBulletsTextPopUp);
    }

    public void DisableOutOfBulletsTextPopUp() => OutOfAmmo?.Active = false;

    public void EnableTargetMissedTextPopUp()
    {
        if (TargetMissedTextPopUp is not { } words)
            return;
        Show(words);
        Later(0.5f, DisableTargetMissedTextPopUp);
        Sound.Play("sfx_gunshot_target_miss");
    }

    public void DisableTargetMissedTextPopUp() => TargetMissedTextPopUp?.Active = false;

    /// <param name="source">Where the blow came from; null: the way the hero looks.</param>
    public void SetEffectRotation(EffectType effectType, Node? source)
    {
        if (effectsManager is not { } effects || (effectType switch
            {
                EffectType.kTwoSplit => effects.TwoSplitEffect,
                EffectType.kTurretDeath => effects.TurretDeathEffect,
                EffectType.kGun => effects.GunEffect,
                EffectType.kRifle => effects.RifleEffect,
                EffectType.kHitBlood => effects.HitBloodEffect,
                EffectType.kSpikeWall => effects.SpikeWallEffect,
                _ => null,
            }) is not { } effect)
            return;
        bool isFromLeft = source is not null && source.Place.X < Node.Place.X, isForward = IsFacingRight != isFromLeft;
        effect.Scale = effect.Scale with { X = MathF.CopySign(effect.Scale.X, isForward ? 1 : -1) };
    }

    /// <summary>The hero has nothing left but his fists.</summary>
    public void UpdateHandActionIconInHud() => TakeWithoutBar(Constants.HAND_ACTIONS, WeaponType.HandAction);

    public void UpdateKnifeInHud() => TakeWithoutBar(Constants.KNIFE, WeaponType.Knife);

    private void TakeWithoutBar(string weapon, WeaponType type)
    {
        Mission?.mainDriver?.UpdateSelectedWeaponInHUd(World.Resources.Load<Sprite>($"Sprites/icons/Hud_Icons/{weapon}_hud_1"), false, true);
        weaponType = type;
        selectedWeapon = weapon;
    }

    /// <summary>Turned so that they can be read, whichever way the hero looks.</summary>
    private void Show(Node words)
    {
        words.Scale = new(IsFacingRight ? 1 : -1, 1, 1);
        words.Active = true;
    }
}
