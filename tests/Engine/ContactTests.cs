/*
 * Checks which contacts are reported, to whom and in what order. Colliders passed through
 * stage.Logged, and the zones from stage.Zone, write lines such as "begin zone-hero" with their
 * own name first; Step runs one step and returns its lines. Where that is not enough, Listen hands
 * each phase and contact to a handler of the test. Many scenes create their objects in another
 * order than the expected one, so that a report in order of creation would fail.
 */
using static Velbrand.Engine.Tests.PhysicsStage;

namespace Velbrand.Engine.Tests;

public sealed class ContactTests : IDisposable
{
    private readonly PhysicsStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Moves 4 units per step, ten times the length of its box, so what lies between start and end
    /// has to be found along the way. Both shots and props carry the name "bullet" in the log.
    /// </summary>
    private Body Shot(Vector2 place, bool trigger = false)
    {
        Node node = Node("bullet", Bullet, place);
        BoxCollider box = stage.Logged(node.Add<BoxCollider>());
        (box.Size, box.Trigger) = (new(0.4f, 0.1f), trigger);
        Body body = node.Add<Body>();
        (body.Velocity, body.GravityScale, body.Frozen, body.Swept) = (new(200, 0), 0, Axes.Rotation, true);
        return body;
    }

    /// <summary>
    /// Frozen on all axes: no push moves it, but code may still set its place.
    /// </summary>
    private static Body Guard(Vector2 place = default)
    {
        Node node = Node("guard", Enemy, place);
        node.Add<BoxCollider>().Size = new(2, 6);
        Body body = node.Add<Body>();
        body.Frozen = Axes.All;
        return body;
    }

    [Theory]
    [InlineData("first")]
    [InlineData("bullet")]
    public void A_bullet_meets_things_in_order_until_it_is_spent(string spender)
    {
        Body bullet = Shot(default);
        // Made before the nearer zone on purpose; the bullet would reach it within the same step
        // if it were not spent at "first".
        stage.Zone("second", new(3.2f, 0), new(0.2f, 2), HitBox);
        Node first = stage.Zone("first", new(2.2f, 0), new(0.2f, 2), HitBox).Node;
        stage.Zone("pane", new(1, 0), new(0.3f, 10), Layer.Default);
        // Switches the bullet off at "first" only; touching the pane leaves Active as it was. It
        // must work from either side, so both ends of the contact are compared.
        Listen(spender == "first" ? first : bullet.Node, (_, contact) =>
            bullet.Node.Active &= contact.Own.Node != first && contact.Other.Node != first);

        string[] told = stage.Step();
        Assert.Equal(["begin pane-bullet", "begin first-bullet"], told.Where(line => line.EndsWith("-bullet")));
        // The near face of "first" is at 2.1 and the bullet reaches 0.2 ahead of its centre, so it
        // stops at 1.9 and not at the 4 of a full step.
        Assert.Equal(1.9f, bullet.Node.Place.X, 0.01f);
        // The ends of a spent bullet come with the next step, not at once.
        Assert.Equal(["end pane-bullet", "end first-bullet"], stage.Step());
    }

    [Fact]
    public void A_bullet_that_destroys_itself_meets_nothing_more_in_the_same_frame()
    {
        Body bullet = Shot(default);
        stage.Zone("near", new(1, 0), new(0.2f, 2), HitBox);
        stage.Zone("far", new(7, 0), new(0.2f, 2), HitBox);
        Listen(bullet.Node, (_, _) => bullet.Node.Destroy());
        // Five steps would carry the bullet 20 units, well past "far" at 7, if it lived on after
        // the first contact.
        stage.World.Frame(0.1f); // five steps
        Assert.Equal(["begin near-bullet", "end near-bullet"], stage.Log.Where(line => line.EndsWith("-bullet")));
        Assert.True(bullet.Gone);
    }

    [Fact]
    public void A_bullet_and_a_thrown_prop_fly_through_a_guard_and_report_the_contact()
    {
        Body guard = Guard(new(2, 0));
        Body bullet = Shot(default), prop = Shot(new(0, 1), trigger: true);

        Assert.Equal(["begin bullet-guard", "begin bullet-guard"], stage.Step());
        // A full step of 4 units each: neither shot is held up by the guard, which fills x from 1
        // to 3, whether or not its box is a trigger.
        Assert.Equal((4f, 4f), (bullet.Node.Place.X, prop.Node.Place.X));
        Assert.Equal(new Vector2(2, 0), guard.Node.Place);
    }

    [Fact]
    public void A_zone_that_is_switched_on_reports_a_body_at_rest_in_it()
    {
        Solid(Ground, new(0, -1), new(20, 2));
        Runner(new(0, 3.1f));
        BoxCollider zone = stage.Zone("zone", new(0, 2), new(4, 4));
        zone.On = false;
        stage.Steps(20);
        // A collider that is off logs nothing although the body stands inside it.
        Assert.Empty(stage.Log);

        zone.On = true;
        // The body has come to rest by now, so the contact has to be found without any movement.
        Assert.Equal(["begin zone-hero"], stage.Step());
        Assert.Equal(["stay zone-hero"], stage.Step());
    }

    [Fact]
    public void All_ends_come_before_all_begins_and_stays_last()
    {
        Body body = Runner(default, gravityScale: 0);
        stage.Zone("new", new(10, 0), new(10, 10));
        stage.Zone("both", new(5, 0), new(20, 10));
        stage.Zone("old", new(0, 0), new(10, 10));
        stage.Steps(1);

        // 500 units per second for 0.02 s is 10 units: out of "old", which ends at 5, into "new",
        // which starts there, and inside "both" all the way.
        body.Velocity = new(500, 0);
        Assert.Equal(["end old-hero", "begin new-hero", "stay both-hero"], stage.Step());
    }

