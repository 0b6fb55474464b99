namespace Velbrand;

// Replace by the real ones.
public sealed partial class ChemicalBarrel : Component
{
    public void Reset() => Open.Seam();
}
