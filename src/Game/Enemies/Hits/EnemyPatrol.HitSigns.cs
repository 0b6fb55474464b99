namespace Velbrand;

// Words and splashes over a guard who was hit.
public sealed partial class EnemyPatrol
{
    private const float PraiseTime = 2;

    /// <summary>Readable whichever way the guard looks, and above his health bar, or below a bar that hangs high. One at a time.</summary>
    public void EnableCriticalHitTextPopUp(string text)
    {
        const float apart = 1.1f, high = 9;
        if (hitPointsText is not { Active: false } words)
            return;
        if (words.GetBelow<WorldText>(hidden: true) is { } label)
        {
            label.Text = text;
            label.Node.LocalPosition = new(0, healthBarPosition.Y + (healthBarPosition.Y > high ? -apart : apart) - PopUpHeight, 0);
        }
        words.Scale = new(IsFacingRight ? 1 : -1, 1, 1);
        words.Active = true;
        ShowTurnMark(false);
        Later(1.5f, DisableCriticalHitTextPopUp);
    }

    public void DisableCriticalHitTextPopUp()
    {
        hitPointsText?.Active = false;
        ShowTurnMark(true);
    }

    /// <summary>The mark over a guard whose turn it is has the place of the words: it waits for them.</summary>
    private void ShowTurnMark(bool isOn) => TurnIndicator?.Get<PictureRenderer>()?.On = isOn;

    /// <summary>Shown after a blow from behind that a big guard survives.</summary>
    public void EnableCriticalHitPopUp()
    {
        if (CriticalHit is not { Active: false } sign)
            return;
        string praise = LocalizationManager.Instance.GetText(propertiesComponent.lives > 0 ? "TL248" : "uiSilentKill").ToUpperInvariant();
        // The words and their dark edge.
        foreach (WorldText words in sign.GetAllBelow<WorldText>(hidden: true))
            words.Text = praise;
        sign.Scale = sign.Scale with { X = MathF.CopySign(sign.Scale.X, IsFacingRight ? 1 : -1) };
        sign.Active = true;
        // Right after a medikit both would be written over one another.
        player?.hideHealthText();
        LevelManager.Instance?.mainDriver?.MakeWayForPraise(PraiseTime);
        Later(PraiseTime, DisableCriticalHitPopUp);
    }

    public void DisableCriticalHitPopUp() => CriticalHit?.Active = false;

    /// <param name="source">Where the hit came from; null: from the hero.</param>
    public void SetEffectRotation(EffectType effectType, Node? source)
    {
        if (effectsManager is not { } effects || (effectType switch
            {
                EffectType.kTwoSplit => effects.TwoSplitEffect,
                EffectType.kTurretDeath => effects.TurretDeathEffect,
                EffectType.kShoeKnifeSlash => effects.ShoeKnifeSlashEffect,
                EffectType.kHitBlood => effects.HitBloodEffect,
                EffectType.kStab => effects.StabEffect,
                EffectType.kStealthStab => effects.StealthStabEffect,
                EffectType.KStabOnGround => effects.StabOnGroundEffect,
                _ => null,
            }) is not { } effect)
            return;
        bool isTurned = source is not null ? source.Place.X < Node.Place.X : player is { IsFacingRight: true };
        effect.Scale = effect.Scale with { X = MathF.CopySign(effect.Scale.X, IsFacingRight != isTurned ? 1 : -1) };
    }

    public void ShowShoeKnifeEffect() => ShowForASecond(EffectType.kShoeKnifeSlash);

    public void EnemyStabbed(Wound wound) => enemyBehaviour.EnemyStabbed(wound);

    public void EnemyMeleePunchedByPlayer(Wound wound) => enemyBehaviour.EnemyMeleePunchedByPlayer(wound);

    public void ShowCinematicEffect() => enemyBehaviour.ShowCinematicEffect();

    public void TriggerHadrikEnemyCinematicTurn() => enemyBehaviour.TriggerHadrikEnemyCinematicTurn();
}
