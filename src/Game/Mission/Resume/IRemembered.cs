namespace Velbrand;

/// <summary>
/// Something in a level that changes. It says so itself (<see cref="LevelManager.NoteForRevive"/>) and knows the way back, so that
/// nobody else has to know what kinds of things there are.
/// </summary>
public interface IRemembered
{
    Node Node { get; }

    /// <summary>It is about to change for the first time since the last checkpoint.</summary>
    void Remember()
    {
    }

    /// <summary>The hero lives again at a checkpoint before the change: it is as it was then.</summary>
    void Undo();
}

/// <summary>Something whose change outlasts the mission: it is stored, and done again when the player comes back.</summary>
public interface IRecorded : IRemembered
{
    InteractableType Kind { get; }

    /// <summary>By the place of this it is found again, so it is something that never moves.</summary>
    Node RecordedAt => Node;

    /// <summary>It had changed before the player left: only the end is shown, and nothing is paid again.</summary>
    void Redo(InteractableObject end);
}
