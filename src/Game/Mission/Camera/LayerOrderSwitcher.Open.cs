namespace Velbrand;

// Replace by the real ones.
public sealed partial class LayerOrderSwitcher
{
    public LayerOrderSwitcher(int normalLayer, int arLayer) => Open.Seam();

    public void OnEnterAR() => Open.Seam();

    public void OnExitAR() => Open.Seam();
}
