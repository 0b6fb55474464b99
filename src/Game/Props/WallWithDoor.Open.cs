namespace Velbrand;

// Replace by the real one.
public sealed partial class WallWithDoor : Component
{
    public TwoPanelDoor? panelInstance;
}
