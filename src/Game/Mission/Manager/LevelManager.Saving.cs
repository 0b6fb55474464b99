namespace Velbrand;

// What a checkpoint saves: in memory for a retry, on disk for another day.
public sealed partial class LevelManager
{
    /// <param name="crossing">Set while the hero is between two parts of a level.</param>
    public void SaveCheckpoint(Vector2 place, Crossing? crossing = null)
    {
        levelObjectsFromCheckPoint.Clear();
        SaveProgress(place);
        TakeSnapshot();
        checkpointObjectiveIndex = objectiveController.currentObjectiveIndex;
        playerArmorAtLevel = playerController?.armorPoints ?? 0;
        SaveResumeRecord(place, crossing);
    }

    /// <summary>Where to go on, in the player's own session.</summary>
    private void SaveProgress(Vector2 place)
    {
        GameManager manager = GameManager.Instance;
        string code = manager.currentLevelCode;
        if (Player.userInfo is { } user)
            user.currentLevel = Math.Max(0, Invariant.Int(code[(code.LastIndexOf('L') + 1)..]) - 1);
        if (Player.gameSession is not { } session)
            return;
        if (CampaignLevels.Current is { } record)
            (record.checkPointPositionX, record.checkPointPositionY) = (place.X, place.Y);
        (session.genericCheckpointX, session.genericCheckPointy) = ((int)place.X, (int)place.Y);
        session.LevelRetryCount = manager.owDataHolder.masterValues?.LevelretryCount ?? 0;
        session.currentSavedLevelCode = code;
        session.playerDeathCount = playerDeathCount;
        GameSession.SaveToFile(session);
        // Otherwise a new player whose program is killed would have to start with the first cut-scene again.
        Player.SaveSettings();
    }

    /// <summary>Everything that a restarted program needs to go on from here.</summary>
    private void SaveResumeRecord(Vector2 place, Crossing? crossing)
    {
        ReloadLevelSession record = Player.levelSession;
        (record.level, record.place) = (GameManager.Instance.currentLevelCode, place);
        if (playerController is { } hero)
        {
            record.hasJumpBoots = hero.HasJumpBoots;
            record.shootLearned = hero.shootLearned;
            // Between two parts of a level the hero has just arrived, and still has to draw what he held.
            record.weaponInHand = hero.selectedWeapon ?? record.weaponInHand;
            record.playerHealth = hero.GetPlayerLifes() - hero.armorPoints;
            record.playerArmor = hero.armorPoints;
            record.carried = hero.carried;
            // A hack that was interrupted has to be paid for again on another day.
            record.carried.Drives += rooms.Sum(static room => room.DrivesPaid);
            record.wasSeen = hero.isPlayerDetectedAtleaseOnce;
        }
        record.dialogueIndex = DialogueController.instance?.currentDialogueIndex ?? record.dialogueIndex;
        record.isBeingRead = DialogueController.instance is { IsReadOnTheWay: true };
        if (mainDriver is { } driver)
        {
            record.arButtonStatus = driver.arButton.Node.Active;
            record.arCount = driver.GetARAmmoCount();
            record.alarmTriggered = driver.alarmsTriggered;
        }
        record.stealthKillCount = stealthKills;
        record.computersHackedCount = computersHacked;
        record.enemiesKilledCount = enemiesKilled;
        record.cctvDetectionCount = numOfCCTVDetects;
        (record.guardsBefore, record.computersBefore) = (guardsBefore, computersBefore);
        // The second part has guards of its own.
        record.guardsWithoutKeys = crossing is not null ? []
            : [.. enemyController.enemiesList.Where(static guard => guard.hadGivenAtCheckpoint).Select(static guard => guard.id)];
        record.crossing = crossing;
        record.isHard = GameManager.Instance.hardLevelSelected;
        record.extendedLevelGamePlay_L7 = crossing is not null || GameManager.Instance.IsInSecondPart;
        ReloadLevelSession.SaveToFile(record);
        ReloadLevelSession.PlayedSeconds = PlayedSeconds;
    }
}
