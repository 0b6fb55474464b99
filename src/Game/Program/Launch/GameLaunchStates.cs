namespace Velbrand;

/// <summary>What of the launch is over. The first scene waits for both the splash and the server.</summary>
public sealed class GameLaunchStates
{
    public bool logoLoadingCompleted;
    public bool launchOperationsCompleted;
    public bool gameSceneLoaded;
    public bool splashLoadingCompleted;
}
