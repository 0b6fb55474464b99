namespace Velbrand;

// Replace by the real ones.
public sealed partial class NarrativeObject : Component
{
    public Node? choppenToBeEnabled;

    public void PerformNarration(bool isResumed) => Open.Seam();
}
