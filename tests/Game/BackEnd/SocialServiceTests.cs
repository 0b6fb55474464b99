/*
 * Checks how a GameCenterManager signs a player in through an ISocialService, and what
 * LocalSocialService keeps from one run to the next. The constructor brings the stage to the idle
 * main menu. Two tests hand the manager a SlowService, which answers only when told to; the third
 * uses the manager of the stage itself. The results of the sign-ins gather in one list, so its
 * length shows how often the callback ran.
 */
namespace Velbrand.Tests;

/// <summary>The way to a social gaming service, with one that answers when it likes, and with our own.</summary>
[Collection(ServerTests.Name)]
public sealed class SocialServiceTests : IDisposable
{
    private readonly LaunchStage stage = new() { HasMenu = true };
    private readonly List<bool> answers = [];

    public SocialServiceTests()
    {
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);
        // The flag is cleared between two launches, so that the second one runs without it and
        // ends idle in the menu.
        stage.Player.userInfo!.firstLaunch = false;
        stage.Launch();
        stage.Until(() => stage.Manager.IsIdleInMenu);
    }

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(true, GCStatus.AUTH_SUCCESS, "Maren")]
    [InlineData(false, GCStatus.AUTH_FAILED, "Before")]
    public void An_answer_in_time_counts_once(bool answer, GCStatus status, string name)
    {
        stage.Player.userInfo!.profileName = "Before";
        var service = new SlowService();
        GameCenterManager manager = new(service);
        manager.AuthenticateUser(answers.Add);
        service.Answer(answer);
        service.Answer(answer);
        // Neither the second answer nor the timeout may call back again: one more call would make
        // the list two long.
        stage.Pass(GameConstants.REQUEST_TIMEOUT + 1);
        Assert.Equal([answer], answers);
        Assert.Equal((status, name), (manager.gameCenterStatus, stage.Player.userInfo.profileName));
    }

    [Fact]
    public void A_login_does_not_wait_longer_than_a_request_may_take_and_a_late_answer_still_counts()
    {
        var service = new SlowService();
        GameCenterManager manager = new(service);
        manager.AuthenticateUser(answers.Add);
        // At scale 0 the game's scaled time stands still, so the sign-in has to time out by a
        // clock that does not depend on it.
        stage.World.Time.Scale = 0;
        stage.Pass(GameConstants.REQUEST_TIMEOUT + 1);
        Assert.Equal([false], answers);
        Assert.Equal(GCStatus.AUTH_FAILED, manager.gameCenterStatus);
        service.Answer(true);
        // The late answer changes the status and the id but does not call back again: the false
        // from the timeout is still the one entry.
        Assert.Equal((1, GCStatus.AUTH_SUCCESS, "social"), (answers.Count, manager.gameCenterStatus, manager.gameCenterId));
    }

    [Fact]
    public void Our_own_service_knows_who_has_a_name_and_a_code_and_shows_the_awards()
    {
        MainMenu menu = stage.World.FindFirst<MainMenu>()!;
        menu.ShowNativeAchievemnts();
        stage.Hand.Press("right/button");
        Assert.Equal(GCStatus.NONE, stage.Manager.gameCenterManager.gameCenterStatus);

        stage.Player.userInfo!.thirdPartyUDId = "of Maren";
        stage.Manager.gameCenterManager.AuthenticateUser(answers.Add);
        stage.Manager.gameCenterManager.UpdateAchievementWithScore("KSafes", 99);
        stage.Manager.gameCenterManager.IncrementAchievement("KSafes", 5);
        stage.Manager.gameCenterManager.ReportAchievementProgress("KSafes", 3);
        menu.ShowNativeAchievemnts();
        stage.Until(() => stage.World.FindFirst<AchievementsPanel>() is { IsRunning: true });
        Assert.Equal([true], answers);

        // What he has achieved waits for him when he signs out.
        stage.Manager.gameCenterManager.SignoutUser();
        Assert.False(stage.Manager.gameCenterManager.IsUserAuthenticated);
        stage.Manager.gameCenterManager.AuthenticateUser(null);

        // The next run still knows him, but not who plays here under another name.
        var service = new LocalSocialService();
        // A new object has to read back what the first one kept. The 15 is neither the sum of 99,
        // 5 and 3 nor the last of them.
        Assert.Equal(15, service.Player!.achievements["KSafes"]);
        stage.Player.userInfo.thirdPartyUDId = "of somebody else";
        // The same object answers null once the id has changed, so Player follows the current
        // thirdPartyUDId.
        Assert.Null(service.Player);
    }

    private sealed class SlowService : ISocialService
    {
        /// <summary>
        /// Stays set after an answer, so a test can answer twice. Before SignIn it is null, and
        /// Answer would throw.
        /// </summary>
        private Action<bool>? asked;

        public SocialProfile? Player { get; private set; }

        public void SignIn(Action<bool> answer) => asked = answer;

        public void Answer(bool isKnown)
        {
            // Player is set before the callback runs, so that the manager can already read name
            // and id inside it.
            Player = isKnown ? new() { id = "social", name = "Maren" } : null;
            asked!(isKnown);
        }

        public void SignOut() => Player = null;

        public void ReportScore(long score, string leaderboard)
        {
        }

        public void ReportProgress(string achievement, double percent)
        {
        }

        public void Increment(string achievement, int steps)
        {
        }

        public void LoadAchievements()
        {
        }

        public void LoadAchievementDescriptions()
        {
        }

        public void ShowAchievements()
        {
        }

        public void ShowLeaderboard()
        {
        }
    }
}
