namespace Velbrand;

// What the hero carries for locks.
public sealed partial class MainDriver
{
    public MissionBottomHudController missionBottomHUD = null!;
    public Label keyPanelText = null!, flashPanelText = null!, retinaPanelText = null!, docPanelText = null!;
}
