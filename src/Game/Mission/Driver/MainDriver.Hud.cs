namespace Velbrand;

// Parts of the screen that others switch or read.
public sealed partial class MainDriver
{
    /// <summary>All that belongs to the controls; dialogues and films hide it.</summary>
    public Node HudPanel = null!;
    public Node profileView = null!;
    public Node? weaponOptions, tutorialMock;

    /// <summary>Offers what can be done here and now.</summary>
    public Button allInOneButton = null!;
    /// <summary>The icon on it.</summary>
    public Image allInOneButtonSprite = null!;

    /// <summary>The lesson about aiming: right or wrong.</summary>
    public Image? trajectoryTutorialCheck;
    public Sprite? trajectoryOk, trajectoryWrong;
}
