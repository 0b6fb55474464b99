namespace Velbrand.Bots;

// The choice of weapons.
public sealed partial class SkilledPlayer
{
    private const float DashLength = 34, LeastThrow = 14, LongestThrow = 45;

    /// <summary>A guard who takes many hits, and hits hard.</summary>
    private static bool IsTough(EnemyPatrol guard) => guard.propertiesComponent.lives > 200;

    /// <summary>Rare ammunition for groups and tough guards, the pistol for all others.</summary>
    private string? BestWeapon(EnemyPatrol guard)
    {
        // Some lessons hide the weapons: then the player does what they ask with the one in his hand.
        if (!Hero.shootLearned || Mission.mainDriver?.weaponSelectionScript is not { weaponSlots: [{ Node.IsShown: true }, ..] })
            return null;
        float way = MathF.Abs(guard.Node.Place.X - X);
        bool isLevel = MathF.Abs(guard.Node.Place.Y - Y) < 2;
        bool isHard = IsTough(guard) || Mission.enemyController.enemiesList.Count(static other => other is { isEnemyDied: false, playerDetected: true }) > 1;
        if (isHard && isLevel && way is > LeastThrow and < LongestThrow && !Hero.isPaused && HasShots(Constants.GRENADE))
            return Constants.GRENADE;
        if (isHard && isLevel && way < DashLength && HasShots(ShoeKnife) && HasFloorTo(guard.Node.Place.X))
            return ShoeKnife;
        return (isHard ? (string[])[Rifle, Umbrella, Pistol] : [Pistol, Rifle, Umbrella]).FirstOrDefault(HasShots)
            ?? (HasShots(ShoeKnife) ? ShoeKnife : Has(Constants.KNIFE) ? Constants.KNIFE : null);
    }

    /// <summary>A load over the guard, or a barrel beside him that is not near the hero.</summary>
    private Vector2? TrapFor(EnemyPatrol guard)
    {
        const float margin = 0.5f, blast = 7, safe = 12;
        if (!guns.Any(HasShots) || !guard.playerDetected)
            return null;
        float x = guard.Node.Place.X;
        foreach (ShootableProp load in game.World.FindAll<ShootableProp>())
            if (load.canShoot && load.bounds.Min.X + margin < x && x < load.bounds.Max.X - margin && load.bounds.Min.Y > guard.Node.Place.Y
                && load.bounds.Min.Y < guard.Node.Place.Y + 55 && MathF.Abs(load.bounds.Centre.X - X) > safe && IsInPicture(load.bounds.Centre)
                && !IsBehindSomething(load.bounds.Centre))
                return load.bounds.Centre;
        foreach (ExplosiveBarrel drums in game.World.FindAll<ExplosiveBarrel>())
            if (!drums.IsExploded() && drums.IsVisible() && Vector2.Distance(drums.parentBounds.Centre, guard.Node.Place) < blast
                && MathF.Abs(drums.parentBounds.Centre.X - X) > safe && IsInPicture(drums.parentBounds.Centre)
                && !IsBehindSomething(drums.parentBounds.Centre))
                return drums.parentBounds.Centre;
        return null;
    }

    /// <summary>The gun that is aiming at the hero, unless a guard is nearer.</summary>
    private Vector2? GunThatAims()
    {
        if (!guns.Any(HasShots))
            return null;
        foreach (DefenceGun gun in game.World.FindAll<DefenceGun>())
        {
            Vector2 place = gun switch { SentryGun sentry => sentry.GunBoxCollider.Bounds.Centre, WallTurret turret => turret.turretBoxCollider.Bounds.Centre, _ => gun.Node.Place };
            if (gun.IsAiming && IsInPicture(place) && !IsBehindSomething(place))
                return place;
        }
        return null;
    }

    private void Trigger(Vector2 trap)
    {
        if (Hero.selectedWeapon is { } held && guns.Contains(held) && HasShots(held))
            hand.Tap(ToScreen(trap));
        else
            Take(guns.First(HasShots));
    }

    private bool CanShoot(EnemyPatrol guard) => Hero is { IsGunEquipped: true, shootLearned: true, availableAmmoCount: > 0 }
        && (((Hero.CanSeeEnemy(guard) || guard.shootButton is { Node.IsShown: true }) && IsOnScreen(guard)) || IsOnButton(guard));

    /// <summary>The action button offers a shot at the guard, who may be out of the picture.</summary>
    private bool IsOnButton(EnemyPatrol guard) =>
        guard.shootButton is { } sign && Mission.singleActionController?.CurrentClickableObject == sign;

    private void Throw(EnemyPatrol guard)
    {
        hand.Tap(ToScreen(guard.Node.Place + Vector2.UnitY));
        game.Wait(1);
    }
}
