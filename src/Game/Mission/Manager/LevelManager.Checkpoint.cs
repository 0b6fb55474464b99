namespace Velbrand;

// The data of the last checkpoint, and the way back to it.
public sealed partial class LevelManager
{
    /// <summary>A checkpoint was reached, in this run or before the mission was resumed.</summary>
    public bool HasActiveCheckPoint;
    public MissionCheckPoint? currentCheckPoint;
    /// <summary>Changed since the last checkpoint; a revive resets exactly these.</summary>
    public List<Node> levelObjectsFromCheckPoint = [];
    public List<ArmoryModel> levelArmoriesAtCheckPoint = [];
    public int playerArmorAtLevel;
    public int checkpointObjectiveIndex;

    /// <summary>Where the level puts the hero, wherever the mission goes on.</summary>
    internal Vector2 heroStart;

    private Carried carriedAtCheckPoint;
    /// <summary>Charges left for the glasses.</summary>
    private int chargesAtCheckPoint;

    /// <summary>An object whose state changes reports it here, so that a revive can undo it.</summary>
    public void AddCheckPointData(Node levelObject)
    {
        if (!levelObjectsFromCheckPoint.Contains(levelObject))
            levelObjectsFromCheckPoint.Add(levelObject);
    }

    /// <summary>The object changes now: a revive undoes that.</summary>
    public void NoteForRevive(IRemembered changed)
    {
        if (!HasActiveCheckPoint || levelObjectsFromCheckPoint.Contains(changed.Node))
            return;
        changed.Remember();
        AddCheckPointData(changed.Node);
    }

    /// <summary>The object changes for good: a revive undoes that, a resumed mission keeps it.</summary>
    public void NoteChange(IRecorded changed, DefenseSaveState end = DefenseSaveState.none)
    {
        // An endless run cannot be resumed.
        if (GameManager.Instance.isInfiniteLevel)
            return;
        NoteForRevive(changed);
        Player.levelSession.AddInterationOfTypeAtPosition(changed.Kind, changed.RecordedAt, end);
    }

    /// <summary>Records what the hero carries now, here and in the resume record.</summary>
    public void TakeSnapshot()
    {
        HasActiveCheckPoint = true;
        levelArmoriesAtCheckPoint = [.. Player.selectedArmories];
        Player.levelSession.playerWeaponInfo = [.. Player.selectedArmories];
        enemyController.NoteWhoHasGiven();
        if (playerController is { } hero)
            carriedAtCheckPoint = hero.carried;
        chargesAtCheckPoint = mainDriver?.GetARAmmoCount() ?? 0;
    }

    /// <summary>The hero lives again at the last checkpoint, and what changed since then is as it was.</summary>
    public void CreateNewPlayerFromCheckPoint()
    {
        ReloadLevelSession record = Player.levelSession;
        BringHeroBack();
        ForgetWhatChanged(record);
        if (Player.gameSession is { } session)
        {
            session.LevelRetryCount--;
            GameSession.SaveToFile(session);
        }
        GoOn(record);
    }

    private void BringHeroBack()
    {
        if (mainDriver is { } driver)
            driver.inTransitionToArMode = false;
        cameraController?.DisableARModeNoTransition();
        environmentalObjectsHandler.HandleResume();

        RestorePlayerPositionToCheckpoint();
        if (playerController is { HeroParent: { } parent } hero)
            hero.Node.Parent = parent;
        missionCompleted = hasFailed = IsNearlyWon = false;
        DialogueController.instance?.EnableHUD();
        // The hero may have been on his way out, or drowned.
        Controls.LetGo(this);
        playerController?.SetParametersAtCheckPoint();
        mainDriver?.lives?.ResetDamageBar();
    }

    private void ForgetWhatChanged(ReloadLevelSession record)
    {
        Player.selectedArmories = [.. levelArmoriesAtCheckPoint];
        mainDriver?.weaponSelectionScript?.ResetWeaponsAfterCheckpoint();
        LeaveSelfDestruction();
        cameraController?.BreakOff();
        ReviveObjectsAfterCheckpoint();
        record.ForgetSinceCheckpoint();
        TakeCountsFrom(record);
        GiveBackCarriedItems();

        enemyController.CheckForWoodenBoxBoundariesAfterReload();
        enemyController.RestoreAliveEnemiesHealth();
        enemyController.DestroySpawnEnemiesAfterCheckPointReload();
        foreach (CCCameraController camera in cameras)
            camera.ResetCameraSpawnLimitForTutorial();
        objectiveController.GoBackTo(record);
        objectiveController.currentObjectiveIndex = checkpointObjectiveIndex;
        if (Player.currentLevel is "L5" or "L10")
            enemyController.CheckAndDestroyVantrel();
    }

