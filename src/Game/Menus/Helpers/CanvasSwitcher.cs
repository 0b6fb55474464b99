namespace Velbrand;

/// <summary>Hides the main interface and the map while its own object is shown over the whole screen.</summary>
public sealed class CanvasSwitcher : Component
{
    public Canvas? mainCanvas, mapCanvas;

    public override void Created()
    {
        mainCanvas ??= MainCanvas.MainCanvasInstance?.Node.Get<Canvas>();
        mapCanvas ??= MapCanvas.MapCanvasInstance;
    }

    public override void Enabled() => Show(false);

    public override void Disabled() => Show(true);

    private void Show(bool shown)
    {
        mainCanvas?.On = shown;
        mapCanvas?.On = shown;
    }
}
