namespace Velbrand;

// What a mission remembers when it begins, and how long it has lasted.
public sealed partial class LevelManager
{
    // Game seconds: pauses, a sleeping computer and a changed clock do not count
    /// <summary>When the play clock started.</summary>
    public long gamePlayTime;
    /// <summary>Seconds played before the play clock started.</summary>
    public long levelCompletionTime;
    /// <summary>Seconds of cut-scenes since the play clock started.</summary>
    public int cutSceneTime;
    /// <summary>When the mission began, or went on.</summary>
    public long levelTimer;

    internal long Now => (long)World.Time.Now;

    /// <summary>From the beginning, across checkpoints and days, but without the cut-scenes.</summary>
    public long PlayedSeconds => levelCompletionTime + Now - gamePlayTime - cutSceneTime;

    /// <summary>Adds up what was played so far, and restarts the play clock.</summary>
    public void CountTime() => (levelCompletionTime, gamePlayTime, cutSceneTime) = (PlayedSeconds, Now, 0);

    /// <summary>
    /// Only here is it decided whether a mission resumes from the saved record. Any other mission ignores the record, and leaves it in place
    /// until its own first checkpoint.
    /// </summary>
    private void Begin()
    {
        GameManager manager = GameManager.Instance;
        ReloadLevelSession saved = ReloadLevelSession.LoadFromSavedFile();
        bool goesOn = manager.ReloadGameplayFromSavePoint || saved.crossing?.layout == manager.CurrentBaseName;
        Player.levelSession = goesOn ? saved : new();
        // Not yet in the menu: the program may end while the doors close.
        if (manager.ReloadGameplayFromSavePoint)
            Player.gameSession?.LevelRetryCount -= 1;
        levelCompletionTime = goesOn ? ReloadLevelSession.PlayedSeconds : 0;
        levelTimer = gamePlayTime = Now;
    }
}
