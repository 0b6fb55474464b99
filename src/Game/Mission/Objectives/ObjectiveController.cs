namespace Velbrand;

/// <summary>
/// The objectives of the mission being played. Everything achieved in the mission is credited here, one step at a time; each finished objective is
/// worth a star. The counts live in the level's own records.
/// </summary>
/// <param name="showHint">Shows the current objective to the player.</param>
public sealed class ObjectiveController(Action showHint)
{
    private const string OwnBase = "BaseBuilder", SavedFile = "LocalDB/AllLevelObjectives.json";

    /// <summary>Null when the level has no record.</summary>
    public Objective[]? levelObjectives;
    /// <summary>The objective that the hint shows; every credited step moves it on.</summary>
    public int currentObjectiveIndex;
    public int levelStars;

    /// <summary>The objectives that come with the game, read when somebody asks for them.</summary>
    public GameObjectives ingameObjs
    {
        get
        {
            if (field is null)
                (field = new()).LoadObjectives();
            return field;
        }
    }

    /// <summary>What the last step counted for, until the player has seen its new count. A finished objective does not give way to another step.</summary>
    internal Objective? Credited { get; set; }

    /// <summary>What the hint tells the player to do: the current objective or, when that is done or out of reach, the first that is left.</summary>
    internal Objective? Next
    {
        get
        {
            Objective[] left = [.. (levelObjectives ?? []).Where(objective => !objective.IsDone && IsInReach(objective))];
            Objective? current = levelObjectives?.ElementAtOrDefault(currentObjectiveIndex);
            return left.Contains(current) ? current : left.FirstOrDefault();
        }
    }

    /// <summary>Takes the objectives of the current level; a resumed mission keeps its counts.</summary>
    public void Init(string LevelName)
    {
        GameManager manager = GameManager.Instance;
        levelStars = 0;
        currentObjectiveIndex = IsSecondPart(manager) ? 1 : 0;

        bool isOwnBase = LevelName == OwnBase || manager.levelStates.LevelType == LOADED_LEVEL_TYPE.BASE_BUILDER_PLAY_TEST;
        string code = isOwnBase ? OwnBase : manager.gameSessionHandler.currentLevel;
        levelObjectives = LevelManager.Instance?.raid?.TakeObjectives() ?? manager.owDataHolder.GetLevel(code)?.AllObjectives;
        ReloadLevelSession record = manager.gameSessionHandler.levelSession;
        if (manager.ReloadGameplayFromSavePoint || manager.extenedGamePlayLevel)
            GoBackTo(record);
        if (manager.ReloadGameplayFromSavePoint)
        {
            currentObjectiveIndex = record.objectiveIndex;
            LevelManager.Instance?.checkpointObjectiveIndex = currentObjectiveIndex;
        }
        else
            Note(record);
    }

    /// <summary>Credits one step to the first objective of that type.</summary>
    /// <param name="count">Each call is one step, whatever the count.</param>
    public void UpdateObjective(ObjectiveType type, int count = 1)
    {
        if (First(type) is not { IsDone: false } objective)
            return;
        objective.completedCount++;
        if (objective.IsDone)
            levelStars++;
        currentObjectiveIndex++;
        // A quiet kill is a kill, too, and the panel shows one of them.
        if (Credited is null || objective.IsDone || (Credited is { IsDone: false } && type != ObjectiveType.KillEnemy))
            Credited = objective;
        Note(GameManager.Instance.gameSessionHandler.levelSession);
        showObjective(objective);
    }

    public bool IsKillEnemyObjectiveCompleted() =>
        levelObjectives?.Any(objective => objective is { objectiveType: ObjectiveType.KillEnemy, IsDone: true }) ?? false;

    public ObjectiveType GetPrimaryObjectiveType() => levelObjectives is [var first, ..] ? first.objectiveType : ObjectiveType.kNone;

    /// <summary>No objective has to be reached to win a mission.</summary>
    public bool IsPrimaryObjectiveCompleted() => true;

    /// <summary>No mission ends because everything is done; the hero has to leave.</summary>
    public bool CheckIfObjectivesDone() => false;

    public void showObjective(Objective objective) => showHint();

