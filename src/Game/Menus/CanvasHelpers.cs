namespace Velbrand;

/// <summary>Hides the main interface while its own object is shown over the whole screen.</summary>
public sealed class CanvasSwitcher : Component
{
    public Canvas? mainCanvas, mapCanvas;

    public override void Created() => mainCanvas ??= MainCanvas.MainCanvasInstance?.Node.Get<Canvas>();

    public override void Enabled() => Show(false);

    public override void Disabled() => Show(true);

    private void Show(bool shown)
    {
        mainCanvas?.On = shown;
        mapCanvas?.On = shown;
    }
}

/// <summary>Applies the drawing order of a nested canvas again each time it is shown.</summary>
public sealed class SubCanvasSortLayerFixer : Component
{
    public Canvas? thisCanvas;

    public override void Created() => thisCanvas ??= Node.Get<Canvas>();

    public override void Enabled()
    {
        if (thisCanvas is not { } canvas)
            return;
        canvas.On = false;
        canvas.On = true;
    }
}

/// <summary>Keeps its object when scenes change.</summary>
public sealed class DoNotDestory : Component
{
    public override void Created() => Node.Persist();
}
