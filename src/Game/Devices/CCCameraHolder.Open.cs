namespace Velbrand;

/// <summary>The mount of a camera.</summary>
public sealed partial class CCCameraHolder : Component
{
    public CCCameraController? targetCameraController;
}
