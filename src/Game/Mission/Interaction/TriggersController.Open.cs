namespace Velbrand;

// Replace by the real ones.
public sealed partial class TriggersController
{
    /// <summary>While false, a publisher is heard but shows and unlocks nothing by itself: a mission is being resumed.</summary>
    public bool canMoveCam = true;

    /// <summary>Somebody published; told with his object.</summary>
    public event Action<Node>? OnTriggerRecieved;
    public event Action<Node>? OnHackCompleted;
    public event Action<Node>? OnHackStart;

    public void AddEventTrigger(Node sourceObject, Node unlockObject, bool lockTrigger) => Open.Seam();

    public void LockLeveObject(Node obj, Node lockingObject) => Open.Seam();

    public void OnTriggerPublished(Node sender) => OnTriggerRecieved?.Invoke(sender);

    public Node? GetTriggerPublisherForReceiver(Node reciever) => Open.Seam<Node?>(null);

    public List<Node>? GetTriggerReceiversForPublisher(Node publisher) => Open.Seam<List<Node>?>(null);

    public void RemoveTrigger(Node publisher) => Open.Seam();

    private void Told(Node sender)
    {
        OnHackCompleted?.Invoke(sender);
        OnHackStart?.Invoke(sender);
    }
}
