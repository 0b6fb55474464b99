namespace Velbrand;

/// <summary>The mount of a camera: what bullets, blasts and fingers find of it.</summary>
public sealed class CCCameraHolder : Component
{
    public CCCameraController? targetCameraController;

    public override void Created()
    {
        Node.Tag = Tags.CCCamera;
        targetCameraController ??= Node.GetBelow<CCCameraController>(hidden: true);
    }
}
