namespace Velbrand;

/// <summary>
/// Something in a level that changes. It reports that itself (<see cref="LevelManager.NoteForRevive"/>) and can undo it, so that no other code
/// has to know the kinds of things.
/// </summary>
public interface IRemembered
{
    Node Node { get; }

    /// <summary>The object is about to change for the first time since the last checkpoint.</summary>
    void Remember()
    {
    }

    /// <summary>The hero is revived at a checkpoint before the change: the object is as it was then.</summary>
    void Undo();
}

/// <summary>Something whose change outlasts the mission: it is saved, and repeated when the player comes back.</summary>
public interface IRecorded : IRemembered
{
    InteractableType Kind { get; }

    /// <summary>The object's identity in the record is this place, so it must be something that never moves.</summary>
    Node RecordedAt => Node;

    /// <summary>The object had changed before the player left: only the end is shown, and nothing is paid out again.</summary>
    void Redo(InteractableObject end);
}
