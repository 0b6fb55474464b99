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
        hero.IsPlayerInCombatMode = SomebodyAimsAt(hero.bounds.Centre);
    }

    /// <summary>Whether a living gunman stands below something that hangs in his storey.</summary>
    internal bool HasGunmanBelow(in Box thing)
    {
        foreach (QVEnemyPatrol gunman in qvEnemiesList)
            if (gunman is { Gone: false, isEnemyDied: false, Node.Place: var place } && place.X > thing.Min.X && place.X < thing.Max.X
                && place.Y < thing.Min.Y && place.Y > thing.Min.Y - Tower.Storey)
                return true;
        return false;
    }

    private bool SomebodyAimsAt(Vector2 hero)
    {
        foreach (QVEnemyPatrol gunman in qvEnemiesList)
            if (gunman is { Gone: false, isEnemyDied: false } && gunman.IsVisible() && gunman.PlayerVisibleToEnemy())
                return true;
        foreach (SentryGun gun in sentryGunsList)
            if (gun is { Gone: false, isSentryGunDied: false, isSentryGunHacked: false } && gun.IsVisible() && !gun.CheckForGround(hero))
                return true;
        foreach (WallTurret gun in wallTurretsList)
            if (gun is { Gone: false, isTurretDead: false, isTurretHacked: false } && gun.IsVisible() && !gun.CheckForGround(hero))
                return true;
        return false;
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
