namespace Velbrand;

/// <summary>A zone of the level in which the mission saves the hero's progress.</summary>
public sealed class MissionCheckPoint : Component, IRecorded
{
    // A hero who starts this near stands on the checkpoint from which he resumes.
    private const float Beside = 5, AboveOrBelow = 4;

    /// <summary>Already used.</summary>
    public bool finished;
    /// <summary>Only a mark that disappears when the hero touches it.</summary>
    public bool indicator;
    /// <summary>Appear once this one is reached: for whoever comes back to a crossing whose own checkpoint he has used.</summary>
    public Node[] objectsToEnable = [];
    /// <summary>The numbers of guards on whose ground it lies. It saves once they are dead: otherwise a retry would put the hero before them.</summary>
    public int[] guards = [];

    public override void Created() => Node.Layer = Layers.Trigger;

    public override void FirstFrame()
    {
        // A raid is lost with the hero: a checkpoint would promise another try.
        if (LevelManager.Instance is { raid: not null })
        {
            Node.Active = false;
            return;
        }
        GameManager manager = GameManager.Instance;
        // One that appears during the mission, where the hero already stands, has yet to save his progress.
        if (LevelManager.Instance is not { playerController: { Node.IsShown: false } hero } mission || manager.extenedGamePlayLevel
            || manager.owDataHolder.GetLevel(manager.gameSessionHandler.currentLevel) is null)
            return;
        var way = Vector2.Abs(hero.Node.Place - Node.Place);
        if (way.X >= Beside || way.Y >= AboveOrBelow)
            return;
        mission.currentCheckPoint = this;
        Node.Active = false;
    }

    public override void TouchBegan(in Contact contact)
    {
        if (!contact.IsHero())
            return;
        if (indicator)
            Node.Active = false;
        else if (!finished && LevelManager.Instance is { missionCompleted: false } mission && IsGroundWon(mission))
            Reach(mission);
    }

    /// <summary>The last of its guards may die while the hero is in the zone.</summary>
    public override void TouchStayed(in Contact contact)
    {
        if (guards.Length > 0)
            TouchBegan(contact);
    }

    private bool IsGroundWon(LevelManager mission)
    {
        // Others may go on fighting: the hero keeps what he has won, also if they beat him.
        if (guards.Length > 0 && mission.playerController is { isDead: true })
            return false;
        foreach (int guard in guards)
        {
            if (!IsDead(guard, mission.enemyController))
                return false;
        }
        return true;
    }

    private static bool IsDead(int number, EnemyController all)
    {
        foreach (EnemyPatrol guard in all.enemiesList)
        {
            if (guard.id == number)
                return guard.isEnemyDied;
        }
        // A guard who was dead already when the mission was resumed is not in the list, and in the first moments nobody is.
        return all.deadEnemyIndicesForResume.Contains(number);
    }

    /// <summary>A hacked computer or another checkpoint switches the zone on, a second later.</summary>
    public void EnabledCheckPointFromComputer() => Later(1, Show);

    private void Show() => Node.Active = true;

    InteractableType IRecorded.Kind => InteractableType.kCheckpoint;

    /// <summary>Once reached, the checkpoint stays so.</summary>
    void IRemembered.Undo()
    {
    }

    /// <summary>The last one reached is where the hero resumes. What had shown it may be about to do so again.</summary>
    void IRecorded.Redo(InteractableObject end)
    {
        LevelManager.Instance?.currentCheckPoint = this;
        CancelLater(Show);
        finished = true;
        ShowNext();
        Node.Active = false;
    }

    private void ShowNext()
    {
        foreach (Node next in objectsToEnable)
            next.Get<MissionCheckPoint>()?.EnabledCheckPointFromComputer();
    }

    private void Reach(LevelManager mission)
    {
        finished = true;
        GameManager.Instance.gameSessionHandler.levelSession.AddInterationOfTypeAtPosition(InteractableType.kCheckpoint, Node);
        mission.currentCheckPoint = this;
        mission.SaveCheckpoint(Node.Place);
        mission.mainDriver?.ShowCheckPointPopUp();
        AnalyticsManager.FireAnalyticsEvent($"{GameManager.Instance.currentLevelCode}_{Node.Name}", null);
        ShowNext();
        Node.Active = false;
    }
}
