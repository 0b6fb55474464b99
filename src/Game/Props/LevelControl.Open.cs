namespace Velbrand;

// Replace by the real ones.
public sealed partial class LevelControl : Component
{
    public EventSource[] triggerPublishers = [];

    public void ReactivateTriggerPublishers() => Open.Seam();
}
