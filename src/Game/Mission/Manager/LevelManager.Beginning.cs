namespace Velbrand;

// What a mission remembers when it begins, and how long it has lasted.
public sealed partial class LevelManager
{
    // Game seconds: no pause counts, no computer that slept, and no clock that was set meanwhile
    /// <summary>When the play clock started.</summary>
    public long gamePlayTime;
    /// <summary>Seconds played before that.</summary>
    public long levelCompletionTime;
    /// <summary>Seconds of films since the play clock started.</summary>
    public int cutSceneTime;
    /// <summary>When the mission began, or went on.</summary>
    public long levelTimer;

    internal long Now => (long)World.Time.Now;

    /// <summary>From the beginning, also over checkpoints and days, but without the films.</summary>
    public long PlayedSeconds => levelCompletionTime + Now - gamePlayTime - cutSceneTime;

    /// <summary>What was played so far is counted, and the play clock starts anew.</summary>
    public void CountTime() => (levelCompletionTime, gamePlayTime, cutSceneTime) = (PlayedSeconds, Now, 0);

    /// <summary>
    /// Here alone is decided whether a mission goes on with what is saved. Any other knows nothing of it, and leaves it where it is until
    /// its own first checkpoint.
    /// </summary>
    private void Begin()
    {
        GameManager manager = GameManager.Instance;
        ReloadLevelSession saved = ReloadLevelSession.LoadFromSavedFile();
        bool goesOn = manager.ReloadGameplayFromSavePoint || saved.crossing?.layout == manager.CurrentBaseName;
        Player.levelSession = goesOn ? saved : new();
        levelCompletionTime = goesOn ? ReloadLevelSession.PlayedSeconds : 0;
        levelTimer = gamePlayTime = Now;
    }
}
