/*
 * Passes both switches to Open.Seam: reads hand it false, writes call it without the assigned
 * value.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class InputController
{
    public bool MobilityEnabled
    {
        get => Open.Seam(false);
        set => Open.Seam();
    }

    public bool IsEnabled
    {
        get => Open.Seam(false);
        set => Open.Seam();
    }
}
