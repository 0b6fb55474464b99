namespace Velbrand;

// Replace by the real ones.
public sealed partial class QVPlayerControl
{
    public void SetVelocityZero() => Open.Seam();
}
