/*
 * Takes a request to raid through checks that can each end it: paused taps, offline mode with a
 * server, a shield, an unfinished base. LoadPvPSession starts the chain, and EnterRaid continues
 * it, directly or from the answer about the shield. LoadRandomPvPSession then opens the brief or
 * tells why there is no raid.
 */
namespace Velbrand;

// Starts a raid from the map.
public sealed partial class ChapterMenuHandler
{
    private const int RaidChapter = 3;

    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => Manager.gameSessionHandler;

    private static bool IsBaseComplete => Player.gameSession is { IsBaseBuilt: true };

    public void LoadPvPSession()
    {
        if (MainCanvas.MainCanvasInstance is { canTapButton: false })
            return;
        TapSound.Play();
        if (Manager.isOfflineMode && OWApiHandler.HasServer)
        {
            RaidEntry.GoOnline();
            return;
        }
        if (RaidEntry.HasShield)
            RaidEntry.AskAboutShield(PvpAlertCallBack);
        else
            EnterRaid();
    }

    /// <param name="status">True: the player keeps his shield, and does not raid.</param>
    public void PvpAlertCallBack(bool status, bool isBack)
    {
        if (!status)
            EnterRaid();
    }

    public void LoadRandomPvPSession()
    {
        // While this is set and there is internet, MenuButtonClicked and OnLevelClick refuse taps,
        // so it is cleared whatever the outcome below.
        Manager.isPvpTutorialShowing = false;
        if (IsBaseComplete && !RaidEntry.IsSomebodyThere)
            Manager.uiManager.AlertControllerInstance.Tell("unableToConnect", "checkNetwork");
        else if (IsBaseComplete)
            RaidEntry.OpenBrief();
        else
        {
            // EnterRaid leads here only when SKIP_TUTORIAL lets an unfinished base through.
            Player.FillDefaultSelectedWeaponList();
            Manager.uiManager.AlertControllerInstance.Tell("searchOpponent", "noEnoughIntel");
        }
    }

    private void EnterRaid()
    {
        if (GameConstants.SKIP_TUTORIAL || IsBaseComplete)
            LoadRandomPvPSession();
        else
            RaidEntry.TellLocked("lockedHeading", RaidChapter);
    }
}
