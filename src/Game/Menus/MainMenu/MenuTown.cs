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

    /// <summary>On screens that show less than this width the hero keeps his place beside the chapters.</summary>
    public float usualWidth = 48, heroPlace = -16;

    /// <summary>Things at this height keep their place above the interface on wide screens, which show less of the town.</summary>
    public float floor;

    /// <summary>Stays in the picture of narrower screens, wherever he stands.</summary>
    public Node? hero;

    private const float SpaceAroundHero = 3, FollowTime = 0.1f;

    private float[] places = [];
    private float aside, speed;

    public override void FirstFrame() => places = [.. sheets.Select(static sheet => sheet.LocalPosition.X)];

    public override void LateFrame()
    {
        camera.FlatSize = MathF.Min(height, width / camera.Aspect) / 2;
        if (hero is { IsShown: true, Place.X: var x })
        {
            float reach = MathF.Max(0, camera.HalfWidth - SpaceAroundHero);
            aside = Maths.Follow(aside, x - Math.Clamp(x, -reach, reach), ref speed, FollowTime, World.Time.Delta);
        }
        camera.Node.Place = new(heroPlace * MathF.Max(0, 1 - 2 * camera.HalfWidth / usualWidth) + aside, floor * (1 - 2 * camera.FlatSize / height));
        if (chapters is null || row?.Content is not { } content)
            return;
        float passed = content.AnchoredPosition.X / chapters.ItemDistance;
        for (int i = 0; i < places.Length; i++)
            sheets[i].LocalPosition = sheets[i].LocalPosition with { X = places[i] + passed * ways[i] };
    }
}
