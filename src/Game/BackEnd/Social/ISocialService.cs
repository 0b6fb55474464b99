namespace Velbrand;

/// <summary>A service that knows a player on all his machines, with his achievements and scores.</summary>
public interface ISocialService
{
    /// <summary>The player who is signed in; null: nobody.</summary>
    SocialProfile? Player { get; }

    /// <param name="answer">Called with whether the player is signed in.</param>
    void SignIn(Action<bool> answer);

    void SignOut();

    void ReportScore(long score, string leaderboard);

    /// <param name="achievement">The service's name for it.</param>
    /// <param name="percent">100 = achieved.</param>
    void ReportProgress(string achievement, double percent);

    void Increment(string achievement, int steps);

    void LoadAchievements();

    void LoadAchievementDescriptions();

    void ShowAchievements();

    void ShowLeaderboard();
}

public sealed class SocialProfile
{
    public string id = "";
    /// <summary>Empty when the service leaves the name to the game.</summary>
    public string name = "";

    /// <summary>Percent of each achievement.</summary>
    public Dictionary<string, double> achievements = [];
}
