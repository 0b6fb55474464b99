namespace Velbrand;

/// <summary>The mount of a camera: the part that bullets, blasts and fingers hit.</summary>
public sealed class CCCameraHolder : Component
{
    public CCCameraController? targetCameraController;

    public override void Created()
    {
        Node.Tag = Tags.CCCamera;
        targetCameraController ??= Node.GetBelow<CCCameraController>(hidden: true);
    }
}
