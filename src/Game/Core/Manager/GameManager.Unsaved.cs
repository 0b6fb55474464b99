namespace Velbrand;

// The disk refuses the player's files: he plays on from memory, and learns once where it is.
public sealed partial class GameManager
{
    private bool isUnsavedTold;

    private void TellOfUnsaved()
    {
        if (isUnsavedTold || !gameLaunched || IsLoading || !GameFiles.Persistent.HasUnsaved || !StandsStill())
            return;
        isUnsavedTold = true;
        LocalizationManager texts = LocalizationManager.Instance;
        uiManager.AlertControllerInstance.ShowCommonAlert(texts.GetText("notSaved"),
            $"{texts.GetText("notSavedWhere")}\n{GameFiles.Persistent.Root}", "", texts.GetText("okay"));
    }

    /// <summary>Nobody may be shot while he reads: a running mission is paused first, as soon as it can be.</summary>
    private static bool StandsStill()
    {
        if (LevelManager.Instance is not { missionCompleted: false, mainDriver: { } driver })
            return true;
        if (driver.CanPause)
            driver.PauseGame();
        return driver.pauseScreen is { Gone: false };
    }
}