    /// <summary>Reminds the player, a second later, of an objective that is left.</summary>
    public void ShowObjective() => GameManager.Instance.timeManager.AddTimer(1, () =>
    {
        if (levelObjectives?.Where(objective => !objective.IsDone).ToArray() is { Length: > 0 } left)
            showObjective(left[World.Current.Random.Next(left.Length)]);
    });

    public void addObjective(string name, int totalCount, ObjectiveType type, string desc, string brief) => AddObjectiveData(new Objective
    {
        name = name,
        totalCount = Math.Max(1, totalCount),
        objectiveType = type,
        description = desc,
        brief = brief,
    });

    // The list is replaced, not changed: the level's record in the master data keeps its own.
    public void AddObjectiveData(Objective obj) => levelObjectives = [.. levelObjectives ?? [], obj];

    public void ClearAllObjective() => levelObjectives = [];

    /// <summary>Whether enough guards are alive for the objective. Safes, cameras and alarms are not counted.</summary>
    public bool CanFinishObjective(Objective ob)
    {
        List<EnemyPatrol> guards = LevelManager.Instance?.enemyController.enemiesList ?? [];
        int alive = guards.Count(static guard => !guard.isEnemyDied);
        return ob.objectiveType switch
        {
            ObjectiveType.KillEnemy => alive >= guards.Count - ob.completedCount,
            ObjectiveType.StealthKill or ObjectiveType.KillUseingUmbrellaGun or ObjectiveType.KillUsingSentryGun
                or ObjectiveType.KillUsingShoeKnife or ObjectiveType.KillUsingBarrelExplosion => alive >= ob.totalCount - ob.completedCount,
            ObjectiveType.CollectAllSafes or ObjectiveType.DonotTriggerAlarm or ObjectiveType.DestroyCamera => false,
            _ => true,
        };
    }

    /// <summary>Writes the objectives that come with the game into the player's folder.</summary>
    public void SaveObjectives() => GameFiles.Persistent.WriteText(SavedFile, JsonFields.Write(ingameObjs));

    /// <summary>
    /// Whoever was noticed, has killed the guards in another way, or has spent all drums or guns, can no longer do what some objectives ask.
    /// </summary>
    private bool IsInReach(Objective objective) => objective.objectiveType switch
    {
        ObjectiveType.ExitUndetected => LevelManager.Instance?.playerController is not { isPlayerDetectedAtleaseOnce: true },
        ObjectiveType.DonotTriggerAlarm => LevelManager.Instance?.mainDriver is not { alarmsTriggered: true },
        ObjectiveType.CollectAllSafes or ObjectiveType.DestroyCamera => true,
        ObjectiveType.KillUsingBarrelExplosion => CanFinishObjective(objective)
            && World.Current.FindAll<BarrelGroup>(hidden: true).Exists(static drums => !drums.IsExploded()),
        ObjectiveType.KillUsingSentryGun => CanFinishObjective(objective)
            && LevelManager.Instance is { sentryGuns: var guns } && Array.Exists(guns, static gun => !gun.isSentryGunDied),
        // The computers with the cards are in the second part of the level.
        ObjectiveType.kGatherIntel => LevelManager.Instance?.rooms.Any(static computer => computer.canUpdateQuest) ?? true,
        _ => CanFinishObjective(objective),
    };

    private Objective? First(ObjectiveType type)
    {
        foreach (Objective objective in levelObjectives ?? [])
        {
            if (objective.objectiveType == type)
                return objective;
        }
        return null;
    }

    /// <summary>The second part of level 7 begins with the second objective.</summary>
    private static bool IsSecondPart(GameManager manager) =>
        manager.extenedGamePlayLevel || manager.IsInSecondPart;

    // The resume record gets every step, so that each checkpoint writes it.
    private void Note(ReloadLevelSession record)
    {
        record.objectiveCounts = [.. (levelObjectives ?? []).Select(objective => objective.completedCount)];
        record.objectiveIndex = currentObjectiveIndex;
    }

    /// <summary>Only what was done at the last checkpoint counts as done.</summary>
    public void GoBackTo(ReloadLevelSession record)
    {
        Credited = null;
        if (levelObjectives is null || levelObjectives.Length != record.objectiveCounts.Count)
            return;
        for (int i = 0; i < levelObjectives.Length; i++)
            levelObjectives[i].completedCount = record.objectiveCounts[i];
        levelStars = levelObjectives.Count(static objective => objective.IsDone);
    }
}
