/*
 * PerformNarration calls Open.Seam first, then passes its own node to the subscribers of
 * OnTriggerPublished, whatever resume is.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class NarrativeObject : Component
{
    public event Action<Node>? OnTriggerPublished;
    public bool isNarrationCompleted;
    public Node? choppenToBeEnabled;

    public void PerformNarration(bool resume)
    {
        Open.Seam();
        OnTriggerPublished?.Invoke(Node);
    }
}
