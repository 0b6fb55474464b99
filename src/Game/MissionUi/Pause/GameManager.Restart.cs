namespace Velbrand;

// Restarts the mission.
public sealed partial class GameManager
{
    /// <summary>Restarts from the very beginning: level 7 from its first part, and without the checkpoint.</summary>
    public void RestartMission()
    {
        // The pause menu only holds looping sounds: they would go on after the next pause.
        SoundManager.Instance.StopAllSound();
        if (LevelManager.Instance is { } mission)
        {
            mission.Leave();
            mission.enemyController.DeleteEnemies();
            mission.timeManager.Resume();
        }
        ReloadGameplayFromSavePoint = restoreFromCheckpoint = false;
        // The mission that the player left at a checkpoint waits while he plays the tower, or begins another one, be it in the same chapter.
        if (LevelManager.Instance is { HasActiveCheckPoint: true })
            ReloadLevelSession.DeleteSavedFile();
        if (IsInSecondPart)
            currentBaseName = "Level7_1";
        LoadScene(SceneNames.Mission, currentBaseName, levelStates.LevelType, LoadTime.Mission);
    }
}
