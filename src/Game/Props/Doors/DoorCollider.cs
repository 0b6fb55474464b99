namespace Velbrand;

/// <summary>The part of a closed door that the hero runs against; it informs the door.</summary>
public sealed class DoorCollider : Component
{
    private bool playerNearTheDoor;

    /// <summary>The hero began to touch the door, or keeps leaning on it.</summary>
    public event Action<Node>? OnDoorEnter;

    public event Action<Node>? OnDoorExit;

    public override void TouchBegan(in Contact contact)
    {
        if (contact.Other.Node.Layer != Layers.Hero || playerNearTheDoor)
            return;
        playerNearTheDoor = true;
        OnDoorEnter?.Invoke(contact.Other.Node);
    }

    public override void TouchStayed(in Contact contact)
    {
        if (contact.Other.Node.Layer != Layers.Hero)
            return;
        playerNearTheDoor = true;
        OnDoorEnter?.Invoke(contact.Other.Node);
    }

    public override void TouchEnded(in Contact contact)
    {
        if (contact.Other.Node.Layer != Layers.Hero)
            return;
        playerNearTheDoor = false;
        OnDoorExit?.Invoke(contact.Other.Node);
    }
}
