namespace Velbrand;

// The gunmen of the endless tower fight independently; the director only has a list of them.
public sealed partial class EnemyController
{
    public List<QVEnemyPatrol> qvEnemiesList = [];

    /// <summary>The hero is in combat from the moment an enemy on the screen has him in sight.</summary>
    public void CheckAndUpdateGameCombatFlag()
    {
        if (LevelManager.Instance?.qvPlayerController is not { isDead: false, IsPlayerInCombatMode: false } hero)
            return;
        Vector2 middle = hero.bounds.Centre;
        hero.IsPlayerInCombatMode =
            qvEnemiesList.Exists(static gunman => gunman is { Gone: false, isEnemyDied: false } && gunman.IsVisible() && gunman.PlayerVisibleToEnemy())
            || sentryGunsList.Exists(gun => gun is { Gone: false, isSentryGunDied: false, isSentryGunHacked: false } && gun.IsVisible()
                && !gun.CheckForGround(middle))
            || wallTurretsList.Exists(gun => gun is { Gone: false, isTurretDead: false, isTurretHacked: false } && gun.IsVisible()
                && !gun.CheckForGround(middle));
    }

    /// <summary>A floor has been removed with everybody on it.</summary>
    public void ForgetWhoIsGone()
    {
        qvEnemiesList.RemoveAll(static one => one.Gone);
        sentryGunsList.RemoveAll(static one => one.Gone);
        wallTurretsList.RemoveAll(static one => one.Gone);
        explosiveBarrels.RemoveAll(static one => one.Gone);
        shootableProps.RemoveAll(static one => one.Gone);
    }
}
