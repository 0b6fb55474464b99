namespace Velbrand;

// Level 7 has two parts.
public sealed partial class LevelManager
{
    private int guardsBefore, computersBefore;

    /// <summary>
    /// Including those of the first part, and those who were dead when the mission was resumed. A boss counts only once he is dead:
    /// the first one escapes.
    /// </summary>
    public int GuardsInAll => guardsBefore + enemyController.enemiesList.Count(static guard => guard is not { IsBoss: true, isEnemyDied: false })
        + enemyController.deadEnemyIndicesForResume.Count;

    /// <summary>The report still counts guards who were removed.</summary>
    internal void Remember(int guards) => guardsBefore += guards;

    public int ComputersInAll => computersBefore + rooms.Count(static room => room.isComputer);

    /// <summary>Goes from the first part into the second.</summary>
    public void LoadExtendedLevel()
    {
        GameManager manager = GameManager.Instance;
        // The player has restarted the first part, or left, while the truck was starting.
        if (manager.IsLoading || componentLoader.extendedLevel is not { } next)
            return;
        manager.ReloadGameplayFromSavePoint = false;
        ReloadLevelSession record = Player.levelSession;
        record.interactables.Clear();
        (guardsBefore, computersBefore) = (GuardsInAll, ComputersInAll);
        SaveCheckpoint(playerController?.Node.Place ?? default, Crossing.From(this, next.Name));
        // Nobody dies in it any more while the doors close.
        missionCompleted = true;
        manager.LoadScene(SceneNames.Mission, next.Name, LOADED_LEVEL_TYPE.CAMPAIGN_MANUAL_LEVEL, LoadTime.Mission);
    }

    /// <summary>The hero has arrived. From now on this is a mission like all others, and its beginning a checkpoint.</summary>
    public void BeginSecondPart(Crossing crossing)
    {
        TakeCountsFrom(Player.levelSession);
        playerDeathCount = Player.gameSession?.playerDeathCount ?? 0;
        levelCompletionTime = crossing.seconds;
        mainDriver?.collectedIntel = Player.levelSession.intelBefore = crossing.intel;
        playerController?.ChangeExtendedGamePlayStatus();
        if (playerController is { } hero)
            SaveCheckpoint(hero.Node.Place);
    }
}
