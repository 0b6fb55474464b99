namespace Velbrand;

// The umbrella gun is open while the hero shoots, and stops hits from the front until its canopy is torn.
public sealed partial class QVPlayerControl
{
    private ArmoryModel? umbrellaGunModel;

    private ArmoryModel? Canopy => umbrellaGunModel ??= GetArmoryInSelectedArmories(Constants.UMBRELLAGUN);

    /// <returns>The damage that comes through.</returns>
    private int BehindUmbrella(in Harm harm)
    {
        if (harm.From is not { } enemy || weaponType != QVWeaponType.UmbrellaGun || !isShooting || Canopy is not { armourHealth: > 0 } umbrella
            || (enemy.Place.X - Node.Place.X) * Ahead < 0)
            return harm.Damage;
        BulletPool.instance?.GetFX().Init(Muzzle, new(Ahead, 0), Node.Position.Z);
        return OpenUmbrella.Stop(umbrella, harm.Damage, isRocket: harm.Effect == EffectType.kExplosionDeath);
    }
}
