namespace Velbrand;

// Replace by the real ones.
public sealed partial class ARTutorial : Component
{
    public void OnTutorialFinished() => Open.Seam();
}
