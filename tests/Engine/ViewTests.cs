/*
 * Checks what cameras see: when an object is told that it came into view or left it, and that a
 * tap finds what is drawn at that point. Guard writes down the calls it gets, and Spot gives its
 * node bounds to be seen by without drawing anything. Changes to cameras or nodes are followed by
 * stage.Frames before the calls are compared.
 */
namespace Velbrand.Engine.Tests;

public sealed class ViewTests : IDisposable
{
    private readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void An_object_that_any_camera_sees_is_in_view()
    {
        Layer enemies = Layer.Named("Enemy");
        Camera main = AddCamera(), second = AddCamera();
        Guard guard = new Node("guard") { Layer = enemies }.Add<Guard>();
        // Two renderers on one node, yet a single "came" is expected: the node is told once, not
        // once for each renderer.
        guard.Node.Add<Spot>();
        guard.Node.Add<Spot>();
        stage.Frames(1);
        // The first camera now leaves out the guard's layer, but the second still shows it, so
        // nothing new may be heard until that one is switched off.
        main.Layers = new(~enemies.Bits);
        stage.Frames(1);
        Assert.Equal(["came"], guard.Heard);

        second.Node.Active = false;
        stage.Frames(2);
        Assert.Equal(["came", "left"], guard.Heard);

        // What happened while he was hidden he hears when he is back.
        main.Layers = Layer.Everything;
        stage.Frames(1);
        guard.Node.Active = false;
        guard.Node.Position = new(500, 0, 0);
        stage.Frames(1);
        Assert.Equal(["came", "left", "came"], guard.Heard);
        guard.Node.Active = true;
        stage.Frames(1);
        Assert.Equal("left", guard.Heard[^1]);
    }

    /// <summary>The view is flat, so a finger hits what is drawn under it at every depth and zoom.</summary>
    [Theory]
    [InlineData(-45)]
    [InlineData(-200)]
    public void A_tap_hits_what_is_drawn_there(float distance)
    {
        Camera camera = AddCamera();
        camera.Node.Position = new(100, 20, distance);
        // Lies 15 to the right of the camera and 8 below it, so a wrong scale in either conversion
        // would miss the boxes, which reach only 1 to each side.
        var place = new Vector2(115, 12);
        BoxCollider guard = AddBox("guard", new(place, 11.5f)), icon = AddBox("icon", new(place, 3));
        stage.Frames(1);

        Vector2 onScreen = camera.ToScreen(place);
        var hits = new Hit[4];
        int count = stage.World.Physics.Tap(camera.ToWorld(onScreen), Layer.Everything, hits);
        // The camera looks from negative z, so the icon at depth 3 is nearer than the guard at
        // 11.5 and comes first.
        Assert.Equal([icon, guard], hits.Take(count).Select(h => h.Collider));
    }

    private Camera AddCamera() => new Node("camera") { Position = new(0, 0, -20) }.Add<Camera>();

    private static BoxCollider AddBox(string name, Vector3 position)
    {
        BoxCollider box = new Node(name) { Position = position }.Add<BoxCollider>();
        box.Size = new(2, 2);
        return box;
    }

    private sealed class Guard : Component
    {
        public List<string> Heard { get; } = [];

        public override void CameIntoView() => Heard.Add("came");

        public override void LeftView() => Heard.Add("left");
    }

    private sealed class Spot : Renderer
    {
        public override Box Bounds => new Box(new(-1), new(1)).Moved(Node.Place);

        protected internal override void Draw(QuadBatch quads)
        {
        }
    }
}
