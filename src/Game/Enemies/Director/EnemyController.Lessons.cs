namespace Velbrand;

// The guards who take part in the lessons of the first two chapters, and the arrow that points at them. Lessons lists them.
public sealed partial class EnemyController
{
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

    /// <summary>A guard who was dead already when the mission was resumed is not in the list.</summary>
    public bool CheckTwoEnemiesDeadInLastCombatTutorial() =>
        DeadLastOpponents > 0 && !enemiesList.Exists(static guard => Lessons.IsLastOpponent(guard) && !guard.isEnemyDied);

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
