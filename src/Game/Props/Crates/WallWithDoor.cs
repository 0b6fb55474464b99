/*
 * Blocks a held crate while it touches the wall's zone, and lets it go on when the contact ends.
 */
namespace Velbrand;

/// <summary>A wall with a door: crates stop at it, open or closed.</summary>
public sealed class WallWithDoor : Component
{
    public TwoPanelDoor? panelInstance;

    public override void Created()
    {
        if (Node.Get<BoxCollider>() is { } zone)
            zone.Size = zone.Size with { X = 3 };
    }

    public override void TouchBegan(in Contact contact) => Stop(contact);

    public override void TouchStayed(in Contact contact) => Stop(contact);

    public override void TouchEnded(in Contact contact) => contact.Other.Node.Get<MovingBox>()?.CanBoxMove(true, Node.Place.X, door: false);

    /// <summary>
    /// Repeated during contact because the block depends on direction: with the wall at x = 20 and
    /// the crate at 15, moving right is stopped but moving left is allowed.
    /// </summary>
    private void Stop(in Contact contact)
    {
        if (panelInstance is not null && contact.Other.Node.Get<MovingBox>() is { playerHoldingBox: true } crate
            && LevelManager.Instance is { playerController.isInBoxMovingMode: true })
            crate.CanBoxMove(false, Node.Place.X, door: true);
    }
}
