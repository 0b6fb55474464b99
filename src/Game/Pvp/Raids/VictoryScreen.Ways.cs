/*
 * Decides what the buttons of the result screen do: leave for the main menu or try again. Another
 * try depends on the kind of level: a training is loaded again, a test of one's own house opens
 * the level's brief, and a raid costs badges and starts through the raid controller.
 */
namespace Velbrand;

// The buttons of the result screen.
public sealed partial class VictoryScreen
{
    private const int AgainCost = 3;

    /// <summary>The player has asked for another raid on the same opponent.</summary>
    public bool tappedOnRestartButton;

    /// <summary>The buttons for another try, one in each group.</summary>
    public Node[] againButtons = [];

    private static PVPController? Raids => Manager.pvpController;

    /// <summary>
    /// Stays false until EnableButtons has shown one of the two groups, provided both start hidden.
    /// </summary>
    public override bool HasWayBack => successBtn.Active || failureBtn.Active;

    public override void BackButtonPress()
    {
        if (!tappedOnRestartButton)
            Manager.LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.MAIN_MENU, LoadTime.Usual);
    }

    public void ButtonAction() => BackButtonPress();

    public void OnClickedRestartButton()
    {
        if (Kind == LOADED_LEVEL_TYPE.CAMPAIGN_TUTORIAL)
        {
            Manager.LoadScene(SceneNames.Mission, Manager.CurrentBaseName, LOADED_LEVEL_TYPE.CAMPAIGN_TUTORIAL, LoadTime.Mission);
            return;
        }
        bool isTest = Kind == LOADED_LEVEL_TYPE.BASE_BUILDER_PLAY_TEST;
        // A test is let through despite isBotGameplay, but a missing controller or
        // isPvpBotGamePlay stops it as well. Trainings have returned above and need no controller.
        if (Raids is not { isPvpBotGamePlay: false } raids || (!isTest && raids.isBotGameplay))
        {
            Manager.uiManager.AlertControllerInstance.Tell("retry", "currentlyUnavailable");
            return;
        }
        if (isTest)
            OpenBrief();
        else if (Player.badges >= AgainCost)
            VisitAgain(raids);
        else
            Manager.uiManager.AlertControllerInstance.Tell("purchase", "noEnoughBadges");
    }

    /// <summary>Another raid costs badges, but only if the opponent can be visited.</summary>
    private void VisitAgain(PVPController raids)
    {
        // Holds BackButtonPress off for the length of this call, so that the menu is not loaded
        // over the raid.
        tappedOnRestartButton = true;
        raids.CanStartPvpRevengeBattle(raids.currentOpponentId, raids.owPvPHandler?.currentBattleId ?? "", guestname: null,
            whenBegun: static () => Player.UpdateScore(0, 0, -AgainCost, 0, forceAdd: false));
        raids.ReportRetry(AgainCost);
        tappedOnRestartButton = false;
    }

    private static void OpenBrief()
    {
        Manager.gamePlayType = GamePlayType.CampaignTestPlay;
        LevelScreen? brief = Manager.uiManager.CreateScreen("Map/LevelSelectionScreenV2", IsLoadFromResources: true)?.Get<LevelScreen>();
        Player.FillDefaultSelectedWeaponList();
        brief?.Init(null);
    }
}
