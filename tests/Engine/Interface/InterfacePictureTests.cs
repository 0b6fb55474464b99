/*
 * Paints whole interfaces off screen and judges them by single pixels or by the memory they cost.
 * The work runs inside DrawingThread.Run, so the stage is built, painted and disposed of on the
 * thread that owns the graphics device, and only plain results come back to the test for its
 * assertions. Add builds the nodes. Pixels are counted from the bottom left, and a screen 200
 * pixels high has about 0.185 pixels to a unit.
 */
namespace Velbrand.Engine.Tests;

public sealed class InterfacePictureTests
{
    [DrawingFact]
    public async Task Windows_cut_groups_fade_and_orders_cover()
    {
        (Colour Inside, Colour Cut, Colour Faded, Colour Above) seen = await DrawingThread.Run(screen =>
        {
            using var stage = new Stage();
            stage.World.Screen.Size = new(400, 200);
            Node canvas = new Node("canvas").Add<Canvas>().Node;
            // A list whose content is far larger than its window, in the left half.
            Node window = Add("window", canvas, new() { Spot = Spot.Left, Size = new(480, 480) });
            window.Add<ScrollView>();
            Add("content", window, new() { Size = new(900, 2000) }, new(1, 0, 0));
            // A green field at half alpha in the right half, under a blue one that comes first but has an order.
            Node order = Add("order", canvas, new() { Spot = Spot.TopRight, Size = new(200, 200) }, new(0, 0, 1));
            order.Add(new Canvas { Order = 1 });
            Node group = Add("group", canvas, new() { Spot = Spot.Right, Size = new(480, 1080) });
            group.Add(new CanvasGroup { Alpha = 0.5f });
            Add("field", group, new() { Margin = 0 }, new(0, 1, 0));
            stage.Frames(1);
            Shot shot = screen.Shoot(stage.World);
            // The window is about 89 pixels high around the middle, so (10, 100) lies inside and
            // (10, 10) below it, where the content would show if it were not cut. At the right,
            // (390, 10) meets only the green field, and (390, 190) the blue corner of about 37
            // pixels.
            return (shot[10, 100], shot[10, 10], shot[390, 10], shot[390, 190]);
        });
        Assert.Equal(new Colour(1, 0, 0), seen.Inside with { A = 1 });
        Assert.Equal(Colour.Black, seen.Cut with { A = 1 });
        // Full green at half alpha over black leaves 0.5.
        Assert.Equal(0.5f, seen.Faded.G, 0.01f);
        Assert.Equal(new Colour(0, 0, 1), seen.Above with { A = 1 });
    }

    /// <summary>A square picture in a room that is twice as wide as high and leaves a rim of the screen free.</summary>
    [DrawingTheory]
    [InlineData(Fit.Stretch, true, false)]
    [InlineData(Fit.Inside, false, false)]
    [InlineData(Fit.Cover, true, true)]
    public async Task A_picture_keeps_its_proportions_where_that_is_set(Fit fit, bool fillsSides, bool passesRim)
    {
        Shot shot = await DrawingThread.Run(screen =>
        {
            using var stage = new Stage();
            stage.World.Screen.Size = new(200, 100);
            Node canvas = new Node("canvas").Add<Canvas>().Node;
            Add("picture", canvas, new() { Size = new(2000, 1000) }).Add(new Image { Sprite = DrawingTests.White(80), Fit = fit });
            stage.Frames(1);
            return screen.Shoot(stage.World);
        });
        // The room is about 185 by 93 pixels on a screen of 200 by 100. At (20, 50) only a picture
        // wider than a centred square shows; (100, 1) lies in the free rim of some 4 pixels, which
        // only a covering square passes.
        Assert.Equal((true, fillsSides, passesRim), (shot[100, 50].G > 0.9f, shot[20, 50].G > 0.9f, shot[100, 1].G > 0.9f));
    }

    [DrawingFact]
    public async Task A_still_interface_allocates_nothing()
    {
        long allocated = await DrawingThread.Run(screen =>
        {
            using var stage = new Stage();
            stage.World.Screen.Size = new(192, 108);
            Node canvas = new Node("canvas").Add<Canvas>().Node;
            Node list = Add("list", canvas, new() { Size = new(800, 1000) });
            // A hundred rows of 8 with 99 gaps of 2 take 998 of the 1000 units.
            list.Add(new LayoutGroup { Vertical = true, Spacing = 2 });
            for (int i = 0; i < 100; i++)
            {
                Node row = Add("row", list, new() { Size = new(700, 8) }, Colour.White);
                row.Add<Button>();
                new Node("text", row).Add(new Label { Text = $"row {i}" });
            }
            // Twenty frames go first, so that building, layout and first use are not counted.
            Play(20);
            long before = GC.GetAllocatedBytesForCurrentThread();
            Play(100);
            // The counter belongs to the calling thread, so both readings and the painting between
            // them must stay within this one call.
            return GC.GetAllocatedBytesForCurrentThread() - before;

            void Play(int frames)
            {
                for (int i = 0; i < frames; i++)
                {
                    stage.World.Frame(Clock.Step);
                    screen.Painter.Paint(stage.World);
                }
            }
        });
        // The graphics library itself takes a little.
        Assert.InRange(allocated / 100, 0, 600);
    }

    private static Node Add(string name, Node parent, Area area, Colour? colour = null)
    {
        var node = new Node(name, parent);
        node.Add(area);
        // Without a colour the node gets no image and serves only as a frame for others.
        if (colour is { } fill)
            node.Add(new Image { Colour = fill });
        return node;
    }
}
