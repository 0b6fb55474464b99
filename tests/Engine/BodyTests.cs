/*
 * Puts a few boxes and a body on a stage, runs fixed physics steps and compares place, velocity
 * and contact lines with numbers worked out by hand. xUnit makes a new fixture, and so a new
 * stage, for each test case, and Dispose ends it. Solid, Runner, Node and Listen come from
 * PhysicsStage through the static using. The expected numbers rest on a step of 0.02 s, gravity of
 * 9.81 times the body's scale, and a runner whose centre stands 3 units above the floor.
 */
using static Velbrand.Engine.Tests.PhysicsStage;

namespace Velbrand.Engine.Tests;

public sealed class BodyTests : IDisposable
{
    private readonly PhysicsStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_frozen_body_stands_still_and_then_falls_from_rest()
    {
        Body body = Runner(new(0, 50));
        body.Velocity = new(10, 20);
        body.Frozen = Axes.All;
        stage.Steps(50, () => Assert.Equal(Vector2.Zero, body.Velocity));
        Assert.Equal(new Vector2(0, 50), body.Node.Place);

        body.Frozen = Axes.Rotation;
        stage.Steps(1);
        // The 10 units of sideways speed set before the freeze must not come back when it is
        // lifted.
        Assert.Equal(0, body.Velocity.X);
        // One step of gravity at scale 12 from rest gives -9.81 * 12 * 0.02 = -2.3544; anything
        // more would mean that gravity had piled up during the 50 frozen steps.
        Assert.Equal(-9.81f * 12 * 0.02f, body.Velocity.Y, 0.0001f);
    }

    /// <summary>What he only notices with reaches into walls all the time.</summary>
    [Fact]
    public void A_trigger_in_a_wall_pushes_nobody_away()
    {
        Solid(Ground, new(0, -1), new(20, 2));
        Solid(Ground, new(5, 5), new(2, 10));
        Body body = Runner(new(2, 3.01f));
        // The reach spans x from -2 to 6 around the body and so overlaps the wall, which starts at
        // 4. As a trigger it must not move the body, which has to keep exactly x = 2.
        BoxCollider reach = body.Node.Add<BoxCollider>();
        (reach.Size, reach.Trigger) = (new(8, 2), true);
        stage.Steps(20);
        Assert.Equal(2, body.Node.Place.X);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(0, true)]
    [InlineData(731.37f, false)]
    [InlineData(731.37f, true)]
    public void A_runner_feels_no_joints(float origin, bool capsule)
    {
        // A width of 3.3 has no exact float form, so neighbouring edges round differently, and an
        // origin of 731.37 makes the rounding coarser.
        const float width = 3.3f;
        for (int i = 0; i < 20; i++)
            Solid(Ground, new(origin + (i + 0.5f) * width, 41.7f), new(width, 2));

        Body body = Runner(new(origin + 1, 46), capsule: capsule);
        stage.Steps(20);

        float x = body.Node.Place.X;
        // The walk ends one box before the end of the row, so the runner never steps off the last
        // edge.
        while (x < origin + 19 * width)
        {
            body.Velocity = new(24, body.Velocity.Y);
            stage.Steps(1);
            Assert.Equal(new Vector2(24, 0), body.Velocity);
            // 24 units per second for 0.02 s is 0.48 per step; the margin allows only for
            // rounding, not for a stop at a joint.
            Assert.InRange(body.Node.Place.X - x, 0.47f, 0.49f);
            x = body.Node.Place.X;
        }
    }

    /// <summary>Rounding decides at a joint, so only many of them show a fault: after a change of Mover or Outline run 100,000.</summary>
    [Fact]
    public void Landing_on_or_falling_along_any_flush_boxes_costs_no_speed()
    {
        var random = new Random(11);
        for (int run = 0; run < 2000; run++)
        {
            using var level = new PhysicsStage();
            // The run number picks the mix: wall or floor by its lowest bit, capsule or not by the
            // next, and the order in which the boxes are made by the third. Eight runs in a row
            // cover all combinations.
            bool wall = run % 2 == 0, capsule = run % 4 < 2;
            float size = 0.7f + random.NextSingle() * 3, speed = 3 + random.NextSingle() * 30;
            Vector2 first = new(random.NextSingle() * 900, random.NextSingle() * 300);
            // For a wall the boxes are stacked downwards and the body slides along Y; for a floor
            // they lie side by side and it slides along X. Only speed on that free axis is
            // compared, since the other one is stopped by the boxes.
            Vector2 next = wall ? new(0, -size) : new(size, 0), free = wall ? Vector2.UnitY : Vector2.UnitX;
            for (int i = 0; i < 30; i++)
                Solid(Ground, first + (run % 8 < 4 ? i : 29 - i) * next, wall ? new(2, size) : new(size, 2));

            float far = random.NextSingle();
            Vector2 away = wall ? new(-2.3f - far, -3) : new(random.NextSingle() * 3, 4.1f + far);
            Body body = Runner(first + away, capsule: capsule);
            for (int i = 0; i < 12; i++)
            {
                body.Velocity = new(speed, body.Velocity.Y);
                // Must be read before the step. A falling body should gain exactly one step of
                // gravity even while it is pressed against the wall; a walking one should keep the
                // speed just set.
                float expected = wall ? body.Velocity.Y - 9.81f * 12 * Clock.Step : speed;
                level.World.Physics.Step();
                Assert.Equal(expected, Vector2.Dot(body.Velocity, free), 0.001f);
            }
        }
    }

