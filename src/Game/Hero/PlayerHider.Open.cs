/*
 * Keeps an optional event source and hide point, and leads highlighting, clicks, state changes and
 * the end of hiding to Open.Seam.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class PlayerHider : Component
{
    public EventSource? eventSource;
    public Node? hidePoint;

    public bool Highlighted
    {
        get => Open.Seam(false);
        set => Open.Seam();
    }

    public void HandleButtonClick(object? obj) => Open.Seam();

    public void HandlePlayerStateChange() => Open.Seam();

    public void EndHide() => Open.Seam();
}
