/*
 * Turns the platform's notices into saves of the player's session. Going to the background and
 * quitting both end in SaveSessionDetails, while a change of focus only sets IsAway. The pause
 * time is shared with SetBasicConfig, which clears it at each launch or reload.
 */
namespace Velbrand;

// The program leaves the screen, comes back or ends.
public sealed partial class GameManager
{
    private const float FirstSeconds = 6;
    private const float QuickReturn = 5;

    /// <summary>Real time at which the program last went to the background.</summary>
    public float gamePauseTimeStamp;
    public bool applicationPaused;

    /// <summary>The player looks at another window.</summary>
    internal bool IsAway { get; private set; }

    public override void Noticed(Notice notice)
    {
        switch (notice)
        {
            case Notice.WentToBackground:
                OnApplicationPause(true);
                break;
            case Notice.CameBack:
                OnApplicationPause(false);
                break;
            case Notice.LostFocus or Notice.GotFocus:
                IsAway = notice == Notice.LostFocus;
                break;
            case Notice.Quitting:
                OnApplicationQuit();
                break;
        }
    }

    public void OnApplicationPause(bool isPaused)
    {
        applicationPaused = isPaused;
        // The call stands first because it also records or clears the pause time, so it must run
        // on returns too. For a pause it gives false, and the save goes ahead.
        if (!IgnoreApplicationPause(isPaused) && isPaused && owApiHandler is not null)
            SaveSessionDetails(true);
    }

    /// <summary>Whether a return came so quickly that it counts as none.</summary>
    public bool IgnoreApplicationPause(bool isPaused)
    {
        float now = (float)World.Time.RealNow;
        // With no pause recorded the stamp is 0, and a return at 3 seconds would otherwise count
        // as quick.
        if (now < FirstSeconds)
            return false;
        if (isPaused)
        {
            gamePauseTimeStamp = now;
            return false;
        }
        // Left at 100 and back at 104 gives true and keeps the stamp; back at 106 clears it.
        if (now - gamePauseTimeStamp < QuickReturn)
            return true;
        gamePauseTimeStamp = 0;
        return false;
    }

    public void SaveSessionDetails(bool isPaused)
    {
        if (OWAnalytics.IsAllowed)
            OWAnalytics.Instance.movePendingDataToMainFile();
        // Until the first scene has loaded, gameLaunched is false and no session is saved.
        if (isPaused && gameLaunched)
            gameSessionHandler.SaveAndUploadSession(updateToServer: true);
    }

    public void OnApplicationQuit()
    {
        if (GameConstants.ANALYTICS_LOG)
            GameFiles.Persistent.Delete(SavedFiles.AnalyticsLog);
        // Runs before the save, so that the save comes after the crediting.
        LevelManager.Instance?.CreditWhatIsWon();
        SaveSessionDetails(true);
    }

    public void QuitGame() => World.Quit();
}
