namespace Velbrand;

/// <summary>The effects of one character: child objects, switched on and off by kind. Any of them may be missing.</summary>
public sealed class EffectsManager : Component
{
    /// <summary>Marks where the pool of blood belongs.</summary>
    public Node? BloodPoolObject;
    public Node? TwoSplitEffect, ExplosionDeathEffect, BloodSpillEffect, DashEffect, TurretDeathEffect;
    public Node? GunEffect, GunEffect_anim, RifleEffect, UmbrellaGunEffect, HealthEffect;
    public Node? ShoeKnifeSlashEffect, HitBloodEffect, StabEffect, SlashEffect, StealthStabEffect, StabOnGroundEffect, BHeadEffect;
    public Node? BloodPoolEffect, SpikeGroundEffect, SpikeWallEffect, SpikeCeilingEffect, AcidDrownEffect, SawBladeEffect;
    public Particles? BurnEffect;
    public Node? crushedBloodEffect;

    /// <summary>The burn that is fading.</summary>
    private Routine? disableBurn;

    public void ShowEffect(EffectType type, bool status)
    {
        if (type == EffectType.kBurn)
        {
            disableBurn?.Stop();
            disableBurn = null;
            BurnEffect?.Node.Active = status;
            if (status)
                BurnEffect?.Play();
            return;
        }
        Find(type)?.Active = status;
        if (type == EffectType.kBloodPool)
            AdjustBloodPoolEffectPosition();
    }

    /// <summary>Moves the pool of blood under its mark.</summary>
    public void AdjustBloodPoolEffectPosition()
    {
        if (BloodPoolEffect is { } pool && BloodPoolObject is { } mark)
            pool.LocalPosition = pool.LocalPosition with { X = mark.LocalPosition.X };
    }

    /// <summary>Switches the short effects off after a while; the caller starts it as a routine of its own.</summary>
    public IEnumerator<Wait> DisableEffects(float time)
    {
        yield return time;
        for (EffectType type = EffectType.kTwoSplit; type <= EffectType.kSawBlade; type++)
            if (type != EffectType.kBloodPool)
                Find(type)?.Active = false;
    }

    /// <summary>Whatever the character died of, its effects disappear.</summary>
    public void HideAll()
    {
        for (EffectType type = EffectType.kTwoSplit; type <= EffectType.kCrushed; type++)
            Find(type)?.Active = false;
    }

    /// <summary>Lets the burn fade; other effects have no fade.</summary>
    public void StopEffect(EffectType type, bool withChildren)
    {
        if (type != EffectType.kBurn || BurnEffect is null)
            return;
        BurnEffect.Stop();
        disableBurn = StartRoutine(DisableBurn(1));
    }

    public IEnumerator<Wait> DisableBurn(float delay)
    {
        yield return delay;
        BurnEffect?.Node.Active = false;
        disableBurn = null;
    }

    internal Node? Find(EffectType type) => type switch
    {
        EffectType.kTwoSplit => TwoSplitEffect,
        EffectType.kExplosionDeath => ExplosionDeathEffect,
        EffectType.kBloodSpill => BloodSpillEffect,
        EffectType.kDash => DashEffect,
        EffectType.kTurretDeath => TurretDeathEffect,
        EffectType.kGun => GunEffect,
        EffectType.kGunAnim => GunEffect_anim,
        EffectType.kRifle => RifleEffect,
        EffectType.kUmbrellaGun => UmbrellaGunEffect,
        EffectType.kHealth => HealthEffect,
        EffectType.kShoeKnifeSlash => ShoeKnifeSlashEffect,
        EffectType.kHitBlood => HitBloodEffect,
        EffectType.kStab => StabEffect,
        EffectType.kSlash => SlashEffect,
        EffectType.kStealthStab => StealthStabEffect,
        EffectType.KStabOnGround => StabOnGroundEffect,
        EffectType.kBHead => BHeadEffect,
        EffectType.kBloodPool => BloodPoolEffect,
        EffectType.kSpikeGround => SpikeGroundEffect,
        EffectType.kSpikeWall => SpikeWallEffect,
        EffectType.kSpikeCeiling => SpikeCeilingEffect,
        EffectType.kSawBlade => SawBladeEffect,
        EffectType.kAcidDrown => AcidDrownEffect,
        EffectType.kCrushed => crushedBloodEffect,
        _ => null,
    };
}
