/*
 * Finds out who fires this gun from what stands above it in the node tree, and builds the Aim for
 * the shot. Load tries the hero, a guard, a sentry gun, a wall turret and a chopper in that order,
 * and notes shooter and target in owner_c and target_c on the way. For the hero it also shows the
 * flash and plays the sound, so it belongs to firing and is no mere query.
 */
namespace Velbrand;

// Whose gun it is, and what follows from that.
public sealed partial class Gun
{
    /// <summary>
    /// PointBlank is measured sideways from the muzzle, in the direction the hero faces; Inside is
    /// a margin from the top and bottom of a guard's bounds.
    /// </summary>
    private const float PointBlank = 2, Inside = 0.5f;

    /// <summary>
    /// Returns null when no known owner is above the gun; owner_c and target_c then keep their
    /// earlier values.
    /// </summary>
    private Aim? Load(PlayerControl hero)
    {
        if (Node.GetAbove<PlayerControl>() is not null)
            return LoadForHero(hero);
        Vector2 muzzle = Flat(enemyGunPosition);
        if (Node.GetAbove<EnemyPatrol>() is { } guard)
        {
            (owner_c, target_c) = (guard.Node, guard.targetedToBarrel ? guard.targetBarrel : hero.Node);
            // The sign of the guard's scale tells which way he faces, and zero counts as right.
            return new(muzzle, Flat(guard.playerShootPosition), guard.Node.Scale.X >= 0, Layers.EnemyBullet);
        }
        if (Node.GetAbove<SentryGun>() is { } sentry)
        {
            (owner_c, target_c) = (sentry.Node, sentry.targetObject);
            return Burst(muzzle, Flat(sentry.targetPosition), Layers.SentryGunBullet, GameConstants.SENTRY_ROF);
        }
        if (Node.GetAbove<WallTurret>() is { } turret)
        {
            (owner_c, target_c) = (turret.Node, turret.targetObject);
            return Burst(muzzle, Flat(turret.targetPosition), Layers.WallTurretBullet, GameConstants.TURRET_ROF);
        }
        if (Node.GetAbove<Chopper>() is { } chopper)
        {
            (owner_c, target_c) = (chopper.Node, hero.Node);
            return new(muzzle, hero.PlayerBoxCollider.Bounds.Centre, false, Layers.WallTurretBullet);
        }
        return null;
    }

    /// <summary>
    /// Facing follows from the end point: a muzzle at X 5 and an end at 9 give right, while equal
    /// values give left.
    /// </summary>
    private static Aim Burst(Vector2 muzzle, Vector2 end, Layer layer, float interval) => new(muzzle, end, end.X > muzzle.X, layer, 4, interval);

    private Aim LoadForHero(PlayerControl hero)
    {
        (owner_c, target_c) = (hero.Node, hero.TargtedEnemy);
        EffectsManager? effects = hero.effectsManager;
        WeaponType weapon = hero.GetWeaponType(hero.usedWeapon);
        (Node? muzzle, EffectType flash, string sound, float spread) = weapon switch
        {
            WeaponType.AutomaticRiffle => (effects?.RifleEffect, EffectType.kRifle, "sfx_automaticrifle", 0.1f),
            WeaponType.UmbrellaGun => (effects?.UmbrellaGunEffect, EffectType.kUmbrellaGun, "sfx_umbrella_shoot", 0.15f),
            WeaponType.Gun when hero.shootHandSprites => (effects?.GunEffect, EffectType.kGun, "sfx_handgun2", 0.15f),
            _ => (effects?.GunEffect_anim, EffectType.kGunAnim, "sfx_handgun2", 0.15f),
        };
        effects?.ShowEffect(flash, true);
        Play(sound, spread);

        // He leads his hand to the height he chose, but follows a guard who walks on.
        Vector2 end = Flat(hero.shootTargetPos);
        // Without effects, or without a node for this flash, the shot starts at the gun's own
        // node.
        Vector2 start = (muzzle ?? Node).Place;
        if (hero.shootObject == "Enemy" && hero.TargtedEnemy?.Get<EnemyPatrol>() is { } guard)
        {
            // Facing right with the muzzle at X 10, a guard centred at 11 is only 1 ahead, less
            // than PointBlank. The shot then starts at the hero's own X and ends at muzzle height,
            // so it runs level. A guard behind the muzzle gives a negative distance and is treated
            // alike.
            end.X = guard.bounds.Centre.X;
            // Somebody who stands nearer than the muzzle is hit too.
            if ((end.X - start.X) * (hero.IsFacingRight ? 1 : -1) < PointBlank)
                (start.X, end.Y) = (hero.Node.Place.X, start.Y);
            // A level shot goes through him, not over a dog.
            if (MathF.Abs(end.Y - start.Y) < Level)
                start.Y = end.Y = Math.Clamp(start.Y, guard.bounds.Min.Y + Inside, MathF.Max(guard.bounds.Min.Y, guard.bounds.Max.Y - Inside));
        }
        // Facing is the hero's own, not worked out from the end point as in Burst.
        return new(start, end, hero.IsFacingRight, Layers.HeroBullet,
            weapon == WeaponType.AutomaticRiffle ? 3 : 1, GameConstants.ZUVEK_RIFLE_ROF);
    }
}
