namespace Velbrand;

/// <summary>Pictures that face the camera, whatever their parent does. They hang from above, so their upper edge points down.</summary>
public sealed class Billboard : Component
{
    private static readonly Vector3 hanging = new(180, 0, 0);

    private List<PictureRenderer> pictures = [];

    public override void FirstFrame() => pictures = Node.GetAllBelow<PictureRenderer>(hidden: true);

    public override void EachFrame()
    {
        // The view is flat: all places face the camera the same way.
        foreach (PictureRenderer picture in pictures)
            picture.Node.Rotation = hanging;
    }
}
