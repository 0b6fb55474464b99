namespace Velbrand;

// Replace by the real ones.
public sealed partial class DialogueTrigger : Component
{
    public bool triggered;

    public void ResetTrigger() => Open.Seam();
}
