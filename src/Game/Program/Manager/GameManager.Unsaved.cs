namespace Velbrand;

// Tells the player that his progress cannot be saved, once each time the disk is full, or that his saved files could not be read.
public sealed partial class GameManager
{
    private bool isUnsavedTold, isLossTold;

    private void TellOfFiles()
    {
        // Whoever has made room, as the notice asks, trusts that everything is saved from then on.
        isUnsavedTold &= !GameFiles.Persistent.HasSavedAll;
        if (!isUnsavedTold && GameFiles.Persistent.HasUnsaved)
            isUnsavedTold = TellWhere("notSaved", "notSavedWhere", "");
        else if (!isLossTold && gameSessionHandler is { isProgressLost: true })
            isLossTold = TellWhere("saveLost", "saveLostWhere", SavedFiles.Own);
    }

    /// <summary>Shows the alert; false while the player could not read it.</summary>
    private bool TellWhere(string title, string text, string folder)
    {
        if (!gameLaunched || IsLoading || !StandsStill())
            return false;
        LocalizationManager texts = LocalizationManager.Instance;
        uiManager.AlertControllerInstance.seDataAndShowtAlert(new()
        {
            ["title"] = texts.GetText(title),
            ["message"] = texts.GetText(text),
            ["folder"] = GameFiles.Persistent.Resolve(folder),
            ["rightButton"] = texts.GetText("okay"),
        }, AlertController.Notice);
        return true;
    }

    /// <summary>Pauses a running mission as soon as possible, so that the hero is not shot while the player reads.</summary>
    private static bool StandsStill()
    {
        if (LevelManager.Instance is not { missionCompleted: false, mainDriver: { } driver })
            return true;
        if (driver.CanPause)
            driver.PauseGame();
        return driver.pauseScreen is { Gone: false };
    }
}
