/*
 * Checks colliders that have depth as well as width and height, beside the flat ones. PhysicsStage
 * builds the bodies and keeps a log of contacts, and the tests compare its lines after stepping.
 */
using static Velbrand.Engine.Tests.PhysicsStage;

namespace Velbrand.Engine.Tests;

public sealed class VolumeTests : IDisposable
{
    private readonly PhysicsStage stage = new();

    public void Dispose() => stage.Dispose();

    private VolumeCollider Volume(Node node, Vector3 size, float depth = 0, bool trigger = true)
    {
        VolumeCollider volume = node.Add<VolumeCollider>();
        (volume.Size, volume.Centre, volume.Trigger) = (size, new(0, 0, depth), trigger);
        return stage.Logged(volume);
    }

    [Fact]
    public void A_volume_notices_only_volumes_that_share_its_depths()
    {
        Body hero = Runner(default, gravityScale: 0);
        Volume(Node("cone", Trigger), new(10, 10, 4));
        Volume(Node("far cone", Trigger), new(10, 10, 4), depth: 20);
        stage.Zone("zone", default, new(10, 10));
        Assert.Equal(["begin zone-hero"], stage.Step());

        // Reaches from depth 1.5 to 3.5. The cone covers -2 to 2 and overlaps it, the far cone
        // covers 18 to 22 and does not. Until now the hero had nothing with depth, so only the
        // flat zone noticed him.
        Volume(hero.Node, new(2, 6, 2), depth: 2.5f);
        Assert.Equal(["begin cone-hero", "begin hero-cone", "stay hero-zone", "stay zone-hero"], stage.Step());
    }

    [Fact]
    public void A_solid_one_falls_on_flat_ground_and_nothing_flat_feels_it()
    {
        Solid(Ground, new(0, -1), new(20, 2), "floor");
        Node platform = Node("platform", Ground, new(0, 10));
        Volume(platform, new(6, 1, 6), trigger: false);
        Body body = platform.Add<Body>();
        body.GravityScale = 0;
        var hits = new Hit[3];
        Assert.Equal(0, stage.World.Physics.Tap(new(0, 10), Layer.Everything, hits));
        Assert.Equal(1, stage.World.Physics.TapVolumes(new(0, 10), Layer.Everything, hits));

        // The body's own gravity is off, so this push, given anew for each step, is what makes it
        // fall.
        stage.Steps(60, () => body.AddAcceleration(stage.World.Physics.Gravity * 12));
        // The floor's top is at -1 + 2 / 2 = 0, and the platform is 1 high, so its centre rests at
        // 0.5.
        Assert.Equal(0.5f, platform.Place.Y, 0.02f);
        Assert.Equal("begin platform-floor solid", stage.Log[0]);
        Assert.DoesNotContain("end platform-floor solid", stage.Log);
    }
}
