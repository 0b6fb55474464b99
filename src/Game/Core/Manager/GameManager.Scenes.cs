namespace Velbrand;

// From one scene to the next.
public sealed partial class GameManager
{
    /// <summary>A scene is on its way; the interface feels no finger meanwhile.</summary>
    public bool IsLoading
    {
        get;
        set
        {
            field = value;
            MainCanvas.MainCanvasInstance?.SetGraphicRaycastersActive(!value);
        }
    }
}
