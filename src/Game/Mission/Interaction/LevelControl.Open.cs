namespace Velbrand;

// Replace by the real ones.
public sealed partial class LevelControl : Component
{
    public EventSource[] triggerPublishers = [];

    /// <summary>One of the publishers was used a moment ago; told with its object.</summary>
    public event Action<Node>? OnTriggerRecieved;

    public void ReactivateTriggerPublishers() => Open.Seam();

    private void Told(Node sender) => OnTriggerRecieved?.Invoke(sender);
}
