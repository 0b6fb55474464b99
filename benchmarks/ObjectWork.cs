/*
 * Compares work on nodes with the same work on plain arrays, in two contests. Moving updates two
 * components on each of 5,000 nodes through World.Frame, with Thing and its PlainPart classes as
 * the floor; Turning rotates parents and reads the places of their children, against hand-written
 * sines. Both keep counters, angles or sums in captured variables, from which the check computes
 * where things must be by then.
 */
namespace Velbrand.Benchmarks;

internal static class ObjectWork
{
    private const float FrameTime = 1 / 60f;

    public static Contest Moving()
    {
        const int count = 5000;
        var things = new Thing[count];
        for (int i = 0; i < count; i++)
        {
            things[i] = new();
            // Assigned after the thing exists, as each part needs its Owner. The parts are held as
            // PlainPart, so the floor, too, pays for a virtual call per part.
            things[i].Parts = [new PlainMover { Owner = things[i] }, new PlainCounter { Owner = things[i] }];
        }
        int floorFrames = 0;

        var world = new World();
        Node[] nodes = [.. Enumerable.Range(0, count).Select(static _ => new Node())];
        foreach (Node node in nodes)
        {
            node.Add<Mover>();
            node.Add<Counter>();
        }
        world.Frame(FrameTime);
        // Starts at 1, for the frame just run outside the timing has to be counted as well: after
        // 60 frames the last node is expected at X = 1.
        int frames = 1;

        return new("5,000 objects with two components, all moving", () =>
        {
            world.Frame(FrameTime);
            frames++;
        }, () =>
        {
            foreach (Thing thing in things)
                foreach (PlainPart part in thing.Parts)
                    part.Update(FrameTime);
            floorFrames++;
        }, 6, () =>
        {
            Contest.Expect("way of the plain ones", things[^1].Position.X, floorFrames * FrameTime);
            Contest.Expect("way", nodes[^1].Place.X, frames * FrameTime);
        });
    }

    public static Contest Turning()
    {
        const int parentCount = 500, childCount = 10;
        float[] angles = new float[parentCount];
        Vector2[] local = [.. Enumerable.Range(0, childCount).Select(static i => new Vector2(i, 0))];
        Vector2 floorSum = default, sum = default;

        using var world = new World();
        Node[] parents = [.. Enumerable.Range(0, parentCount).Select(static i => new Node { Place = new(i, 0) })];
        Node[] children = [.. parents.SelectMany(parent => local.Select(place =>
            new Node("", parent) { LocalPosition = new(place, 0) }))];
        float angle = 0;

        return new("500 turning parents with 10 children each, all read", () =>
        {
            sum = default;
            angle = (angle + 1) % 360;
            foreach (Node parent in parents)
                parent.LocalRotation = new(0, 0, angle);
            foreach (Node child in children)
                sum += child.Place;
        }, () =>
        {
            floorSum = default;
            for (int p = 0; p < angles.Length; p++)
            {
                (float sin, float cos) = MathF.SinCos(angles[p] += FrameTime);
                var position = new Vector2(p, 0);
                foreach (Vector2 child in local)
                    floorSum += position + new Vector2(child.X * cos - child.Y * sin, child.X * sin + child.Y * cos);
            }
        }, 6, () =>
        {
            // Turning moves no parent, so the sum is the parents' places plus the turned offsets:
            // middle is 10 x (0 + ... + 499) = 1,247,500 and along is 500 x (0 + ... + 9) =
            // 22,500. At 90 degrees x comes to 1,247,500 and y to 22,500.
            const float along = parentCount * childCount * (childCount - 1) / 2, middle = childCount * parentCount * (parentCount - 1) / 2;
            Contest.Expect("sum of the plain ones", floorSum.X, middle + along * MathF.Cos(angles[0]));
            Contest.Expect("sum of x", sum.X, middle + along * float.CosPi(angle / 180));
            Contest.Expect("sum of y", sum.Y / along, float.SinPi(angle / 180));
        });
    }
}

internal sealed class Mover : Component
{
    public override void EachFrame() => Node.Place += new Vector2(World.Time.Delta, 0);
}

internal sealed class Counter : Component
{
    private float time;

    public override void EachFrame() => time += World.Time.Delta;
}

// The same by hand, over plain objects.

internal sealed class Thing
{
    /// <summary>
    /// A field and not a property: PlainMover changes Position.X in place, which C# does not allow
    /// on a struct that a property returns.
    /// </summary>
    public Vector2 Position;
    public PlainPart[] Parts = [];
}

internal abstract class PlainPart
{
    public required Thing Owner;

    public abstract void Update(float time);
}

internal sealed class PlainMover : PlainPart
{
    public override void Update(float time) => Owner.Position.X += time;
}

internal sealed class PlainCounter : PlainPart
{
    public float Time;

    public override void Update(float time) => Time += time;
}
