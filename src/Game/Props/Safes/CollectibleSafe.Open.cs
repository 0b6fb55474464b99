/*
 * Hands highlighting, reopening and resetting to Open.Seam, while the jerk effect does nothing.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class CollectibleSafe
{
    public bool Highlighted
    {
        set => Open.Seam();
    }

    public void showJerkEffect()
    {
    }

    public void OpenPreviousLaunchChest() => Open.Seam();

    public void ResetBox() => Open.Seam();
}
