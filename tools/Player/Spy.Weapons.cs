namespace Velbrand.Player;

// What he fights with.
public sealed partial class Spy
{
    private const float DashLength = 34, LeastThrow = 14, LongestThrow = 45;

    /// <summary>A guard who takes many hits, and hits hard.</summary>
    private static bool IsTough(EnemyPatrol guard) => guard.propertiesComponent.lives > 200;

    /// <summary>For one of several, or a tough one, what is rare; the pistol for all others.</summary>
    private string? BestWeapon(EnemyPatrol guard)
    {
        if (!Hero.shootLearned)
            return null;
        float way = MathF.Abs(guard.Node.Place.X - X);
        bool isLevel = MathF.Abs(guard.Node.Place.Y - Y) < 2;
        bool isHard = IsTough(guard) || Mission.enemyController.enemiesList.Count(static other => other is { isEnemyDied: false, playerDetected: true }) > 1;
        if (isHard && isLevel && way is > LeastThrow and < LongestThrow && !Hero.isPaused && HasShots(Constants.GRENADE))
            return Constants.GRENADE;
        if (isHard && isLevel && way < DashLength && HasShots(ShoeKnife))
            return ShoeKnife;
        return (isHard ? (string[])[Rifle, Umbrella, Pistol] : [Pistol, Rifle, Umbrella]).FirstOrDefault(HasShots) ?? (HasShots(ShoeKnife) ? ShoeKnife : null);
    }

    private bool CanShoot(EnemyPatrol guard) =>
        Hero is { IsGunEquipped: true, shootLearned: true, availableAmmoCount: > 0 } && Hero.CanSeeEnemy(guard) && IsOnScreen(guard);

    private void Throw(EnemyPatrol guard)
    {
        hand.Tap(ToScreen(guard.Node.Place + Vector2.UnitY));
        game.Wait(1);
    }
}
