/*
 * Builds a level of twelve storeys and measures on it a whole physics frame and a mass of short
 * casts. Level lays out the ground boxes and triggers, Box and Mobile make the nodes, and Runner
 * and Bullet keep the moving ones busy by putting them back when they leave or hit. Each contest
 * passes one seeded Random through all of this, so the order of the calls decides where things
 * lie; Level comes first in both, which gives them the same level.
 */
namespace Velbrand.Benchmarks;

internal static class PhysicsWork
{
    private const int Storeys = 12, Width = 500, Height = 30;

    private static readonly Layer ground = Layer.Named("Ground"), hero = Layer.Named("Hero"), zone = Layer.Named("Trigger"),
        room = Layer.Named("Room"), bullet = Layer.Named("HeroBullet");

    /// <summary>600 boxes, 60 zones, 60 rooms, 40 runners and 60 bullets, in a whole frame of one step.</summary>
    public static Contest BusyLevel()
    {
        var random = new Random(1);
        World world = Level(random);
        var runners = new List<Runner>();
        for (int i = 0; i < 40; i++)
            runners.Add(Mobile(hero, new(2.5f, 6), random).Add<Runner>().Start(random, i % 2 == 0 ? 24 : -24));
        for (int i = 0; i < 60; i++)
            Mobile(bullet, new(0.4f, 0.1f), random).Add<Bullet>().Random = random;
        return new("physics step of a busy level", () => world.Frame(Clock.Step), null, 0.15, () =>
        {
            Contest.Expect("runners on their feet", runners.Count(static r => r.Body.Velocity.Y == 0) > 10 ? 1 : 0, 1);
        });
    }

    /// <summary>What an aim search casts at most in one update.</summary>
    public static Contest AimSearch()
    {
        var random = new Random(1);
        World world = Level(random);
        Vector2[] places = [.. Enumerable.Range(0, 40000).Select(_ => Anywhere(random))];
        // The difference of two random points gives only the direction; normalised, it makes each
        // cast one unit long.
        Vector2[] ways = [.. places.Select(_ => Vector2.Normalize(Anywhere(random) - Anywhere(random)))];
        int hits = 0;
        return new("40,000 short casts among 600 boxes", () =>
        {
            hits = 0;
            for (int i = 0; i < places.Length; i++)
                hits += world.Physics.Find(Probe.Line(places[i], places[i] + ways[i]), ground, out _) ? 1 : 0;
        }, null, 8, () =>
        {
            // A tolerance of 0.9 accepts 300 to 5,700 hits: enough to show that the casts find
            // ground, without fixing a number.
            Contest.Expect("hits", hits, 3000, 0.9);
        });
    }

    private static World Level(Random random)
    {
        var world = new World();
        LayerPairs pairs = world.Physics.Pairs;
        pairs.Push(ground, ground | hero | bullet);
        pairs.Notice(zone, hero | ground);
        pairs.Notice(room, hero);
        for (int storey = 0; storey < Storeys; storey++)
        {
            float floor = storey * Height;
            // Tiles stand 11 apart with their tops at floor height. Every fourth is only 8 wide
            // and leaves gaps of 1.5, too narrow for a runner of 2.5; the last one ends at 484, so
            // the 16 units up to the edge are open to fall through.
            for (int i = 0; i < 44; i++)
                Box(ground, new(i * 11 + 5.5f, floor - 1), new(i % 4 == 0 ? 8 : 11, 2));
            // These walls reach from 18 to 28 above the floor, so a runner 6 high on the floor
            // passes below them.
            for (int i = 1; i <= 6; i++)
                Box(ground, new(i * 70, floor + 23), new(2, 10));
            for (int i = 0; i < 5; i++)
                Box(room, new(i * 100 + 50, floor + 14), new(100, 28), trigger: true);
        }
        for (int i = 0; i < 60; i++)
            Box(zone, Anywhere(random), new(12, 10), trigger: true);
        return world;
    }

    private static Node Box(Layer layer, Vector2 place, Vector2 size, bool trigger = false)
    {
        var node = new Node { Layer = layer, Place = place };
        BoxCollider box = node.Add<BoxCollider>();
        (box.Size, box.Trigger) = (size, trigger);
        return node;
    }

    private static Node Mobile(Layer layer, Vector2 size, Random random)
    {
        Node node = Box(layer, Anywhere(random), size);
        Body body = node.Add<Body>();
        (body.GravityScale, body.Frozen, body.Swept) = (layer == bullet ? 0 : 12, Axes.Rotation, layer == bullet);
        return node;
    }

    private static Vector2 Anywhere(Random random) => new(random.NextSingle() * Width, random.NextSingle() * Storeys * Height);

    /// <summary>Runs, and starts again somewhere when it leaves the level.</summary>
    private sealed class Runner : Component
    {
        private Random random = null!;
        private float speed;

        public Body Body { get; private set; } = null!;

        /// <summary>
        /// Call it after the Body is added, which it looks up, and before the first physics step,
        /// which would find Body null.
        /// </summary>
        public Runner Start(Random random, float speed)
        {
            (this.random, this.speed, Body) = (random, speed, Node.Get<Body>()!);
            return this;
        }

        public override void PhysicsStep()
        {
            Body.Velocity = new(speed, Body.Velocity.Y);
            if (Node.Place is { Y: < -20 } or { X: < 0 or > Width })
                Node.Place = Anywhere(random);
        }
    }

    /// <summary>Flies until it hits, then is fired again.</summary>
    private sealed class Bullet : Component
    {
        /// <summary>
        /// Starts true, so that the first step fires the bullet. A touch only sets it; the move to
        /// a new place waits for the next step.
        /// </summary>
        private bool isSpent = true;

        public Random Random { get; set; } = null!;

        public override void TouchBegan(in Contact contact) => isSpent = true;

        public override void PhysicsStep()
        {
            if (!isSpent && Node.Place is { X: > 0 and < Width })
                return;
            isSpent = false;
            Node.Place = Anywhere(Random);
            Node.Get<Body>()!.Velocity = new(Random.Next(2) * 400 - 200, 0);
        }
    }
}
