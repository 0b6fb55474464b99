namespace Velbrand;

// The interface of the endless mode: nothing but the weapons of the moment and a way out.
public sealed partial class MainDriver
{
    public QVPlayerControl? qvPlayer;
    public Joystick? JoyStick;
    public Node? dialogueControllerObject;

    public void InitMainDriverForEndLessArcade()
    {
        if (Mission is not { } mission)
            return;
        mission.inputController.MobilityEnabled = mission.inputController.IsEnabled = true;
        qvPlayer = mission.qvPlayerController;
        HudPanel.Active = exitButton.Node.Active = true;
        Node?[] unused =
        [
            JoyStick?.Node, JoyStick?.Node.Parent, weaponSelectionScript?.Node, ObjectivePopUp, allInOneButton.Node, arButton.Node, DalmerView,
            dialogueControllerObject,
        ];
        foreach (Node? part in unused)
            part?.Active = false;
        StartRoutine(SetEngageButtonActive(false, 1.2f));
    }
}
