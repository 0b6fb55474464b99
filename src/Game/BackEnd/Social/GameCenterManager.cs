/*
 * Signs the player in to a social service and passes scores, achievements and screen requests on
 * to it. AuthenticateUser keeps the caller's callback and starts a time limit. Take, with the
 * service's answer, or GiveUp, when time runs out, then sets gameCenterStatus and hands the result
 * to the callback through Answer. Some calls depend on that status, others on whether the service
 * has a player at that moment, so the two can differ.
 */
namespace Velbrand;

public enum GCStatus
{
    NONE = 1,
    AUTH_SUCCESS = 2,
    AUTH_FAILED = 3,
}

/// <summary>The game's access to a social gaming service: the player's name there, his achievements, and the service's own screens.</summary>
public sealed class GameCenterManager(ISocialService service)
{
    private const double UsualProgress = 10;

    public static int prog;

    public GCStatus gameCenterStatus = GCStatus.NONE;
    public string gameCenterId = "";
    public string testGameCenterName = "";

    private Action<bool>? waiting;
    private Routine? timeOutCoroutine;

    public GameCenterManager() : this(new LocalSocialService())
    {
    }

    /// <summary>
    /// Asked anew at each read: with LocalSocialService it turns false as soon as the user's
    /// thirdPartyUDId no longer matches the profile.
    /// </summary>
    public bool IsUserAuthenticated => service.Player is not null;

    /// <param name="callback">Called once, at the latest after some seconds without an answer.</param>
    public void AuthenticateUser(Action<bool>? callback)
    {
        waiting = callback;
        timeOutCoroutine?.Stop();
        // Must start before SignIn: LocalSocialService answers within that call, and Take can only
        // stop a routine that is already stored. Otherwise the limit would run on and turn a
        // success into AUTH_FAILED.
        timeOutCoroutine = GameManager.Instance.StartRoutine(GiveUp());
        if (IsUserAuthenticated)
            Take(true);
        else
            service.SignIn(Take);
    }

    public void SignoutUser() => service.SignOut();

    public void ReportLeaderboardScore(long score, string leaderboardID) => service.ReportScore(score, leaderboardID);

    public void ShowLeaderBoardDeafultUI() => service.ShowLeaderboard();

    public void ReportAchievementProgress(string achievementID, double progress)
    {
        if (IsUserAuthenticated)
            service.ReportProgress(achievementID, progress);
    }

    /// <summary>
    /// The score has no effect: 10 is sent each time. LocalSocialService never lowers a value, so 0
    /// becomes 10 while 40 stays 40.
    /// </summary>
    public void UpdateAchievementWithScore(string achievementID, double score) =>
        ReportAchievementProgress(achievementID, GetAchievementProgressForId(achievementID, score));

    /// <summary>The same for every achievement and score.</summary>
    public double GetAchievementProgressForId(string achievementID, double score) => UsualProgress;

    /// <summary>
    /// Has no sign-in check of its own; LocalSocialService drops the steps when it has no player.
    /// </summary>
    public void IncrementAchievement(string achievementID, int steps) => service.Increment(achievementID, steps);

    public void UpdateAchievementProgress() => prog += (int)UsualProgress;

    public void AddSignInOutAnalytics(int status)
    {
    }

    public void ResetAchievements()
    {
    }

    public void LoadAchievements()
    {
        // A player known to the service is not enough here: only Take sets this status, so
        // AuthenticateUser has to come first.
        if (gameCenterStatus == GCStatus.AUTH_SUCCESS)
            service.LoadAchievements();
    }

    public void LoadAchievementDescriptions()
    {
        if (gameCenterStatus == GCStatus.AUTH_SUCCESS)
            service.LoadAchievementDescriptions();
    }

    public void ShowAchivementsDeafultUI()
    {
        if (IsUserAuthenticated)
            service.ShowAchievements();
        else
            GameManager.Instance.uiManager.AlertControllerInstance.ShowCommonAlert(
                LocalizationManager.Instance.Translate("Alert"), LocalizationManager.Instance.Translate("Need Login"));
    }

    /// <summary>A late answer still identifies the player, but nothing waits for it any more.</summary>
    private void Take(bool isSignedIn)
    {
        timeOutCoroutine?.Stop();
        gameCenterStatus = isSignedIn ? GCStatus.AUTH_SUCCESS : GCStatus.AUTH_FAILED;
        if (isSignedIn && service.Player is { } player)
        {
            gameCenterId = player.id;
            // LocalSocialService creates profiles without a name; the user's present profileName
            // then stays.
            if (player.name.Length > 0)
                GameManager.Instance.gameSessionHandler?.userInfo?.profileName = player.name;
        }
        Answer(isSignedIn);
    }

    private IEnumerator<Wait> GiveUp()
    {
        Clock time = GameManager.Instance.World.Time;
        // Real time, so that a paused game does not wait longer.
        for (double end = time.RealNow + GameConstants.REQUEST_TIMEOUT; time.RealNow < end;)
            yield return Wait.Frame;
        gameCenterStatus = GCStatus.AUTH_FAILED;
        Answer(false);
    }

    private void Answer(bool isSignedIn)
    {
        Action<bool>? callback = waiting;
        // Cleared before the call, so that a later answer finds nothing to call, and a callback
        // that starts another sign-in keeps its new one.
        waiting = null;
        callback?.Invoke(isSignedIn);
    }
}
