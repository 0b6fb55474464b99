namespace Velbrand;

// Restarts the mission.
public sealed partial class GameManager
{
    /// <summary>Restarts from the very beginning: level 7 from its first part. A checkpoint on the disk stays until the new mission reaches its own.</summary>
    public void RestartMission()
    {
        LevelManager.Instance?.CreditWhatIsWon();
        // The pause menu only holds looping sounds: they would go on after the next pause.
        SoundManager.Instance.StopAllSound();
        TapSound.Play();
        if (LevelManager.Instance is { } mission)
        {
            mission.Leave();
            mission.enemyController.DeleteEnemies();
            mission.timeManager.Resume();
            // Finds and steps towards awards count all the same, and the new mission saves nothing before its first checkpoint.
            gameSessionHandler.SaveSoon();
        }
        ReloadGameplayFromSavePoint = restoreFromCheckpoint = false;
        if (IsInSecondPart)
            currentBaseName = "Level7_1";
        LoadScene(SceneNames.Mission, currentBaseName, levelStates.LevelType, LoadTime.Mission);
    }
}
