/*
 * Exercises a node's life and its place in the tree: which calls a component gets as its node is
 * shown, hidden and destroyed, and how place, turn and scale pass from parent to child. Recorder
 * notes the calls, and a Stage, made before the nodes, runs the frames in between.
 */
namespace Velbrand.Engine.Tests;

public sealed class NodeTests
{
    [Fact]
    public void Calls_come_in_the_order_of_a_life()
    {
        using var stage = new Stage();
        var node = new Node("thing");
        Recorder recorder = node.Add<Recorder>();
        Assert.Equal(["created", "enabled"], recorder.Calls);
        stage.Frames(2);
        node.Active = false;
        node.Active = true;
        node.Destroy();
        // Destroy does not take the node away at once: Gone turns true only with the next frame.
        Assert.False(node.Gone);
        stage.Frames(1);
        Assert.True(node.Gone);
        Assert.Equal(["created", "enabled", "first", "disabled", "enabled", "disabled", "destroyed"], recorder.Calls);
    }

    [Fact]
    public void A_hidden_parent_keeps_its_children_waiting()
    {
        using var stage = new Stage();
        var parent = new Node("parent") { Active = false };
        Recorder recorder = new Node("child", parent).Add<Recorder>();
        stage.Frames(2);
        Assert.Empty(recorder.Calls);
        parent.Active = true;
        Assert.Equal(["created", "enabled"], recorder.Calls);
        stage.Frames(1);
        Assert.Equal("first", recorder.Calls[^1]);
    }

    [Fact]
    public void Children_of_a_mirrored_parent_are_mirrored()
    {
        using var stage = new Stage();
        var guard = new Node("guard") { Position = new(10, 0, 0), Scale = new(-1, 1, 1) };
        var arm = new Node("arm", guard) { LocalPosition = new(2, 4, 0) };
        // The mirrored x counts backwards from the guard: 10 - 2 = 8.
        Assert.Equal(new Vector2(8, 4), arm.Place);

        // The arm hangs; turned by -90 on the screen it points to the left, where he looks.
        arm.Rotation = new(0, 0, -90);
        Assert.Equal(new Vector2(7, 4), Rounded(arm.ToWorld(new Vector2(0, -1))));
        Assert.Equal(-90, arm.Rotation.Z);
        // A mirror reverses the sense of rotation, so -90 in the world is 90 locally, and the
        // local 30 below is -30 in the world.
        Assert.Equal(90, arm.LocalRotation.Z);
        arm.LocalRotation = new(0, 0, 30);
        Assert.Equal(-30, arm.Rotation.Z);

        guard.Scale = Vector3.One;
        // Half a turn about Y also takes x = 2 to -2, so the arm lands where the mirror had put
        // it.
        guard.LocalRotation = new(0, 180, 0);
        Assert.Equal(new Vector2(8, 4), arm.Place);
        Assert.Equal(180, arm.Rotation.Y);
    }

    [Fact]
    public void Attaching_keeps_the_place_in_the_world_or_the_local_one()
    {
        using var stage = new Stage();
        var parent = new Node("parent") { Position = new(5, 5, 1), LocalRotation = new(0, 0, 90), Scale = new(2, 2, 1) };
        Assert.Equal(parent.Position, new Node("newborn", parent).Position);
        var child = new Node("child") { Position = new(1, 2, 3) };
        child.Attach(parent, keepWorld: true);
        Assert.Equal(new Vector3(1, 2, 3), Rounded(child.Position));
        Assert.Equal(1, child.WorldScale.X, 4);
        Assert.Equal(0, child.Angle, 4);
        // Under the parent's quarter turn and double scale this is (-1.5, 2, 2); a plain Attach
        // keeps the local numbers, and without a parent they are the place in the world.
        Vector3 local = child.LocalPosition;
        child.Attach(null);
        Assert.Equal(local, child.Position);
    }

    private static Vector2 Rounded(Vector2 v) => new(MathF.Round(v.X, 4), MathF.Round(v.Y, 4));

    private static Vector3 Rounded(Vector3 v) => new(MathF.Round(v.X, 4), MathF.Round(v.Y, 4), MathF.Round(v.Z, 4));
}
