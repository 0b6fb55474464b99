namespace Velbrand;

/// <summary>Something that a door hides once it stands open.</summary>
public sealed class ComponentUnhider : Component
{
    public Node? targetUnhideObject;

    public void unlockRoom() => targetUnhideObject?.Active = false;
}
