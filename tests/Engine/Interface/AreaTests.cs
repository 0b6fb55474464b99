/*
 * Checks how areas turn anchors, margins, pivots and layout groups into sizes and screen
 * positions. The tests hang areas below one shared canvas, change a window size, a parent or a
 * sibling, and read the results back, mostly without running a frame, since values have to be
 * right as soon as they are asked for. Expected numbers rest on a canvas of 1920 by 1080 units
 * with the screen's origin at the bottom left. Points that went through scaling or turning are
 * compared by the local Equal, which allows for rounding.
 */
namespace Velbrand.Engine.Tests;

public sealed class AreaTests : IDisposable
{
    /// <summary>
    /// Field initializers run from top to bottom, so the stage stands before the canvas node is
    /// built.
    /// </summary>
    private readonly Stage stage = new();
    private readonly Canvas canvas = new Node("canvas").Add<Canvas>();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1440, 1080)]
    [InlineData(2560, 1080)]
    [InlineData(800, 600)]
    public void Every_window_shows_the_menu_whole_and_keeps_parts_at_its_edges(float width, float height)
    {
        var menu = new Area { Size = Canvas.Room };
        new Node("menu", canvas.Node).Add(menu);
        var life = new Area { Spot = Spot.TopLeft, At = new(28, 28), Size = new(140, 140) };
        new Node("life", canvas.Node).Add(life);
        var weapon = new Area { Spot = Spot.BottomRight, At = new(-20, -28), Size = new(140, 140) };
        new Node("weapon", canvas.Node).Add(weapon);

        stage.World.Interface.ScreenSize = new(width, height);
        float scale = canvas.PixelsPerUnit;
        Assert.Equal(new Vector2(width, height), canvas.PixelSize);
        Assert.Equal(new Vector2(width, height) / 2, menu.ScreenMiddle);
        // The tighter side decides: at 1440 by 1080 the scale may be at most 1440 / 1920 = 0.75,
        // at 2560 by 1080 at most 1.
        Assert.True(menu.Width * scale <= width + 0.01f && menu.Height * scale <= height + 0.01f);
        // 28 units of distance and half of 140 put the middle 98 units from the left and the top.
        // At counts downwards, screen points upwards, hence the subtraction from the height.
        Equal(new(98 * scale, height - 98 * scale), life.ScreenMiddle);
        Equal(new(width - 90 * scale, 98 * scale), weapon.ScreenMiddle);
    }

    /// <summary>During a film only subtitles and black screens are shown, and the player may switch to full screen.</summary>
    [Fact]
    public void What_is_drawn_without_its_root_follows_the_window()
    {
        Canvas film = new Node("film", canvas.Node).Add<Canvas>();
        film.Order = 1;
        // Only the outer canvas component is switched off; its node stays active, and the nested
        // canvas must still learn of the new window size.
        canvas.On = false;

        stage.World.Interface.ScreenSize = 2 * Canvas.Room;
        Assert.Equal(2, film.PixelsPerUnit);
        Equal(Canvas.Room, film.Area.ScreenMiddle);
    }

    [Fact]
    public void Values_are_readable_before_anything_is_drawn()
    {
        Area panel = new Node("panel", canvas.Node).Add<Area>();
        (panel.AnchorMin, panel.AnchorMax) = (new(0.25f, 0), new(0.75f, 1));
        panel.ExtraSize = new(-60, 0);
        Area inner = new Node("inner", panel.Node).Add<Area>();
        inner.Margin = 10;
        // Half of 1920 is 960, less 60 makes 900; the margin takes 10 from each side of the inner
        // area. The 60 are shared by both edges, so the left one moves in by 30.
        Assert.Equal(new Vector2(900, 1080), panel.Size);
        Assert.Equal(new Vector2(880, 1060), inner.Size);
        Assert.Equal(new Vector2(30, 0), panel.OffsetMin);

        // Moves the right edge alone, from 30 inside its anchor to 30 outside: 900 + 60 = 960, and
        // the inner area follows.
        panel.OffsetMax = new(30, 0);
        Assert.Equal(960, panel.Width);
        Assert.Equal(940, inner.Width);
    }

    [Fact]
    public void A_turned_and_scaled_area_converts_points()
    {
        var area = new Area { Size = new(200, 100), Pivot = new(0, 0) };
        var node = new Node("area", canvas.Node);
        node.Add(area);
        node.LocalRotation = new(0, 0, 90);
        node.Scale = new(2, 2, 1);
        // The pivot lies at the canvas middle, and a quarter turn with double scale takes (x, y)
        // to (-2y, 2x). The area's middle (100, 50) thus lands 100 to the left and 200 above; its
        // far corner lands at (-200, 400).
        Equal(new(100, 50), area.FromScreen(new(960 - 100, 540 + 200)));
        Equal(new(960 - 100, 540 + 200), area.ScreenMiddle);
        Assert.True(area.Contains(new(961 - 200, 540 + 399)));
        Assert.False(area.Contains(new(960 + 10, 540 + 10)));
    }

    [Fact]
    public void Moving_the_node_moves_the_anchored_position_and_hanging_it_elsewhere_keeps_it()
    {
        var right = new Area { Spot = Spot.Right, Size = new(400, 400) };
        new Node("right", canvas.Node).Add(right);
        var chip = new Area { Spot = Spot.TopLeft, At = new(10, 10), Size = new(50, 50) };
        var node = new Node("chip", canvas.Node);
        node.Add(chip);
        node.LocalPosition += new Vector3(5, 0, 0);
        Assert.Equal(new Vector2(15, 10), chip.At);

        Vector2 before = chip.ScreenMiddle;
        node.Attach(right.Node, keepWorld: true);
        Equal(before, chip.ScreenMiddle);
        node.Attach(canvas.Node);
        node.Attach(right.Node);
        chip.At = new(10, 10);
        // The parent's top left corner is at (1520, 740); 10 of distance and half of 50 make the
        // 35 in both directions.
        Equal(new(1920 - 400 + 35, 540 + 200 - 35), chip.ScreenMiddle);
    }

    [Fact]
    public void Rows_follow_every_change_at_once()
    {
        var row = new LayoutGroup { Spacing = 10, Fits = true };
        var area = new Area { Spot = Spot.Left, Height = 100 };
        var list = new Node("list", canvas.Node);
        list.Add(area);
        list.Add(row);
        Area[] cells = [Cell("a"), Cell("b"), Cell("c")];
        Assert.Equal([50, 160, 270], Places());
        Assert.Equal(320, area.Width);

        cells[2].Node.SiblingIndex = 0;
        Assert.Equal([160, 270, 50], Places());
        cells[0].Node.Active = false;
        // The hidden cell leaves no gap. Its own old place means nothing now, so it is cut from
        // the comparison.
        Assert.Equal([160, 50], Places()[1..]);
        cells[1].Node.Add<LayoutElement>().PreferredWidth = 200;
        // The two cells left take 100 + 10 + 200.
        Assert.Equal(310, area.Width);
        cells[2].Node.Destroy();
        // Destroying takes effect in the next frame, unlike the changes above, which are read back
        // at once.
        stage.Frames(1);
        Assert.Equal(200, area.Width);

        Area Cell(string name)
        {
            var cell = new Area { Size = new(100, 80) };
            new Node(name, list).Add(cell);
            return cell;
        }

        // Places come in the order a, b, c of the array, not in sibling order, and are measured
        // from the row's left edge.
        float[] Places() => [.. cells.Select(c => c.Node.LocalPosition.X - area.Corner.X)];
    }

    [Fact]
    public void A_copy_below_a_larger_parent_stretches_with_it()
    {
        var small = new Area { Size = new(100, 100) };
        new Node("small", canvas.Node).Add(small);
        var cell = new Area { Margin = 10 };
        var node = new Node("cell", small.Node);
        node.Add(cell);
        Assert.Equal(new Vector2(80, 80), cell.Size);
        // The margin is kept and not the size reached: 1920 - 20 and 1080 - 20.
        Assert.Equal(new Vector2(1900, 1060), node.Copy(canvas.Node).Area!.Size);
    }

    private static void Equal(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < 0.01f, $"expected {expected}, found {actual}");
}
