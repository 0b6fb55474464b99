namespace Velbrand;

// Replace by the real ones.
public sealed partial class CollectibleSafe
{
    public void OpenPreviousLaunchChest() => Open.Seam();

    public void ResetBox() => Open.Seam();
}
