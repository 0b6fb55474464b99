namespace Velbrand;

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
