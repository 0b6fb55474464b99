namespace Velbrand;

/// <summary>The town behind the menu: its sheets slide against each other as the chapters go by.</summary>
public sealed class MenuTown : Component
{
    public CarouselScroll? chapters;
    public ScrollView? row;

    /// <summary>The layers from back to front, and how far each slides while one chapter passes.</summary>
    public Node[] sheets = [];
    public float[] ways = [];

    /// <summary>The camera on the town, which never shows more than was drawn.</summary>
    public Camera camera = null!;
    public float height = 27, width = 60;

    /// <summary>Narrower screens show only the left part of this width, where the hero stands.</summary>
    public float usualWidth = 48;

    /// <summary>Things at this height keep their place above the interface on wide screens, which show less of the town.</summary>
    public float floor;

    private float[] places = [];

    public override void FirstFrame() => places = [.. sheets.Select(static sheet => sheet.LocalPosition.X)];

    public override void LateFrame()
    {
        camera.FlatSize = MathF.Min(height, width / camera.Aspect) / 2;
        camera.Node.Place = new(MathF.Min(0, camera.HalfWidth - usualWidth / 2), floor * (1 - 2 * camera.FlatSize / height));
        if (chapters is null || row?.Content is not { } content)
            return;
        float passed = content.AnchoredPosition.X / chapters.ItemDistance;
        for (int i = 0; i < places.Length; i++)
            sheets[i].LocalPosition = sheets[i].LocalPosition with { X = places[i] + passed * ways[i] };
    }
}
