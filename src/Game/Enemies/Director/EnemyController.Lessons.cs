namespace Velbrand;

// The lessons of the first two chapters ask for single guards by their numbers, and point at them.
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
        if (GameManager.Instance.currentChapterIndex != 1 || LevelManager.Instance?.playerController is not { } hero || hero.weaponType == WeaponType.Gun
            || Living(2) is not { TutorialArrow: { Active: true } arrow } taught)
            return;
        taught.showStabStep = true;
        arrow.Active = false;
    }

    public void DisableStealthKillStabButton()
    {
        foreach (EnemyPatrol guard in enemiesList)
            if (guard is { isEnemyDied: false, stabIndex: 2 })
                guard.DisableStealthKillStabButton();
    }

    public void ShowTutorialArrow()
    {
        foreach (EnemyPatrol guard in enemiesList)
            if (guard is { isEnemyDied: false, playerDetected: true })
                guard.enemyBehaviour.ShowTutorialArrow();
    }

    public void DisableTutorialArrow()
    {
        foreach (EnemyPatrol guard in enemiesList)
            guard.enemyBehaviour.DisableTutorialArrow(false);
    }

    public void DisableTutorialArrowOnWeaponChange()
    {
        foreach (EnemyPatrol guard in enemiesList)
            guard.enemyBehaviour.DisableArrowOnWeaponChange();
    }

    /// <summary>The one whom the hero has to shoot.</summary>
    public bool CheckForcedShootEnemyAlive() => Living(4) is not null;

    public bool CheckCombatTutorialEnemyAlive() => Living(1) is not null;

    public bool CheckTwoEnemiesAreAliveInLastCombatTutorial() => !IsEnemyDead(2) && !IsEnemyDead(6);

    public bool CheckTwoEnemiesDeadInLastCombatTutorial() => IsEnemyDead(2) && IsEnemyDead(6);

    public bool IsEnemyDead(int id) => enemiesList.Exists(guard => guard.id == id && guard.isEnemyDied);

    public void DisableStabTutorialStepForLastCombatTutorialInFirstLevel()
    {
        foreach (EnemyPatrol guard in enemiesList)
            if (guard.id is 2 or 6)
                guard.showStabStep = false;
    }

    public void GetLevelTwoTutorialEnemies() => level2TutorialEnemies = enemiesList.FindAll(static guard => guard.id is 8 or 9 or 14);

    public bool CheckOnlyOneEnemyAliveInLeve2() => level2TutorialEnemies.Count(static guard => !guard.isEnemyDied) == 1;

    private EnemyPatrol? Living(int id) => enemiesList.Find(guard => guard.id == id && !guard.isEnemyDied);
}
