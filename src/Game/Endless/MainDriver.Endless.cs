namespace Velbrand;

// The interface of the endless tower: the hero's health, the floor, the gas, and a way out.
public sealed partial class MainDriver
{
    private const float RunFade = 0.3f;

    public QVPlayerControl? qvPlayer;

    public void InitMainDriverForEndLessArcade()
    {
        if (Mission is not { } mission)
            return;
        qvPlayer = mission.qvPlayerController;
        HudPanel.Active = exitButton.Node.Active = true;
        Node?[] unused =
        [
            mission.JoyStickController?.Node.Parent, weaponSelectionScript?.Node, allInOneButton.Node, arButton.Node, missionBottomHUD.Node,
            objectives.DalmerView, objectives.campaignObjectivesPopUp,
        ];
        foreach (Node? part in unused)
            part?.Active = false;
        TowerHud.Build(this);
    }

    /// <summary>The curtain goes up, and the hero runs.</summary>
    private void BeginRun()
    {
        isEngageButtonClicked = true;
        films.SwitchCamerasToGameplay();
        StartRoutine(veil.FadeScreen(0, fadeToDark: false, null, RunFade));
        PlayLevelSounds();
    }
}
