/*
 * Asks the physics world what a ray, line, circle or tap meets and checks the colliders, their
 * order, distance and normal. xUnit makes a new object for each test, so each starts with a fresh
 * PhysicsStage and fills it with nodes. No frame is run in between: a query has to see the
 * colliders as they stand at that moment. Where hits go into a buffer, only as many entries count
 * as the call returns.
 */
using static Velbrand.Engine.Tests.PhysicsStage;

namespace Velbrand.Engine.Tests;

public sealed class QueryTests : IDisposable
{
    private readonly PhysicsStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(5, "A", 0)]
    [InlineData(9.999f, "B", 0.001f)]
    [InlineData(11, "B", 0)]
    public void A_ray_finds_the_room_it_starts_in(float x, string room, float distance)
    {
        // A spans x from 0 to 10 and B from 10 to 20. At 5 the hit is A with distance 0, but at
        // 9.999, so close to the edge, it is B, 0.001 ahead.
        stage.Zone("A", new(5, 5), new(10, 10), Room);
        stage.Zone("B", new(15, 5), new(10, 10), Room);

        Assert.True(stage.World.Physics.Find(Probe.Ray(new(x, 5), Vector2.UnitX), Room, out Hit hit));
        Assert.Equal(room, hit.Collider.Node.Name);
        Assert.Equal(distance, hit.Distance, 0.0001f);
    }

    [Fact]
    public void A_crate_that_looks_down_from_its_own_edge_finds_only_the_floor()
    {
        Solid(Ground, new(3.3f, 13.7f), new(6, 6), "crate");
        // Starts at y = 13.7 - 3 = 10.7, exactly on the crate's lower edge, and leads away from
        // it, which is no hit. The floor's top, at 10.2, is 0.5 below.
        Probe down = Probe.Line(new(3.3f, 10.7f), new(3.3f, 9.7f));
        Assert.False(stage.World.Physics.Find(down, Ground, out _));

        Solid(Ground, new(0, 9.2f), new(50, 2), "floor");
        Assert.True(stage.World.Physics.Find(down, Ground, out Hit hit));
        Assert.Equal(("floor", Vector2.UnitY), (hit.Collider.Node.Name, hit.Normal));
        Assert.Equal(0.5f, hit.Distance, 0.0001f);
    }

    [Fact]
    public void A_cast_can_leave_out_the_collider_it_starts_in()
    {
        BoxCollider door = Solid(Ground, new(0, 5), new(2, 10), "door");
        Solid(Ground, new(6, 3), new(6, 6), "crate");
        Probe line = Probe.Line(door.Bounds.Centre, door.Bounds.Centre + new Vector2(10, 0));

        // The line starts in the middle of the door; the last argument leaves that out, so the
        // crate is the first hit.
        Assert.True(stage.World.Physics.Find(line, Ground, out Hit hit, door));
        Assert.Equal("crate", hit.Collider.Node.Name);
        Assert.Equal(["door", "crate"], stage.World.Physics.FindAll(line, Ground).Select(hit => hit.Collider.Node.Name));
    }

    [Fact]
    public void A_cast_sees_what_was_written_a_line_before()
    {
        BoxCollider wall = Solid(Ground, new(500, 0), new(2, 10));
        Probe line = Probe.Line(new(-5, 0), new(5, 0));
        Assert.False(stage.World.Physics.Find(line, Ground, out _));

        wall.Node.Place = default;
        Assert.True(stage.World.Physics.Find(line, Ground, out _));
        // With the offset below, the wall now reaches from y = 2.5 to 3.5, above the line.
        wall.Size = new(2, 1);
        wall.Offset = new(0, 3);
        Assert.False(stage.World.Physics.Find(line, Ground, out _));
        // The turn swings the offset (0, 3) to (-3, 0) and swaps the sides, so the wall begins at
        // x = -3.5, which is 1.5 after the start at -5.
        wall.Node.Angle = 90;
        Assert.True(stage.World.Physics.Find(line, Ground, out Hit hit));
        Assert.Equal((-Vector2.UnitX, 1.5f), (hit.Normal, hit.Distance));
        wall.Node.Scale = Vector3.Zero;
        Assert.False(stage.World.Physics.Find(line, Ground, out _));
        wall.Node.Scale = Vector3.One;
        Assert.True(stage.World.Physics.Find(line, Ground, out _));
    }

    [Fact]
    public void Bounds_are_right_at_any_moment()
    {
        Node parent = Node("", Layer.Default, new(100, 0)), node = Node("", Layer.Default, new(103, 0), parent);
        BoxCollider box = node.Add<BoxCollider>();
        (box.Size, box.Offset, box.On) = (new(4, 2), new(3, 0), false);
        // The box is switched off, and its bounds must be right all the same: centre 103 + 3 =
        // 106, half the width on either side.
        Assert.Equal(new Box(new(104, -1), new(108, 1)), box.Bounds);

        node.Angle = 90;
        Assert.Equal(new Box(new(102, 1), new(104, 5)), box.Bounds);
        // The mirrored double scale takes the node from x = 103 to 100 - 6 = 94 and its upright
        // offset from 3 to 6: centre (94, 6), size 4 by 8.
        parent.Scale = new(-2, 2, 1);
        Assert.Equal(new Box(new(92, 2), new(96, 10)), box.Bounds);
    }

    [Fact]
    public void A_tap_meets_what_stands_nearest_to_the_viewer_first()
    {
        // A smaller z is nearer to the viewer: the icon at 3 comes before the guard at 11.5,
        // though the guard was made first.
        Solid(Enemy, new(40, 7), new(2.5f, 6), "guard").Node.Position = new(40, 7, 11.5f);
        Solid(Ground, new(41, 7), new(4, 4), "icon").Node.Position = new(41, 7, 3);
        Solid(Ground, new(60, 7), new(4, 4), "elsewhere");
        var hits = new Hit[5];
        string Names(int count) => string.Join(" ", hits[..count].Select(static hit => hit.Node.Name));
        Assert.Equal("icon guard", Names(stage.World.Physics.Tap(new(40.5f, 8), Layer.Everything, hits)));
        Assert.Equal("guard", Names(stage.World.Physics.Tap(new(40.5f, 8), Enemy, hits)));

        // Also far from the middle of the picture, and however near the camera is.
        Camera camera = new Node("camera").Add<Camera>();
        foreach (float distance in new[] { -60f, -140f })
        {
            camera.Node.Position = new(10, 0, distance);
            Vector2 finger = camera.ToScreen(new Vector2(40.5f, 8));
            Assert.Equal("icon guard", Names(stage.World.Physics.Tap(camera.ToWorld(finger), Layer.Everything, hits)));
        }
    }

    [Fact]
    public void A_buffer_gets_the_nearest_hits_in_order_without_garbage()
    {
        foreach (int x in new[] { 40, 10, 90, 20, 30 })
            Solid(Ground, new(x, 0), new(2, 10));
        Hit[] hits = new Hit[3];
        // The direction need not have length 1: distances are in units of the world, so the left
        // edges come out as 9, 19 and 29. The circle reaches from 17 to 33 and meets only the
        // boxes at 20 and 30.
        Probe ray = Probe.Ray(default, new(7, 0)), circle = Probe.Circle(new(25, 0), 8);
        float[] Distances(int count) => [.. hits[..count].Select(hit => hit.Distance)];

        Assert.Equal([9, 19, 29], Distances(stage.World.Physics.Find(ray, Layer.Everything, hits)));
        Assert.Equal(2, stage.World.Physics.Find(circle, Layer.Everything, hits));

        Assert.Equal(0, Garbage.Of(() =>
        {
            for (int i = 0; i < 100; i++)
                _ = stage.World.Physics.Find(ray, Ground, hits) + stage.World.Physics.Find(circle, Ground, hits);
        }));
    }
}
