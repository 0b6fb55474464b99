namespace Velbrand;

// One countdown on the screen for all guards who search.
public sealed partial class EnemyController
{
    private bool searchModeTimerStarted;

    /// <summary>A guard begins to search: the countdown starts, or is extended.</summary>
    public void ShowSearchModeTimerDisplay(float searchtime)
    {
        if (searchModeTimerStarted)
        {
            searchModeTimer = MathF.Max(searchModeTimer, searchtime);
            return;
        }
        searchModeTimerStarted = true;
        searchModeTimer = 0;
        foreach (EnemyPatrol guard in enemiesList)
            if (guard is { isEnemyDied: false, currentState: EnemyState.Search, propertiesComponent: { } properties }
                && searchModeTimer < properties.searchModeTime)
                searchModeTimer = properties.searchModeTime * properties.searchTimerFactor;
        Hud?.ShowSearchModeTimerText();
        Hud?.UpdateSearchModeTimerText(searchModeTimer);
    }

    public void CheckAndUpdateSearchModeTimer()
    {
        if (!searchModeTimerStarted)
            return;
        // Whoever searched may have found the hero, follow a mine, lie on the floor or be dead.
        if (LevelManager.Instance?.playerController is { IsPlayerInCombatMode: true }
            || !enemiesList.Exists(static guard => guard is { isEnemyDied: false, currentState: EnemyState.Search }))
            DisableSearchModeTimer();
        if (!searchModeTimerStarted || LevelManager.Instance is not { timeManager.IsPaused: false } || Hud is { showingCutscene: true })
            return;
        searchModeTimer -= Clock.Step;
        if (searchModeTimer <= 0)
            DisableSearchModeTimer();
        else
            Hud?.UpdateSearchModeTimerText(searchModeTimer);
    }

    /// <summary>Ends the countdown, unless a guard still searches.</summary>
    public void DisableSearchModeTimer()
    {
        if (enemiesList.Exists(static guard => guard is { isEnemyDied: false, currentState: EnemyState.Search, pauseTimers: false }))
            return;
        searchModeTimer = 0;
        searchModeTimerStarted = false;
        Hud?.DisableSearchModeTimerText();
    }

    private static MainDriver? Hud => LevelManager.Instance?.mainDriver;
}
