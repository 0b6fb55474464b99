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
            || enemiesList.Find(static guard => guard is { id: 2, isEnemyDied: false }) is not { TutorialArrow: { Active: true } arrow } taught)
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

    public bool CheckForcedShootEnemyAlive() => enemiesList.Exists(static guard => Lessons.IsTarget(guard) && !guard.isEnemyDied);

    public bool CheckCombatTutorialEnemyAlive() => enemiesList.Exists(static guard => Lessons.IsFirstOpponent(guard) && !guard.isEnemyDied);

    public bool CheckTwoEnemiesAreAliveInLastCombatTutorial() => DeadLastOpponents == 0;

    public bool CheckTwoEnemiesDeadInLastCombatTutorial() => DeadLastOpponents == 2;

    private int DeadLastOpponents => enemiesList.Count(static guard => Lessons.IsLastOpponent(guard) && guard.isEnemyDied);

    public bool IsEnemyDead(int id) => enemiesList.Exists(guard => guard.id == id && guard.isEnemyDied);

    public void DisableStabTutorialStepForLastCombatTutorialInFirstLevel()
    {
        foreach (EnemyPatrol guard in enemiesList)
            if (Lessons.IsLastOpponent(guard))
                guard.showStabStep = false;
    }

    public void GetLevelTwoTutorialEnemies() => level2TutorialEnemies = enemiesList.FindAll(Lessons.IsMarksman);

    public bool CheckOnlyOneEnemyAliveInLeve2() => level2TutorialEnemies.Count(static guard => !guard.isEnemyDied) == 1;
}
