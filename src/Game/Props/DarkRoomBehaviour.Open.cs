namespace Velbrand;

// Replace by the real ones.
public sealed partial class DarkRoomBehaviour : Component
{
    public void RevealRoomOnResume() => Open.Seam();

    public void EnableDarkRoom() => Open.Seam();
}
