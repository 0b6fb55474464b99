namespace Velbrand;

// The umbrella gun is open while he shoots: what comes from the front ends there, until the canopy is torn.
public sealed partial class QVPlayerControl
{
    private ArmoryModel? umbrellaGunModel;

    private ArmoryModel? Canopy => umbrellaGunModel ??= GetArmoryInSelectedArmories(Constants.UMBRELLAGUN);

    /// <returns>What comes through.</returns>
    private int BehindUmbrella(in Harm harm)
    {
        if (harm.From is not { } enemy || weaponType != QVWeaponType.UmbrellaGun || !isShooting || Canopy is not { armourHealth: > 0 } umbrella
            || (enemy.Place.X - Node.Place.X) * Ahead < 0)
            return harm.Damage;
        BulletPool.instance?.GetFX().Init(Muzzle, new(Ahead, 0), Node.Position.Z);
        return OpenUmbrella.Stop(umbrella, harm.Damage, isRocket: harm.Effect == EffectType.kExplosionDeath);
    }
}
