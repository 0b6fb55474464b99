namespace Velbrand;

// Replace by the real one.
public sealed partial class PlayerControl
{
    public void CallJumpEndForTutorial(bool status) => Open.Seam();
}
