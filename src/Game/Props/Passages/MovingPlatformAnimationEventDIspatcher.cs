namespace Velbrand;

/// <summary>Starts a moving platform once its room is hacked, and sets its direction.</summary>
public sealed class MovingPlatformAnimationEventDIspatcher : Component
{
    public MovingPlatform? platform;
    /// <summary>The computer that locks the platform.</summary>
    public Node? lockedRoomInstance;

    private float startYPos;
    private TriggersController? triggers;

    public override void Created()
    {
        startYPos = platform?.platform?.Position.Y ?? Node.Position.Y;
        triggers = LevelManager.Instance?.unlockTriggersController;
        triggers?.OnTriggerRecieved += OnTriggerRecieved;
    }

    public override void Destroyed() => triggers?.OnTriggerRecieved -= OnTriggerRecieved;

    public void MovingUpAnimationFinished() => platform?.PlatformMovingUp = false;

    public void MovingDownAnimationFinished() => platform?.PlatformMovingUp = true;

    /// <summary>Holds the platform at its start until that computer is hacked.</summary>
    public void Reset(Node lockingObject)
    {
        Node.Get<Animator>()?.On = false;
        lockedRoomInstance = lockingObject;
        platform?.PlatformMovingUp = false;
        if (platform?.platform is { } floor)
            floor.Position = floor.Position with { Y = startYPos };
    }

    public void OnTriggerRecieved(object sender)
    {
        if (sender is Node room && room == lockedRoomInstance && room.Get<SecurityRoom>() is not null)
            Node.Get<Animator>()?.On = true;
    }
}
