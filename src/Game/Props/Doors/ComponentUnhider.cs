namespace Velbrand;

/// <summary>Something that is hidden while a door is open.</summary>
public sealed class ComponentUnhider : Component, IRemembered
{
    public Node? targetUnhideObject;

    public void unlockRoom()
    {
        if (targetUnhideObject is not { Active: true } cover)
            return;
        LevelManager.Instance?.NoteForRevive(this);
        cover.Active = false;
    }

    void IRemembered.Undo() => targetUnhideObject?.Active = true;
}
