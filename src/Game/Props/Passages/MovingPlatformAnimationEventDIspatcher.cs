namespace Velbrand;

/// <summary>Starts a moving platform once its room is hacked, and tells it which way it goes.</summary>
public sealed partial class MovingPlatformAnimationEventDIspatcher : Component
{
    public MovingPlatform? platform;
    /// <summary>The computer that holds it.</summary>
    public Node? lockedRoomInstance;
    public float startYPos;

    public void Reset(Node lockingObject) => Open.Seam();
}
