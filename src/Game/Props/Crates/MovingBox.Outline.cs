namespace Velbrand;

// The rim that shows that the hero can take the crate.
public sealed partial class MovingBox
{
    private SelectionOutline? outline;
    private bool highlighted;

    public bool Highlighted
    {
        get => highlighted;
        set
        {
            if (highlighted == value)
                return;
            highlighted = value;
            UpdateOutline();
        }
    }

    private void UpdateOutline() => outline?.Show(highlighted && !playerHoldingBox);
}
