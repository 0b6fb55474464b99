namespace Velbrand;

// The mission once more.
public sealed partial class GameManager
{
    /// <summary>From its very beginning: level 7 from its first part, and without the checkpoint.</summary>
    public void RestartMission()
    {
        // The pause menu only holds what loops: it would go on after the next pause.
        SoundManager.Instance.StopAllSound();
        if (LevelManager.Instance is { } mission)
        {
            mission.missionCompleted = false;
            mission.enemyController.DeleteEnemies();
            mission.timeManager.Resume();
        }
        ReloadGameplayFromSavePoint = restoreFromCheckpoint = false;
        // The chapter that he has left at a checkpoint waits while he runs up the tower.
        if (!isInfiniteLevel)
            ReloadLevelSession.DeleteSavedFile();
        if (IsInSecondPart)
            currentBaseName = "Level7_1";
        LoadScene(SceneNames.Mission, currentBaseName, levelStates.LevelType, LoadTime.Mission);
    }
}
