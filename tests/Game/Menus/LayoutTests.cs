/*
 * Checks how menus are laid out: cells in a row or column, the panel that avoids a notch, and the
 * interface that gives way to a full screen. Each test places its own nodes in a fresh MenuStage
 * and compares sizes, anchors or visibility with numbers worked out by hand.
 */
namespace Velbrand.Tests;

public sealed class LayoutTests : IDisposable
{
    private readonly MenuStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Cells_stand_in_a_row_that_is_as_long_as_they_need(bool inOrder)
    {
        Area content = stage.AddChild("content").Area!;
        Area[] cells = [.. Enumerable.Range(0, 3).Select(i => new Node($"{i}", content.Node).Add<Area>())];
        foreach (Area cell in cells)
            cell.Size = new(100, 40);
        OneDirectionalLayout.HorizontalLayout(cells, content, 10, 5, inOrder);
        // Three cells of 100, two gaps of 5 and a margin of 10 at both ends make 330. The first
        // middle lies at 10 + 50 = 60, the next ones 105 further on.
        Assert.Equal(330, content.Width);
        AssertPlaces([60, 165, 270], static cell => cell.AnchoredPosition.X);
        OneDirectionalLayout.VerticalLayout(cells, content, 10, 5, inOrder);
        // Likewise 3 × 40 + 2 × 5 + 2 × 10 = 150, with places counted downwards from -30 in steps
        // of 45.
        Assert.Equal(150, content.Height);
        AssertPlaces([-30, -75, -120], static cell => cell.AnchoredPosition.Y);

        void AssertPlaces(float[] expected, Func<Area, float> place) =>
            Assert.Equal(inOrder ? expected : expected.Reverse(), cells.Select(place));
    }

    /// <summary>Of the two sides only the one with the notch is kept clear, below and above both.</summary>
    [Fact]
    public void The_interface_keeps_away_from_the_notch()
    {
        MainCanvas canvas = stage.Canvas.Get<MainCanvas>()!;
        Vector2 screen = canvas.Node.Get<Canvas>()!.PixelSize;
        Area panel = canvas.safeAreaPanel = stage.AddChild("safe").Area!;
        // A tenth is missing on the left and on the right, so only the orientation can tell which
        // side has the notch.
        var free = new Vector4(screen.X * 0.1f, screen.Y * 0.05f, screen.X * 0.8f, screen.Y * 0.9f);
        canvas.ApplySafeArea(free, ScreenOrientation.LandscapeLeft);
        AssertFills(0.1f, 1);
        canvas.ApplySafeArea(free, ScreenOrientation.LandscapeRight);
        AssertFills(0, 0.9f);

        void AssertFills(float left, float right)
        {
            Assert.Equal(0, Vector2.Distance(new(left, 0.05f), panel.AnchorMin), 0.001f);
            Assert.Equal(0, Vector2.Distance(new(right, 0.95f), panel.AnchorMax), 0.001f);
            // The size must follow from the anchors alone; an offset left on the panel would show
            // here.
            Assert.Equal(0, Vector2.Distance((panel.AnchorMax - panel.AnchorMin) * stage.Canvas.Area!.Size, panel.Size), 0.1f);
        }
    }

    /// <summary>What fills the screen hides the interface behind it as long as it is there.</summary>
    [Fact]
    public void A_full_screen_hides_the_interface_behind_it()
    {
        var film = new Node("film");
        film.Add<CanvasSwitcher>();
        stage.World.Frame(0.02f);
        Assert.False(stage.Canvas.Get<Canvas>()!.On);
        // No frame passes before the next check: the canvas has to return at once.
        film.Active = false;
        Assert.True(stage.Canvas.Get<Canvas>()!.On);
    }
}
