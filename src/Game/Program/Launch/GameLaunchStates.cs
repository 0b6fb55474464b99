namespace Velbrand;

/// <summary>The finished steps of the launch. The first scene waits for the splash and the server.</summary>
public sealed class GameLaunchStates
{
    public bool logoLoadingCompleted;
    public bool launchOperationsCompleted;
    public bool gameSceneLoaded;
    public bool splashLoadingCompleted;
}
