namespace Velbrand;

// Replace by the real ones.
public sealed partial class PlayerHider : Component
{
    public EventSource? eventSource;
}
