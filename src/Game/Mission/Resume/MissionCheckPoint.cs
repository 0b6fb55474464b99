namespace Velbrand;

/// <summary>A zone of the level in which the mission takes note of how far the hero is.</summary>
public sealed partial class MissionCheckPoint : Component, IRecorded
{
    // A hero who starts this near stands on the checkpoint from which he goes on.
    private const float Beside = 5, AboveOrBelow = 4;

    /// <summary>Used already.</summary>
    public bool finished;
    /// <summary>Only a mark that goes away when the hero touches it.</summary>
    public bool indicator;

    public override void Created() => Node.Layer = Layers.Trigger;

    public override void FirstFrame()
    {
        var manager = GameManager.Instance;
        if (LevelManager.Instance is not { playerController: { } hero } mission || manager.extenedGamePlayLevel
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
        if (contact.Other is not BoxCollider || contact.Other.Node.Layer != Layers.Hero)
            return;
        if (indicator)
            Node.Active = false;
        else if (!finished && LevelManager.Instance is { missionCompleted: false } mission)
            Reach(mission);
    }

    /// <summary>A hacked computer switches the zone on, a second later.</summary>
    public void EnabledCheckPointFromComputer() => Later(1, Show);

    private void Show() => Node.Active = true;

    InteractableType IRecorded.Kind => InteractableType.kCheckpoint;

    /// <summary>Once reached, it stays so.</summary>
    void IRemembered.Undo()
    {
    }

    /// <summary>A replayed hack may be about to show it again.</summary>
    void IRecorded.Redo(InteractableObject end)
    {
        CancelLater(Show);
        finished = true;
        Node.Active = false;
    }

    private void Reach(LevelManager mission)
    {
        finished = true;
        mission.levelObjectsFromCheckPoint.Clear();
        SaveProgress(mission);
        Tell(mission);
        mission.TakeSnapshot();
        mission.checkpointObjectiveIndex = mission.objectiveController.currentObjectiveIndex;
        mission.currentCheckPoint = this;
        mission.playerArmorAtLevel = mission.playerController?.armorPoints ?? 0;
        SaveResumeRecord(mission);
        AnalyticsManager.FireAnalyticsEvent($"{GameManager.Instance.currentLevelCode}_{Node.Name}", null);
        Node.Active = false;
    }

    /// <summary>Where to go on, in the player's own session.</summary>
    private void SaveProgress(LevelManager mission)
    {
        var manager = GameManager.Instance;
        var player = manager.gameSessionHandler;
        var code = manager.currentLevelCode;
        if (player.userInfo is { } user)
            user.currentLevel = Math.Max(0, Neutral.Int(code[(code.LastIndexOf('L') + 1)..]) - 1);
        if (player.gameSession is not { } session)
            return;
        if (session.episodeData.Find(episode => episode.objectCode == player.currentEpisode)?.AllLevels
            .Find(level => level.objectCode == player.currentLevel) is { } record)
            (record.checkPointPositionX, record.checkPointPositionY) = (Node.Place.X, Node.Place.Y);
        (session.genericCheckpointX, session.genericCheckPointy) = ((int)Node.Place.X, (int)Node.Place.Y);
        session.LevelRetryCount = manager.owDataHolder.masterValues?.LevelretryCount ?? 0;
        session.currentSavedLevelCode = code;
        session.playerDeathCount = mission.playerDeathCount;
        session.HardModePlayed = manager.hardLevelSelected;
        GameSession.SaveToFile(session);
    }

    private void Tell(LevelManager mission)
    {
        var canvas = mission.mainDriver?.Node ?? MainCanvas.MainCanvasInstance?.Node;
        var popUp = World.Resources.Load<Blueprint>("Prefabs/DevPrefabs/QuestPopUp")?.Build(parent: canvas);
        popUp?.GetBelow<QuestPopUp>(hidden: true)?.ShowQuestPopUp(Neutral.Upper(LocalizationManager.Instance.GetText("TL44")), "", "");
        SoundManager.Instance.PlayUISound("sfx_checkpoint_reached", 2, 1, 0, false);
    }

    /// <summary>All that a restart of the program needs to go on from here.</summary>
    private void SaveResumeRecord(LevelManager mission)
    {
        var manager = GameManager.Instance;
        var record = manager.gameSessionHandler.levelSession;
        if (mission.playerController is { } hero)
        {
            record.hasJumpBoots = hero.HasJumpBoots;
            record.shootLearned = hero.shootLearned;
            record.playerHealth = hero.GetPlayerLifes() - hero.armorPoints;
            record.playerArmor = hero.armorPoints;
            record.playerKeys = hero.keysCount;
            record.playerUsb = hero.flashDrivesCount;
        }
        record.dialogueIndex = DialogueController.instance?.currentDialogueIndex ?? record.dialogueIndex;
        if (mission.mainDriver is { } driver)
        {
            record.arButtonStatus = driver.arButton.Node.Active;
            record.arCount = driver.GetARAmmoCount();
        }
        record.AddInterationOfTypeAtPosition(InteractableType.kCheckpoint, Node);
        record.stealthKillCount = mission.stealthKills;
        record.computersHackedCount = mission.computersHacked;
        record.enemiesKilledCount = mission.enemiesKilled;
        record.cctvDetectionCount = mission.numOfCCTVDetects;
        if (manager.CurrentBaseName is not ("Level7_2" or "Level7_2_1"))
            record.extendedLevelGamePlay_L7 = false;
        ReloadLevelSession.SaveToFile(record);
    }
}