    [Theory]
    [InlineData(0, -140, 2.8f, false)]
    [InlineData(200, 0, 4, false)]
    [InlineData(200, 0, 4, true)]
    public void A_fast_body_goes_its_whole_way(float x, float y, float way, bool swept)
    {
        // Without gravity the way is speed times 0.02 s: 140 gives 2.8 and 200 gives 4, with Swept
        // on or off.
        Body body = Runner(default, gravityScale: 0);
        body.Velocity = new(x, y);
        body.Swept = swept;
        stage.Steps(1);
        Assert.Equal(way, body.Node.Place.Length(), 0.001f);
    }

    [Fact]
    public void A_deadly_fall_ends_on_a_thin_floor_and_a_lift_takes_along_a_body_that_stands_on_it()
    {
        BoxCollider floor = Solid(Ground, new(0, -0.1f), new(20, 0.2f));
        Body body = Runner(new(0, 40));
        // At 140 units per second the body moves 2.8 units a step, 14 times the thickness of the
        // floor, so a check of end positions alone could miss it.
        body.Velocity = new(0, -140);
        stage.Steps(20);
        Assert.Equal((3, 0), (MathF.Round(body.Node.Place.Y, 1), body.Velocity.Y));

        stage.Steps(50, () => floor.Node.Place += new Vector2(0, 0.1f));
        // The floor has risen 50 * 0.1 = 5 units, from a standing height of 3 to 8. One more step
        // lets the body settle on the floor's last place before it is read.
        stage.Steps(1);
        Assert.Equal((8, 0), (MathF.Round(body.Node.Place.Y, 1), body.Velocity.Y));
    }

    [Fact]
    public void A_body_caught_in_a_closing_floor_is_pushed_out_not_thrown()
    {
        BoxCollider floor = stage.Logged(Solid(Ground, new(0, -1), new(20, 2), "floor"));
        Body body = Runner(new(0, 3.1f));
        stage.Steps(20);
        float standing = body.Node.Place.Y;

        floor.Trigger = true;
        // Turning a collider into a trigger ends the solid contact and begins a plain one within
        // the same step, the end first.
        Assert.Equal(["end floor-hero solid", "begin floor-hero"], stage.Step());
        // With the step above this makes five steps of free fall, enough to sink the body more
        // than half a unit into the floor.
        stage.Steps(4);
        Assert.True(body.Node.Place.Y < standing - 0.5f);

        floor.Trigger = false;
        Assert.Equal(["end floor-hero", "begin floor-hero solid"], stage.Step());
        // Checked on every step: the way out may take time, but it must not throw the body more
        // than half a unit above its old height.
        stage.Steps(50, () => Assert.True(body.Node.Place.Y < standing + 0.5f));
        Assert.Equal(standing, body.Node.Place.Y, 0.01f);
        Assert.Equal(Vector2.Zero, body.Velocity);
    }

    [Fact]
    public void A_passenger_goes_with_the_platform_that_is_his_parent()
    {
        Node platform = Node("platform", Layer.Default);
        Node("floor", Ground, new(0, -1), platform).Add<BoxCollider>().Size = new(8, 2);
        Body body = Runner(new(1, 3.1f));
        stage.Logged(body.Node.Get<BoxCollider>()!);
        stage.Steps(20);
        Vector2 start = body.Node.Place;

        // Changing the parent must keep the body's place in the world; the sums below start from
        // the place read before it.
        body.Node.Parent = platform;
        stage.Log.Clear();
        stage.Steps(50, () => platform.Place += new Vector2(0.1f, 0.05f));
        Assert.Equal(start.X + 5, body.Node.Place.X, 0.01f);
        Assert.Equal(start.Y + 2.5f, body.Node.Place.Y, 0.01f);
        // One stay per step and nothing else: the moving parent neither breaks the contact nor
        // begins it anew.
        Assert.Equal(Enumerable.Repeat("stay hero-floor solid", 50), stage.Log);
    }

