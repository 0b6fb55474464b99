/*
 * Each method picks living guards by their present state and leaves the icon itself to the guard;
 * nothing is stored here.
 */
namespace Velbrand;

// Changes the icons of all guards together: with the hero's weapon, or when he leaps away.
public sealed partial class EnemyController
{
    public void CheckAndUpdateSelectedWeapon()
    {
        foreach (EnemyPatrol guard in enemiesList)
            if (guard is { isEnemyDied: false, playerDetected: true } && !guard.IsEnemyDisabled())
                guard.CheckAndEnablePlayerSelectedWeapon();
    }

    public void CheckAndEnableStabButtonAfterWeaponChange()
    {
        foreach (EnemyPatrol guard in enemiesList)
            if (guard is { isEnemyDied: false, IsEnemyFallDown: true })
                guard.CheckAndEnableStabButtonWhenEnemyFalldownOnGround();
        // Runs even when no guard lies on the floor, but not without a hero.
        if (LevelManager.Instance?.playerController is { } hero)
            Lessons.HeroChangesWeapon(hero);
    }

    public void DisableStealthKillStabButton()
    {
        // Only a button for a stab from behind goes; guards with another stabIndex are left as
        // they are.
        foreach (EnemyPatrol guard in enemiesList)
            if (guard is { isEnemyDied: false, stabIndex: StabIndex.FromBehind })
                guard.DisableStealthKillStabButton();
    }
}
