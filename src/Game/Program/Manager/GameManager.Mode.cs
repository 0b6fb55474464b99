namespace Velbrand;

// Normal or hard: the player's setting counts, unless he has chosen otherwise for one mission.
public sealed partial class GameManager
{
    private bool? modeOfMission;

    /// <summary>Raised for everything that shows the mode.</summary>
    internal event Action? ModeChanged;

    /// <summary>The mission is a hard one, and in the menus: the next one will be. Setting it chooses for one mission.</summary>
    public bool hardLevelSelected
    {
        get => modeOfMission ?? IsSetToHard;
        set => ChooseMode(value);
    }

    /// <summary>Before the campaign is won, hard can only be chosen for one mission.</summary>
    private bool IsSetToHard => gameSessionHandler?.gameSession is { HardModePlayed: true } && CampaignLevels.IsCampaignWon;

    /// <summary>For all missions from now on.</summary>
    internal void SetMode(bool isHard)
    {
        gameSessionHandler.gameSession?.HardModePlayed = isHard;
        ForgetChosenMode();
    }

    /// <summary>The brief that it was chosen for has been left.</summary>
    internal void ForgetChosenMode() => ChooseMode(null);

    private void ChooseMode(bool? isHard)
    {
        modeOfMission = isHard;
        ModeChanged?.Invoke();
    }

    /// <summary>A mission stays as hard as it was begun, and what was chosen for it ends with it.</summary>
    private void KeepModeOfMission(string scene) => modeOfMission = scene == SceneNames.Mission ? hardLevelSelected : null;
}
