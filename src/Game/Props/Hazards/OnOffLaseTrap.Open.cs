namespace Velbrand;

// Replace by the real ones.
public sealed partial class OnOffLaseTrap : Component
{
    /// <summary>The computer that switches it on again.</summary>
    public Node? lockedRoomInstance;

    public void EnableLock() => Open.Seam();
}
