namespace Velbrand;

/// <summary>A zone that shows a dark room when the hero walks in.</summary>
public sealed partial class RoomRevealTrigger : Component
{
    public DarkRoomBehaviour? darkRoom;
    public bool triggered;

    public void ResetTrigger() => triggered = false;
}
