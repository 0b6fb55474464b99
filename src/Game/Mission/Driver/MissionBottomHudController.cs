namespace Velbrand;

/// <summary>The cells at the foot of the screen, one for each kind of thing that opens locks.</summary>
public sealed class MissionBottomHudController : Component
{
    public Node bottomPanel = null!, keyPanel = null!, flashPanel = null!, retinaPanel = null!, docsPanel = null!;
    public Node? bgPanel;

    /// <summary>Has no effect: the cells stay.</summary>
    public void BottomHudVisibility()
    {
    }
}
