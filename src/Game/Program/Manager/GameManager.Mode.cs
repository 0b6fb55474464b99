namespace Velbrand;

// Normal or hard: the player's setting counts, unless he has chosen otherwise for one mission.
public sealed partial class GameManager
{
    private bool? modeOfMission;

    /// <summary>Raised for everything that shows the mode.</summary>
    internal event Action? ModeChanged;

    /// <summary>Whether the mission, or in the menus the next one, is hard. Setting it counts for one mission only.</summary>
    public bool hardLevelSelected
    {
        get => modeOfMission ?? IsSetToHard;
        set => ChooseMode(value);
    }

    /// <summary>Before the campaign is won, hard can only be chosen for one mission.</summary>
    private bool IsSetToHard => gameSessionHandler?.gameSession is { HardModePlayed: true } && CampaignLevels.IsCampaignWon;

    /// <summary>Sets the mode of all missions from now on.</summary>
    internal void SetMode(bool isHard)
    {
        gameSessionHandler.gameSession?.HardModePlayed = isHard;
        ForgetChosenMode();
    }

    /// <summary>Called when the player leaves the brief in which he chose a mode.</summary>
    internal void ForgetChosenMode() => ChooseMode(null);

    private void ChooseMode(bool? isHard)
    {
        modeOfMission = isHard;
        ModeChanged?.Invoke();
    }

    /// <summary>Changing the setting does not change a running mission, and a mode chosen for one mission ends with it.</summary>
    private void KeepModeOfMission(string scene) => modeOfMission = scene == SceneNames.Mission ? hardLevelSelected : null;
}
