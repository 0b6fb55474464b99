namespace Velbrand;

/// <summary>
/// The game's own service. It identifies a player by the name and code from the settings, and keeps his achievements in a file. His best
/// score goes to the game's server with the next save.
/// </summary>
public sealed class LocalSocialService : ISocialService
{
    public const string File = "Social.json";
    private const double Whole = 100;

    private SocialProfile? profile = Read();
    private bool isSignedOut;

    private static GameManager Manager => GameManager.Instance;

    private static UserInfo? User => Manager.gameSessionHandler?.userInfo;

    /// <summary>Another name and code on this machine mean another player.</summary>
    public SocialProfile? Player => !isSignedOut && profile is not null && profile.id == User?.thirdPartyUDId ? profile : null;

    public void SignIn(Action<bool> answer)
    {
        isSignedOut = false;
        if (User is { thirdPartyUDId.Length: > 0 } user && Player is null)
            Save(profile = new() { id = user.thirdPartyUDId });
        answer(Player is not null);
    }

    public void SignOut() => isSignedOut = true;

    /// <summary>There is only one ranking, so its name does not matter.</summary>
    public void ReportScore(long score, string leaderboard)
    {
        if (Manager.gameSessionHandler?.gameSession is not { } session || score <= session.leaderBoardScore)
            return;
        session.leaderBoardScore = score;
        Manager.gameSessionHandler.SaveAndUploadSession(updateToServer: true);
    }

    public void ReportProgress(string achievement, double percent)
    {
        if (Player is not { } player)
            return;
        // Achievements are never lost.
        player.achievements[achievement] = Math.Clamp(percent, player.achievements.GetValueOrDefault(achievement), Whole);
        Save(player);
    }

    public void Increment(string achievement, int steps) =>
        ReportProgress(achievement, (Player?.achievements.GetValueOrDefault(achievement) ?? 0) + steps);

    /// <summary>Does nothing: the achievements are already loaded.</summary>
    public void LoadAchievements()
    {
    }

    /// <summary>Does nothing: the list of awards contains its own descriptions.</summary>
    public void LoadAchievementDescriptions()
    {
    }

    public void ShowAchievements() => Manager.uiManager.CreateScreen("Achievements_Panel");

    public void ShowLeaderboard() => World.Current.FindFirst<MainMenu>()?.LeaderBoardButtonClick();

    private static SocialProfile? Read() =>
        GameFiles.Persistent.ReadSaved(File, static text => JsonFields.TryRead<SocialProfile>(text, out _, out _)) is { } text
            ? JsonFields.Read<SocialProfile>(text) : null;

    private static void Save(SocialProfile player) => GameFiles.Persistent.WriteText(File, JsonFields.Write(player));
}
