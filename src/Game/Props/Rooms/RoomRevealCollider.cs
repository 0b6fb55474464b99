namespace Velbrand;

/// <summary>A zone that shows a dark room whenever the hero walks in.</summary>
public sealed class RoomRevealCollider : Component
{
    public DarkRoomBehaviour? targetRoom;

    public override void TouchBegan(in Contact contact)
    {
        if (contact.IsHero())
            targetRoom?.RevealRoom();
    }
}
