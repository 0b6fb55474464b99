namespace Velbrand;

/// <summary>What this launch is like, and whom it serves.</summary>
public sealed partial class GameManager
{
    /// <summary>The player; there from the set-up of the managers on.</summary>
    public GameSessionHandler gameSessionHandler = null!;
    /// <summary>The server's client; none in worlds that did not start with the launch.</summary>
    public OWApiHandler? owApiHandler;

    /// <summary>The first scene after the start has been loaded: from now on there is something to save.</summary>
    public bool gameLaunched;
    public bool isOfflineMode;
    /// <summary>This launch is offline, or the one before was.</summary>
    public bool isOfflineSessionSync;
    public string currentGameVersion = "";
    public string countryCode = "";
}
