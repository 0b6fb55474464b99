namespace Velbrand;

// Replace by the real one.
public sealed partial class ComputerHack : Component
{
    /// <summary>Told with its object.</summary>
    public event Action<Node>? OnHackCompleted;

    private void Tell() => OnHackCompleted?.Invoke(Node);
}