    [Fact]
    public void A_thrown_gadget_bounces_then_rolls_and_comes_to_rest_before_the_wall()
    {
        Solid(Ground, new(0, -1), new(100, 2));
        Solid(Ground, new(30, 5), new(2, 10));
        Node node = Node("mine", Weapon, new(0, 6));
        CircleCollider ball = node.Add<CircleCollider>();
        Body mine = node.Add<Body>();
        (mine.Velocity, mine.GravityScale, mine.Friction, mine.Bounce, mine.Drag) = (new(20, 0), 9, 0.4f, 0.5f, 0.5f);
        int bounces = 0;
        // Only a normal that points straight up counts, so hits on the wall are left out.
        Listen(node, (phase, contact) => bounces += phase == "begin" && contact.Normal.Y == 1 ? 1 : 0);

        stage.Steps(70);
        Assert.InRange(bounces, 2, 6);
        Assert.Equal(0, mine.Velocity.Y);
        // Rolling without slipping: the turning rate is speed divided by radius, negative when
        // moving right. Spin is in degrees, hence the conversion.
        Assert.Equal(-mine.Velocity.X / ball.Radius, float.DegreesToRadians(mine.Spin), 0.05f);

        stage.Steps(1000);
        Assert.Equal(Vector2.Zero, mine.Velocity);
        // The wall's near face is at 30 - 1 = 29, so a ball that stops before it has its centre at
        // most at 29 minus its radius.
        Assert.InRange(node.Place.X, 15, 29 - ball.Radius);
    }

    [Fact]
    public void Forces_and_impulses_count_by_mass_and_accelerations_do_not()
    {
        Body light = Runner(default, gravityScale: 0), heavy = Runner(new(0, 50), gravityScale: 0), fixedOne = Runner(new(0, 100), gravityScale: 0);
        heavy.Mass = 4;
        foreach (Body body in new[] { light, heavy })
        {
            body.AddImpulse(new(8, 0));
            body.AddForce(new(0, 100));
        }
        stage.Steps(1);
        // The impulse of 8 is divided by mass, and the force of 100 acts for 0.02 s first: mass 1
        // gives (8, 2), mass 4 gives (2, 0.5).
        Assert.Equal((new Vector2(8, 2), new Vector2(2, 0.5f)), (light.Velocity, heavy.Velocity));

        // A push on a body that cannot be pushed is not saved up.
        fixedOne.Kind = BodyKind.Kinematic;
        fixedOne.AddAcceleration(new(0, 100));
        stage.Steps(1);
        fixedOne.Kind = BodyKind.Dynamic;
        stage.Steps(1);
        Assert.Equal(Vector2.Zero, fixedOne.Velocity);

        // The rotation lock has to go first, or a spin impulse would have nothing to turn.
        light.Frozen = heavy.Frozen = Axes.None;
        light.AddSpinImpulse(10);
        heavy.AddSpinImpulse(10);
        Assert.Equal(light.Spin / 4, heavy.Spin, 0.01f);
        Assert.True(heavy.Spin > 0);
    }

    [Theory]
    [InlineData(20, true)]
    [InlineData(35, true)]
    [InlineData(35, false)]
    [InlineData(50, true)]
    public void Stairs_are_walked_up_and_down_and_slow_nobody_for_long(float degrees, bool capsule)
    {
        const float length = 20, speed = 18;
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        // The upper end of the slope, which starts at the origin. At 35 degrees it is about (16.4,
        // 11.5). Floor, slope, landing, slope and floor meet edge to edge from here on.
        var top = new Vector2(length * cos, length * sin);
        Solid(Ground, new(-20, -1), new(40, 2));
        Solid(Ground, top + new Vector2(10, -1), new(20, 2));
        Solid(Ground, new(2 * top.X + 40, -1), new(40, 2));
        Slope(top / 2, degrees);
        Slope(new Vector2(top.X + 20, 0) + top / 2, -degrees);

        Body body = Runner(new(-10, 3.1f), gravityScale: 8, capsule: capsule);
        int touching = 0, stumbles = 0;
        Listen(body.Node, (phase, _) => touching += phase == "begin" ? 1 : phase == "end" ? -1 : 0);
        stage.Steps(10);
        float x = body.Node.Place.X;
        // The way from -10 to the goal is 80 units along the surface, about 222 steps at 0.36
        // each, so 300 leaves room for some stumbles but not for getting stuck.
        for (int step = 0; step < 300 && x < 2 * top.X + 30; step++)
        {
            Vector2 way = Vector2.UnitX;
            if (stage.World.Physics.Find(Probe.Line(body.Node.Place, body.Node.Place - new Vector2(0, 6)), Ground, out Hit hit))
                way = new(hit.Normal.Y, -hit.Normal.X);
            body.Velocity = way * speed;
            stage.Steps(1);
            // A stumble is a step that gains less than 80 percent of the horizontal way made on
            // the slope, at 35 degrees less than about 0.24 units.
            if (body.Node.Place.X - x < 0.02f * speed * cos * 0.8f)
                stumbles++;
            x = body.Node.Place.X;
        }
        // Begins minus ends must still be positive here, since the walker stands on something.
        Assert.True(x > 2 * top.X + 29 && stumbles <= 6 && touching > 0, $"at {x}, {stumbles} stumbles, touching {touching}");

        void Slope(Vector2 middle, float angle)
        {
            BoxCollider box = Solid(Ground, middle, new(length, 2));
            box.Node.Angle = angle;
            // Puts the node on the walking surface, so that the box turns about the middle of its
            // top edge and its ends meet the neighbouring floors.
            box.Offset = new(0, -1);
        }
    }
}
