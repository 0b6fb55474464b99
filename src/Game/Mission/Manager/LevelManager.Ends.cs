namespace Velbrand;

// The two ends of a mission.
public sealed partial class LevelManager
{
    /// <summary>The mission is won.</summary>
    public void MissionAchieved() => ShowCompleteAlertOnDelay();

    public void CheckIfLevelFinished() => ShowCompleteAlertOnDelay();

    public void ShowMissionFinishedScreen() => ShowCompleteAlertOnDelay();

    public void ShowCompleteAlertOnDelay() => Open.Seam();

    /// <summary>The mission is lost: first comes the banner.</summary>
    public void LevelFailed() => Open.Seam();

    /// <summary>The banner has gone: the screen follows.</summary>
    public void LevelFailed(Dictionary<string, object?>? info) => Open.Seam();

    /// <summary>From the first part of level 7 into the second.</summary>
    public void LoadExtendedLevel() => Open.Seam();

    public void UpdateIntelObjectiveCount() => objectiveController.UpdateObjective(ObjectiveType.IntelReceived);
}
