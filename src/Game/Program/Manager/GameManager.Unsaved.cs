namespace Velbrand;

// What the player learns about his files, each once: the disk refuses them, and he plays on from memory; or they were unreadable.
public sealed partial class GameManager
{
    private bool isUnsavedTold, isLossTold;

    private void TellOfFiles()
    {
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
        uiManager.AlertControllerInstance.ShowCommonAlert(texts.GetText(title),
            $"{texts.GetText(text)}\n{GameFiles.Persistent.Resolve(folder)}", "", texts.GetText("okay"));
        return true;
    }

    /// <summary>The hero must not be shot while the player reads: a running mission is paused first, as soon as it can be.</summary>
    private static bool StandsStill()
    {
        if (LevelManager.Instance is not { missionCompleted: false, mainDriver: { } driver })
            return true;
        if (driver.CanPause)
            driver.PauseGame();
        return driver.pauseScreen is { Gone: false };
    }
}
