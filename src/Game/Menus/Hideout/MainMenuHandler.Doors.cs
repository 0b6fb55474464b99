/*
 * Takes the player out of the hideout to the campaign, its map or a raid. A raid starts at
 * LoadPvPSession, which asks about a shield if there is one; PvpAlertCallBack goes on from the
 * answer. EnterRaid then leads to LoadRandomPvPSession or tells that raids are locked. The save
 * warning has one callback for both ways out, and campaignButtonTapped, set by the campaign
 * button, tells it which one to follow.
 */
namespace Velbrand;

// The ways out of the hideout: to the campaign, or to another player's hideout.
public sealed partial class MainMenuHandler
{
    /// <summary>
    /// Looked up at each use instead of being kept, so that a replaced manager is followed.
    /// </summary>
    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => Manager.gameSessionHandler;

    private static AlertController Alerts => Manager.uiManager.AlertControllerInstance;

    public void CampiaginButtonClicked()
    {
        campaignButtonTapped = true;
        ReportLeaving("Campaign");
        Manager.gamePlayType = GamePlayType.Campaign;
        Player.SaveAndUploadSession(updateToServer: false);
        LoadMainMenu();
    }

    /// <summary>Opens the map at the last level won, until the player has seen the next one unlock.</summary>
    public void OpenMap()
    {
        int reached = Player.CurrentCampaignLevel;
        // At level 5 the map opens at 5 if L5 exists and is marked as recently unlocked, otherwise
        // at 4.
        if (CampaignLevels.Level($"L{reached}") is not { isRecentlyunlocked: true })
            reached--;
        // Raises 0 to 1 for a player at the first level. The inner Max keeps the upper bound at 1
        // when there are no levels, because Clamp throws if its bounds are crossed.
        Manager.currentChapterIndex = Math.Clamp(reached, 1, Math.Max(1, CampaignLevels.Count));
        Manager.uiManager.CreateScreen("CampaignMap");
    }

    public void LoadPvPSession()
    {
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
        ReportLeaving("pvp");
        // The brief also opens for a player without a session or a built base, even if nobody is
        // there. The network alert is thus left for a player with a built base who finds nobody.
        if (RaidEntry.IsSomebodyThere || Player.gameSession is not { IsBaseBuilt: true })
        {
            RaidEntry.OpenBrief();
            return;
        }
        AnalyticsManager.FireAnalyticsEvent("pvp_No_Internet", new(PlayerDetails.Collect())
        {
            ["badgeCount"] = Invariant.Text(Player.badges),
            ["intelCount"] = Invariant.Text(Player.intel),
            ["location"] = "pvp",
        });
        Alerts.Tell("noInternet", "checkNetwork");
    }

    public void ShowBaseSaveWarningAlert()
    {
        LocalizationManager texts = LocalizationManager.Instance;
        Alerts.Ask(texts.GetText("saveBase"), texts.GetText("exitWithoutSave"), texts.GetText("save"), texts.GetText("continue"), AlertCallBack);
    }

    public void AlertCallBack(bool isRightButton, bool isBack)
    {
        if (!isRightButton)
            return;
        // The reload comes before either way out, so the player leaves with the reloaded session
        // and not with the one he was editing. Any answer but the right button returns above and
        // changes nothing.
        Player.ReloadGameBaseSession(Manager.CurrentBaseID);
        if (campaignButtonTapped)
            LoadMainMenu();
        else
            LoadRandomPvPSession();
    }

    // Controls that lead nowhere in this game.

    public void StoreDidOpened()
    {
    }

    public void PlayClick()
    {
    }

    public void ChangeButtonPosition(bool isAbove)
    {
    }

    public void ChnageSvaeImage(string name)
    {
    }

    public bool handleButtonsClickForTutorial(int index) => false;

    private static void LoadMainMenu() => Manager.LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.NONE, LoadTime.Usual);

    private static void ReportLeaving(string to) => AnalyticsManager.FireAnalyticsEvent("navigate_entry", new()
    {
        ["playerLevel"] = Invariant.Text(Player.level),
        ["campaignLevel"] = Invariant.Text(Player.CurrentCampaignLevel),
        ["securityRoomLevel"] = Invariant.Text(Player.FetchLevel()),
        ["honorPoints"] = Invariant.Text(Player.honorPoints),
        ["location"] = to,
        ["navigate_exit"] = SceneNames.BaseBuilder,
    });

    private void EnterRaid()
    {
        // Raids open only with this constant set; otherwise the player is told the unlock level,
        // or 0 if the master values are missing.
        if (GameConstants.SKIP_TUTORIAL)
            LoadRandomPvPSession();
        else
            RaidEntry.TellLocked("locked", Manager.owDataHolder.masterValues?.pvpUnlockLevel ?? 0);
    }
}
