namespace Velbrand;

// Whose gun it is, and what follows from that.
public sealed partial class Gun
{
    private const float PointBlank = 2, Inside = 0.5f;

    private Aim? Load(PlayerControl hero)
    {
        if (Node.GetAbove<PlayerControl>() is not null)
            return LoadForHero(hero);
        Vector2 muzzle = Flat(enemyGunPosition);
        if (Node.GetAbove<EnemyPatrol>() is { } guard)
        {
            (owner_c, target_c) = (guard.Node, guard.targetedToBarrel ? guard.targetBarrel : hero.Node);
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

    private static Aim Burst(Vector2 muzzle, Vector2 end, Layer layer, float interval) => new(muzzle, end, end.X > muzzle.X, layer, 4, interval);

    private Aim LoadForHero(PlayerControl hero)
    {
        (owner_c, target_c) = (hero.Node, hero.TargtedEnemy);
        WeaponShot shot = ShotOf(hero.usedWeapon);
        Node? muzzle = Flash(hero.effectsManager, shot, hero.shootHandSprites);

        // The shot goes to the height that the hero aimed at, but follows a guard who walks on.
        Vector2 end = Flat(hero.shootTargetPos);
        Vector2 start = (muzzle ?? Node).Place;
        EnemyPatrol? guard = hero.shootObject == ShotAt.Enemy ? hero.TargtedEnemy?.Get<EnemyPatrol>() : null;
        if (guard is not null)
            end.X = guard.bounds.Centre.X;
        // A guard or a sentry gun nearer than the muzzle is hit too, and a hero who floats above a guard fires down.
        if ((end.X - start.X) * (hero.IsFacingRight ? 1 : -1) < PointBlank)
            (start.X, end.Y) = (hero.Node.Place.X, guard is not null && IsBeside(hero.bounds, guard.bounds) ? start.Y : end.Y);
        (start, end) = FreeWay(hero, guard, start, end);
        return new(start, end, hero.IsFacingRight, Layers.HeroBullet, shot.Bullets, GameConstants.ZUVEK_RIFLE_ROF);
    }

    /// <summary>
    /// A shot is offered along the line of sight. Where the edge of a floor is between the hero's hand and his target, the shot takes that line.
    /// </summary>
    /// <param name="guard">Null for a thing.</param>
    private static (Vector2 Start, Vector2 End) FreeWay(PlayerControl hero, EnemyPatrol? guard, Vector2 start, Vector2 end)
    {
        (Vector2 Start, Vector2 End) usual = Levelled(guard, start, end);
        if (!hero.CheckForObstruction(usual.Start, usual.End))
            return usual;
        (Vector2 eyes, Vector2 chest) = guard?.LineOfSight(hero) ?? (end, hero.Chest);
        (Vector2 Start, Vector2 End) seen = Levelled(guard, chest, eyes);
        return hero.CheckForObstruction(seen.Start, seen.End) ? usual : seen;
    }

    /// <summary>A level shot goes through the guard, not over a dog.</summary>
    private static (Vector2 Start, Vector2 End) Levelled(EnemyPatrol? guard, Vector2 start, Vector2 end)
    {
        if (MathF.Abs(end.Y - start.Y) < Level)
            end.Y = start.Y = guard is null ? start.Y
                : Math.Clamp(start.Y, guard.bounds.Min.Y + Inside, MathF.Max(guard.bounds.Min.Y, guard.bounds.Max.Y - Inside));
        return (start, end);
    }

    private static bool IsBeside(in Box one, in Box other) => one.Min.Y < other.Max.Y && other.Min.Y < one.Max.Y;

    /// <summary>Everything that is not a gun uses the pistol's shot.</summary>
    internal static WeaponShot ShotOf(string? weapon) => Weapons.InHand(weapon).Shot ?? Weapons.InHand(Constants.GUN).Shot!;

    /// <param name="isArmRaised">The hero's separate arm aims. False: the pistol flashes where the clip has his hand.</param>
    internal static EffectType FlashOf(WeaponShot shot, bool isArmRaised) =>
        shot.Flash == EffectType.kGun && !isArmRaised ? EffectType.kGunAnim : shot.Flash;

    /// <returns>Where the bullet leaves.</returns>
    private static Node? Flash(EffectsManager? effects, WeaponShot shot, bool isArmRaised)
    {
        EffectType flash = FlashOf(shot, isArmRaised);
        effects?.ShowEffect(flash, true);
        Play(shot.Sound, shot.Spread);
        return effects?.Find(flash);
    }
}