    private void GoOn(ReloadLevelSession record)
    {
        if (Player.currentLevel == "L1")
            mainDriver?.weaponSelectionScript?.weaponTutorialArrow?.Active = false;
        if (playerController is { } revived)
        {
            (revived.HasJumpBoots, revived.shootLearned) = (record.hasJumpBoots, record.shootLearned);
            // A hero who died in the room of the checkpoint does not enter it again, and would stand in the dark.
            World.RoomAt(revived.Node.Place)?.Node.Get<DarkRoomBehaviour>()?.RevealRoom();
        }
        DialogueController.instance?.currentDialogueIndex = record.dialogueIndex;
        mainDriver?.refreshLockables(false);
        mainDriver?.RewriteHint();
        cameraController?.Snap();
        mainDriver?.PlayLevelSounds();
        environmentalObjectsHandler.PlayLoopsAgain();
        gamePlayTime = Now;
    }

    /// <summary>Puts the hero at the last checkpoint.</summary>
    public void RestorePlayerPositionToCheckpoint()
    {
        if (playerController is not { } hero)
            return;
        Vector2 place = CheckpointPlace();
        hero.Node.Position = new Vector3(place, Depths.Hero);
        Later(0.8f, RestoreDepth);
    }

    /// <summary>
    /// The mission's record has the exact place, and so has the player's own record of the level. Otherwise the whole numbers of the session are used.
    /// </summary>
    private static Vector2 CheckpointPlace()
    {
        if (Player.levelSession.place is { X: not 0 } saved)
            return saved;
        GameSession? session = Player.gameSession;
        foreach (LevelModel? level in (LevelModel?[])[CampaignLevels.Current, GameManager.Instance.owDataHolder.GetLevel(Player.currentLevel)])
        {
            if (level is { checkPointPositionX: not 0 })
                return new Vector2(level.checkPointPositionX, level.checkPointPositionY);
        }
        return new Vector2(session?.genericCheckpointX ?? 0, session?.genericCheckPointy ?? 0);
    }

    // An interrupted ladder or vent may still pull the hero into its own depth.
    private void RestoreDepth()
    {
        if (playerController is { } hero)
            hero.Node.Position = hero.Node.Position with { Z = Depths.Hero };
    }

    private void LeaveSelfDestruction()
    {
        if (mainDriver is not { isSelfDestructionMode: true } driver)
            return;
        driver.isSelfDestructionMode = false;
        StopCountdown();
        driver.DisableCountDownTimer();
    }

    /// <summary>The full strength of the player's present armour.</summary>
    public static int FullArmour => GameManager.Instance.owDataHolder.GetArmoryLevelData(Constants.ARMOR)?.damage ?? 0;

    /// <summary>Guards killed and devices hacked since the last checkpoint do not count.</summary>
    public void TakeCountsFrom(ReloadLevelSession record)
    {
        stealthKills = record.stealthKillCount;
        computersHacked = record.computersHackedCount;
        enemiesKilled = record.enemiesKilledCount;
        numOfCCTVDetects = record.cctvDetectionCount;
        (guardsBefore, computersBefore) = (record.guardsBefore, record.computersBefore);
        playerController?.isPlayerDetectedAtleaseOnce = record.wasSeen;
        mainDriver?.alarmsTriggered = record.alarmTriggered;
    }

    private void GiveBackCarriedItems()
    {
        if (playerController is { } hero)
            (hero.carried, hero.armorPoints) = (carriedAtCheckPoint, playerArmorAtLevel);
        if (mainDriver is not { } driver)
            return;
        driver.SetARAmmoCount(chargesAtCheckPoint);
        if (driver.armorLifeProgress is { } bar && FullArmour > 0)
            bar.Fill = playerArmorAtLevel / (float)FullArmour;
        if (!driver.HasArmour)
            driver.playerArmor?.Active = false;
    }
}
