namespace Velbrand;

// Replace by the real ones.
public sealed partial class EventSource : Component
{
    public List<string> triggersList = [];
    public string triggerName = "";
    public Node? hackPadArrow, lockIndicationColorObject;
}
