/*
 * Hands each press of the back key to one receiver. EachFrame tries whatever may be open in a
 * fixed order, and the first match takes the press. With nothing open, SwitchScene leaves the
 * scene, toggles the mission's pause or, in the main menu, asks whether to quit. That question
 * goes through the alert queue, and its answer comes back to OnAlertDissmiss.
 */
namespace Velbrand;

/// <summary>The back key: closes the alert on top, or the screen, or does what the scene needs.</summary>
public sealed class BackButtonController : Component
{
    private static UIManager Screens => GameManager.Instance.uiManager;

    public override void EachFrame()
    {
        // A null manager fails the pattern too, so a press counts only once a manager exists and
        // is not loading.
        if (!World.Touches.BackWentDown || GameManager.Instance is not { IsLoading: false })
            return;
        TapSound.Play();
        // The radar and the level-up screen lie over everything else.
        if (GameManager.Instance.pvpController is { IsWaiting: true } raids)
            raids.GiveUpWaiting();
        else if (World.FindFirst<LevelUpScreen>() is { } levelUp)
            levelUp.CloseAction();
        else if (Screens.alertController.CurrentAlert is not null)
            Screens.alertController.PressBack();
        else if (World.FindFirst<MainMenu>() is { ShowingHMUnlockPopup: true } menu)
            menu.GoBackInAnnouncement();
        else if (World.FindFirst<MainMenu>()?.ClosePopUps() == true)
            return;
        else if (Screens.panelSwitcher.ScreenTraceStack.Count > 0)
            Screens.StepBack();
        else
            SwitchScene();
    }

    /// <summary>
    /// In a scene that is not listed, or a mission that has no driver yet, no case matches and
    /// nothing happens.
    /// </summary>
    public void SwitchScene()
    {
        switch (World.Scenes.Active.Name)
        {
            case SceneNames.MainMenu:
                ShowQuitAlert();
                break;
            case SceneNames.BaseBuilder:
                World.FindFirst<MainMenuHandler>()?.CampiaginButtonClicked();
                break;
            case SceneNames.BaseEditorMenu or SceneNames.LevelMap:
                GameManager.Instance.LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.MAIN_MENU, LoadTime.Usual);
                break;
            case SceneNames.Mission when LevelManager.Instance?.mainDriver is { } driver:
                if (driver.pauseScreen is { Gone: false } menu)
                    menu.ResumeGame();
                else
                    driver.PauseGame();
                break;
        }
    }

    public void ShowQuitAlert()
    {
        LocalizationManager texts = LocalizationManager.Instance;
        string progress = texts.GetText(GameFiles.Persistent.HasUnsaved ? "notSaved" : "quitGameInfo");
        Screens.alertController.Ask(texts.GetText("TL73"), $"{texts.GetText("TL72")}\n{progress}",
            texts.GetText("TL75"), texts.GetText("TL74"), OnAlertDissmiss);
    }

    /// <summary>
    /// Reached through the alert's buttons. Ask does not let the back key answer, so a second back
    /// press, once the reading time is over, closes the question without calling this and the game
    /// goes on.
    /// </summary>
    public void OnAlertDissmiss(bool isYes, bool isBackButton)
    {
        if (isYes)
            World.Quit();
    }
}
