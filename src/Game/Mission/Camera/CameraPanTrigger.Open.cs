namespace Velbrand;

// Replace by the real ones.
public sealed partial class CameraPanTrigger : Component
{
    public bool triggered;

    public void ResetTrigger() => Open.Seam();
}
