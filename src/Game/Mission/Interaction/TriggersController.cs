namespace Velbrand;

/// <summary>
/// What unlocks what. A computer or story zone publishes: all listeners are informed, and the camera shows what has changed, door by door.
/// </summary>
public sealed partial class TriggersController : Component
{
    /// <summary>The points of doors and computers, by which other code finds them.</summary>
    private static readonly string[] points = ["EventSourceLeft", "EventSourceRight", "SecurityRoomEventSource"];

    private readonly List<Link> eventTriggers = [];

    /// <summary>While false, a publisher informs its listeners, but shows and unlocks nothing itself: a mission is being resumed.</summary>
    public bool canMoveCam = true;

    /// <summary>A publisher has fired; carries its object.</summary>
    public event Action<Node>? OnTriggerRecieved;

    /// <summary>Cameras listen, but nothing raises this: the tour shuts them down itself. With a camera about, it makes no sound.</summary>
    public event Action<Node>? OnHackCompleted;

    /// <summary>Nothing raises this.</summary>
    public event Action<Node>? OnHackStart
    {
        add { }
        remove { }
    }

    /// <summary>What one publisher acts on: objects that wait for it, and those that it locks.</summary>
    private sealed record Link(Node Publisher, List<Node> Objects);

    /// <param name="lockTrigger">Locked until the publisher fires. False: the publisher locks it. The first object of a publisher waits in any
    /// case.</param>
    public void AddEventTrigger(Node sourceObject, Node unlockObject, bool lockTrigger)
    {
        if (LinkOf(sourceObject) is not { } link)
        {
            eventTriggers.Add(new(sourceObject, [unlockObject]));
            if (lockTrigger)
                LockLeveObject(unlockObject, sourceObject);
            else
                EachDoorPoint(unlockObject, static point => point.EnabledTrigger());
            Hear(sourceObject);
        }
        else if (!link.Objects.Contains(unlockObject))
        {
            link.Objects.Add(unlockObject);
            if (lockTrigger)
                LockLeveObject(unlockObject, sourceObject);
            else
                EachDoorPoint(unlockObject, static point => point.EnableLockTrigger());
        }
    }

    /// <summary>Locks whatever the object is: door, computer, ladder, moving platform or laser.</summary>
    public void LockLeveObject(Node obj, Node lockingObject)
    {
        if (obj.Get<TwoPanelDoor>() is { } door)
            door.forceLocked = true;
        foreach (EventSource point in PointsOf(obj))
            point.EnabledTrigger();
        if (obj.Get<LadderStop>()?.parentLadderController is { } ladder)
        {
            foreach (LadderStop stop in ladder.ladderStopsList)
                stop.Node.Active = false;
        }
        if (obj.Get<MovingPlatformAnimationEventDIspatcher>() is { } platform)
        {
            obj.Active = false;
            platform.Reset(lockingObject);
            obj.Active = true;
        }
        if (obj.Get<OnOffLaseTrap>() is { } laser)
        {
            laser.EnableLock();
            laser.lockedRoomInstance = lockingObject;
        }
    }

    public void OnTriggerPublished(Node sender)
    {
        OnTriggerRecieved?.Invoke(sender);
        if (canMoveCam && LinkOf(sender) is { } link)
            ShowAndUnlock(link.Objects);
    }

    /// <summary>The publisher that unlocks an object; the last one if there are several.</summary>
    public Node? GetTriggerPublisherForReceiver(Node reciever) => eventTriggers.FindLast(link => link.Objects.Contains(reciever))?.Publisher;

    public List<Node>? GetTriggerReceiversForPublisher(Node publisher) => LinkOf(publisher)?.Objects;

    public void RemoveTrigger(Node publisher)
    {
        if (LinkOf(publisher) is { } link)
            eventTriggers.Remove(link);
    }

    /// <summary>The interaction points of a door or computer.</summary>
    public static IEnumerable<EventSource> PointsOf(Node obj)
    {
        if (obj.Get<TwoPanelDoor>() is null && obj.Get<SecurityRoom>() is null)
            yield break;
        foreach (string name in points)
        {
            if (obj.Find(name)?.Get<EventSource>() is { } point)
                yield return point;
        }
    }

    private static void EachDoorPoint(Node obj, Action<EventSource> act)
    {
        if (obj.Get<TwoPanelDoor>() is null)
            return;
        foreach (EventSource point in PointsOf(obj))
            act(point);
    }

    private Link? LinkOf(Node publisher) => eventTriggers.Find(link => ReferenceEquals(link.Publisher, publisher));

    private void Hear(Node publisher)
    {
        if (publisher.Get<SecurityRoom>() is { } computer)
            computer.OnTriggerPublished += OnTriggerPublished;
        else if (publisher.Get<NarrativeObject>() is { } story)
            story.OnTriggerPublished += OnTriggerPublished;
    }
}
