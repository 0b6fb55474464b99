namespace Velbrand;

/// <summary>The questions before a raid, in the hideout and on the map, and the brief that follows.</summary>
internal static class RaidEntry
{
    private static GameManager Manager => GameManager.Instance;

    /// <summary>Only other players raid the player, so without a server nobody does.</summary>
    public static bool CanBeRaided => OWApiHandler.HasServer;

    /// <summary>Whether the player has a shield, which his own raid would end.</summary>
    public static bool HasShield => CanBeRaided && Manager.gameSessionHandler.shieldEndTime - ServerTimer.Instance.ServerTimeStamp >= 1;

    /// <summary>Whether there is an opponent. Without a server there are the built-in ones.</summary>
    public static bool IsSomebodyThere => !OWApiHandler.HasServer || InternetValidator.Instance.IsInternetAvailable;

    /// <summary>The shield stays up until the raid begins: the player may still turn back.</summary>
    /// <param name="answer">Called with true when the player keeps his shield, and does not raid.</param>
    public static void AskAboutShield(Action<bool, bool> answer)
    {
        LocalizationManager texts = LocalizationManager.Instance;
        AlertController alerts = Manager.uiManager.AlertControllerInstance;
        alerts.Ask(texts.GetText("activeShield"), texts.GetText("canDisableShield"), texts.GetText("yes"), texts.GetText("no"), Answered,
            AlertController.Notice);
        alerts.LetBackKeyAnswer();

        void Answered(bool isRightButton, bool isBack)
        {
            Manager.pvpController?.EndsShield = !isRightButton;
            answer(isRightButton, isBack);
        }
    }

    /// <param name="title">Key of the heading.</param>
    /// <param name="chapter">The chapter that has to be won first.</param>
    public static void TellLocked(string title, int chapter)
    {
        LocalizationManager texts = LocalizationManager.Instance;
        Manager.uiManager.AlertControllerInstance.ShowCommonAlert(texts.GetText(title),
            texts.GetText("unlocksAfterCampaign").Replace("#", Invariant.Text(chapter)), "", texts.GetText("okay"));
    }

    /// <summary>After an offline start: tries the launch again.</summary>
    public static void GoOnline()
    {
        if (!InternetValidator.Instance.IsInternetAvailable)
        {
            Manager.uiManager.AlertControllerInstance.Tell("unableToConnect", "checkNetwork");
            return;
        }
        Manager.GoOnline();
    }

    /// <summary>Going back leads to where the player was: to the hideout or to the map.</summary>
    public static void OpenBrief()
    {
        DifficultyLevelSelectionScreen.OnMap?.OnClickedDismissButton();
        PackWeapons();
        Manager.gamePlayType = GamePlayType.PVP;
        Manager.uiManager.CreateScreen("Map/LevelSelectionScreenV2", IsLoadFromResources: true, popPreviousScreen: false)?.Get<LevelScreen>()?.Init(null);
    }

    public static void PackWeapons()
    {
        GameSessionHandler player = Manager.gameSessionHandler;
        player.FillDefaultSelectedWeaponList();
        // Without a chosen weapon the hero takes the knife.
        if (player.selectedArmories.Count == 0 && Manager.owDataHolder.GetArmory(Constants.KNIFE) is { } knife)
            player.selectedArmories.Add(knife);
    }
}
