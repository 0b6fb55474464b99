namespace Velbrand;

// Replace by the real ones.
public sealed partial class Chopper : Component
{
    public Node? chopperInstance;

    public void SetChopperAtReload() => Open.Seam();

    public void ResetChopperAtCheckpoint() => Open.Seam();
}
