namespace Velbrand;

/// <summary>The mount of a camera: the part that bullets, blasts and fingers hit.</summary>
public sealed class CCCameraHolder : Component, ITappable
{
    public CCCameraController? targetCameraController;

    Clickable? ITappable.Icon => targetCameraController?.shootIcon;

    public override void Created()
    {
        Node.Tag = Tags.CCCamera;
        targetCameraController ??= Node.GetBelow<CCCameraController>(hidden: true);
    }
}
