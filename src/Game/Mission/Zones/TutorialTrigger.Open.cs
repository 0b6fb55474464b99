namespace Velbrand;

// Replace by the real ones.
public sealed partial class TutorialTrigger : Component
{
    public void ResetAfterCheckPoint() => Open.Seam();
}
