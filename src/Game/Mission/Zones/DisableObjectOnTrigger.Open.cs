namespace Velbrand;

// Replace by the real ones.
public sealed partial class DisableObjectOnTrigger : Component
{
    public bool triggered;

    public void SetObjectStatus() => Open.Seam();

    public void Reset() => Open.Seam();
}
