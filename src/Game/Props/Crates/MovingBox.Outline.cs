namespace Velbrand;

// The outline that shows that the hero can take the crate.
public sealed partial class MovingBox
{
    private SelectionOutline? outline;

    public bool Highlighted
    {
        get;
        set
        {
            field = value;
            UpdateOutline();
        }
    }

    private void UpdateOutline() => outline?.Show(Highlighted && !playerHoldingBox);
}