    /// <summary>The remaining collider is notified of the end, and can read what the other one was.</summary>
    [Theory]
    [InlineData("hide", "end zone-guard on Enemy")]
    [InlineData("destroy", "end zone-guard on Enemy")]
    [InlineData("remove collider", "end zone-guard on Enemy", "end guard-zone on Trigger")]
    [InlineData("switch off", "end zone-guard on Enemy", "end guard-zone on Trigger")]
    [InlineData("change layer", "end zone-guard on HitBox", "end guard-zone on Trigger")]
    [InlineData("hide and show", "end zone-guard on Enemy", "end guard-zone on Trigger",
        "begin zone-guard on Enemy", "begin guard-zone on Trigger")]
    public void Whatever_is_taken_out_ends_its_contacts(string change, params string[] expected)
    {
        BoxCollider zone = Solid(Trigger, default, new(10, 10), "zone");
        zone.Trigger = true;
        Node guard = Guard().Node;
        List<string> told = [];
        foreach (Node node in new[] { zone.Node, guard })
            Listen(node, (phase, contact) =>
                told.Add($"{phase} {node.Name}-{contact.Other.Node.Name} on {contact.Other.Node.Layer}"));
        stage.Steps(1);

        // Drops the begins of the first step, so only the effects of the change are compared.
        told.Clear();
        switch (change)
        {
            case "hide": guard.Active = false; break;
            case "destroy": guard.Destroy(); break;
            case "remove collider": guard.Get<BoxCollider>()!.Remove(); break;
            case "switch off": guard.Get<BoxCollider>()!.On = false; break;
            case "change layer": guard.Layer = HitBox; break;
            case "hide and show": guard.Active = false; guard.Active = true; break;
        }
        stage.Steps(1);
        Assert.Equal(expected, told);
    }

    [Fact]
    public void A_frozen_body_that_code_moves_is_reported_where_it_arrives()
    {
        Body guard = Guard();
        stage.Zone("zone", new(30, 0), new(4, 4));
        Node mine = Node("mine", Weapon, new(30, -2));
        stage.Logged(mine.Add<CircleCollider>());
        // A static body against a frozen one: neither would move by itself, yet the contact must
        // be reported.
        mine.Add<Body>().Kind = BodyKind.Static;
        Assert.Empty(stage.Step());

        // Setting the place is no motion of the body, so nothing on the 30 units between is asked
        // for, only what it overlaps on arrival.
        guard.Node.Place = new(30, 0);
        Assert.Equal(["begin zone-guard", "begin mine-guard"], stage.Step());
    }

    [Fact]
    public void The_object_of_a_body_hears_the_contacts_of_the_parts_it_carries()
    {
        Node crate = Node("crate", Ground);
        // The crate has no collider of its own. Its child's top face is at 2.9 + 0.1 = 3, and the
        // hero's feet start 0.1 above it.
        Node("top", Ground, new(0, 2.9f), crate).Add<BoxCollider>().Size = new(6, 0.2f);
        crate.Add<Body>().Frozen = Axes.All;
        List<string> told = [];
        Listen(crate, (phase, contact) => told.Add($"{phase} {contact.Own.Node.Name}-{contact.Other.Node.Name}"));
        Runner(new(0, 6.1f));
        stage.Steps(10);
        // The listener sits on the crate, but Own names the child whose collider was touched.
        Assert.Equal("begin top-hero", told[0]);
    }

    [Fact]
    public void A_polygon_under_a_mirrored_parent_lies_on_the_other_side()
    {
        Node parent = Node("turret", Layer.Default);
        PolygonCollider field = stage.Logged(Node("field", Trigger, default, parent).Add<PolygonCollider>());
        (field.Points, field.Trigger) = ([new(0, 0), new(20, -8), new(20, 8)], true);
        Runner(new(-10, 0), gravityScale: 0).Node.Name = "left";
        Runner(new(10, 0), gravityScale: 0).Node.Name = "right";

        // Mirrors the triangle to x from -20 to 0 before the first step, so the right runner must
        // not be reported even once.
        parent.Scale = new(-1, 1, 1);
        Assert.Equal(["begin field-left"], stage.Step());
    }

    [Fact]
    public void A_zone_made_in_a_physics_step_has_its_first_frame_before_its_first_contact()
    {
        Runner(default, gravityScale: 0);
        var calls = new List<string>();
        Node("maker", Layer.Default).Add<Maker>().Make = () =>
        {
            BoxCollider box = Solid(Trigger, default, new(4, 4), "zone");
            box.Trigger = true;
            box.Node.Add<Witness>().Calls = calls;
        };
        stage.Steps(1);
        // Both calls fall within the single step in which the zone is made, so the new component
        // is ready before contacts reach it.
        Assert.Equal(["first", "begin"], calls);
    }

    private sealed class Maker : Component
    {
        public Action? Make { get; set; }

        public override void PhysicsStep()
        {
            // Cleared after the call so that later steps make no second zone.
            Make?.Invoke();
            Make = null;
        }
    }

    private sealed class Witness : Component
    {
        public List<string> Calls { get; set; } = [];

        public override void FirstFrame() => Calls.Add("first");

        public override void TouchBegan(in Contact contact) => Calls.Add("begin");
    }
}
