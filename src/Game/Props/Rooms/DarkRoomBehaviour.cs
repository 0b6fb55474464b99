namespace Velbrand;

/// <summary>A room that nobody has seen yet: a dark cover over it, which fades when it is revealed.</summary>
public sealed partial class DarkRoomBehaviour : Component
{
    public Renderer? darkCubeRend;
    public bool isRevealed;
    /// <summary>A resumed mission knows that it was seen.</summary>
    public bool interactionUpdated;

    /// <summary>While the cover is there, even if nothing is seen of it.</summary>
    public bool IsDarkRoomEnabled() => darkCubeRend is { Node.IsShown: true };

    public void RevealRoom() => Open.Seam();

    public void RevealRoomOnResume() => Open.Seam();

    public void EnableDarkRoom() => Open.Seam();
}
