namespace Velbrand;

/// <summary>A part of the mission's interface with one task. It is on the driver's object, and the driver joins it with the others.</summary>
public abstract class HudPart : Component
{
    private protected MainDriver Driver => field ??= Node.Get<MainDriver>()!;

    private protected static GameManager Manager => GameManager.Instance;

    private protected static GameSessionHandler Session => Manager.gameSessionHandler;

    private protected static LevelManager? Mission => LevelManager.Instance;

    private protected static DialogueController? Dialogues => DialogueController.instance;
}
