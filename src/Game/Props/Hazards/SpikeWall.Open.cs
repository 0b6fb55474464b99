namespace Velbrand;

// Replace by the real one.
public sealed partial class SpikeWall : Component
{
    public void PlaySpikeAnimation() => Open.Seam();
}
