/*
 * Leads from the menu's buttons to their destinations by two routes: Open has the UI manager
 * create a screen by name, and GoTo loads another scene. Only the ranking depends on a condition,
 * an internet connection.
 */
namespace Velbrand;

// The buttons that open other screens.
public sealed partial class MainMenu
{
    public void OnArmoryButtonAction() => ShowArmoryPanel();

    /// <summary>
    /// The armory opens first and the knife's page second, since the help screen is created without
    /// popping the one before it.
    /// </summary>
    public void HelpScreenButtonClick()
    {
        ShowArmoryPanel();
        showHelpScreenForWeapon(Constants.KNIFE);
        AnalyticsManager.FireAnalyticsEvent("weaponguide_button", null);
    }

    public void OnAchievementsButtonAction() => ShowAchievements();

    public void OnCollectablesButtonAction() => ShowCollections();

    public void ShowSettingsPanel() => Open("Settings_Panel");

    /// <summary>
    /// The name comes from the node itself, so it follows when the panel is renamed; the screens
    /// named by a literal do not.
    /// </summary>
    public void ShowArmoryPanel() => Open(armoryPanel.Name);

    public void ShowAchievements() => Open("Achievements_Panel");

    public void ShowCollections() => Open("Collectibles_Panel");

    public void OnStoreButtonAction()
    {
    }

    public void OnCustomLevelsButtonAction()
    {
    }

    public void OnCampaignLevelsButtonAction() => GoTo(SceneNames.MainMenu);

    public void OnBaseEditorButtonAction() => GoTo(SceneNames.BaseEditorMenu);

    public void ShowNativeAchievemnts()
    {
        Manager.gameCenterManager.LoadAchievements();
        Manager.gameCenterManager.LoadAchievementDescriptions();
        Manager.gameCenterManager.ShowAchivementsDeafultUI();
    }

    /// <summary>
    /// The badge goes out before the connection is checked, so a tap clears it even when only the
    /// alert appears.
    /// </summary>
    public void LeaderBoardButtonClick()
    {
        leaderBoardBadge.Active = false;
        AlertController alerts = Manager.uiManager.AlertControllerInstance;
        alerts.RemoveAndDeQueueAlert();
        if (InternetValidator.Instance.IsInternetAvailable)
        {
            Open(LeaderBoardPanel.Name);
            return;
        }
        LocalizationManager texts = LocalizationManager.Instance;
        alerts.ShowCommonAlert(texts.GetText("TL38"), texts.GetText("TL252"), texts.GetText("TL42"), texts.GetText("TL42"));
    }

    private static void Open(string screen) => Manager.uiManager.CreateScreen(screen);

    /// <summary>
    /// Both scenes opened this way are menus, so the level type is NONE.
    /// </summary>
    private static void GoTo(string scene) => Manager.LoadScene(scene, "", LOADED_LEVEL_TYPE.NONE, LoadTime.Usual);
}
