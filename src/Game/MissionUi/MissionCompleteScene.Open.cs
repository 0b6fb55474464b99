namespace Velbrand;

// Replace by the real ones.
public sealed partial class MissionCompleteScene : Component
{
    public void UpdateScreenForSuccess() => Open.Seam();

    public void UpdateScreenForFailure() => Open.Seam();
}
