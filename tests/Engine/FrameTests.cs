/*
 * Checks the order in which a frame moves bodies, calls components and runs routines and tweens,
 * and how much time they see. The tests build nodes, hang delegates on the nested Frames component
 * or take a weightless body from Flier, then push the world on through World.Frame with
 * hand-picked lengths and read places or counters back. xUnit makes a new instance of the class
 * for each test case, so the stage is fresh for each and Dispose closes it.
 */
namespace Velbrand.Engine.Tests;

/// <summary>What happens in which part of a frame, and with which time.</summary>
public sealed class FrameTests : IDisposable
{
    private readonly PhysicsStage stage = new();

    public void Dispose() => stage.Dispose();

    private World World => stage.World;

    /// <summary>
    /// Without gravity the speed stays as given, so a place can be reckoned as speed times time.
    /// </summary>
    private static Body Flier(float speed)
    {
        Body body = PhysicsStage.Runner(default, gravityScale: 0);
        body.Velocity = new(speed, 0);
        return body;
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(1 / 144f)]
    [InlineData(1 / 30f)]
    [InlineData(Clock.Step)]
    public void A_moving_body_is_seen_to_move_evenly_whatever_the_frames(float frame)
    {
        Node node = Flier(24).Node;
        var speeds = new List<float>();
        float last = 0;
        // The speed is what a component sees in its own call: the way since the last call divided
        // by this frame's time. A body shown only at its physics steps would give 0 in one frame
        // and too much in another.
        node.Add<Frames>().Each = () =>
        {
            speeds.Add((node.Place.X - last) / World.Time.Delta);
            last = node.Place.X;
        };
        for (int i = 0; i < 80; i++)
            World.Frame(frame);
        Assert.All(speeds.Skip(10), static speed => Assert.Equal(24, speed, 0.1f));
    }

    [Fact]
    public void A_place_written_between_steps_holds_and_reading_changes_nothing()
    {
        Body moved = Flier(24), watched = Flier(24), alone = Flier(24), turned = Flier(24);
        World.Frame(0.05f);
        moved.Node.Place = new(100, 0);
        World.Frame(0.005f); // no step
        Assert.Equal(100, moved.Node.Place.X);
        for (int i = 0; i < 20; i++)
        {
            _ = watched.Node.Place;
            turned.Node.Angle += 5; // keeps nobody from moving on
            World.Frame(0.013f);
        }
        // 0.005 + 20 * 0.013 = 0.265 seconds have passed since the place was written, which makes
        // 6.36 units at speed 24. The range from 5.28 to 6.72 leaves room for a part of a step.
        Assert.InRange(moved.Node.Place.X, 100 + 24 * 0.22f, 100 + 24 * 0.28f);
        Assert.Equal(alone.Node.Place, watched.Node.Place);
        Assert.Equal(alone.Node.Place.X, turned.Node.Place.X, 0.001f);
        Assert.Equal(100, turned.Node.Angle, 0.01f);
    }

    [Fact]
    public void A_body_that_is_hidden_in_flight_stays_where_it_is()
    {
        Node node = Flier(24).Node;
        World.Frame(0.05f);
        node.Active = false;
        World.Frame(0.02f);
        Vector2 place = node.Place;
        for (int i = 0; i < 10; i++)
        {
            World.Frame(0.013f);
            Assert.Equal(place, node.Place);
        }
    }

    [Fact]
    public void Time_that_stands_still_holds_only_what_runs_on_time()
    {
        var log = new HashSet<string>();
        Node node = new("thing");
        Frames frames = node.Add<Frames>();
        IEnumerator<Wait> ByFrame()
        {
            yield return Wait.Frame;
            yield return Wait.Frame;
            log.Add("frames");
            yield return Wait.EndOfFrame;
            log.Add("end of frame");
        }
        IEnumerator<Wait> BySeconds()
        {
            yield return 0.1f;
            log.Add("seconds");
        }
        frames.StartRoutine(ByFrame());
        frames.StartRoutine(BySeconds());
        frames.Later(0.1f, () => log.Add("call"));
        node.Blend(0, 1, 0.1f, static _ => { }).Then(() => log.Add("tween"));
        Body falling = PhysicsStage.Runner(new(0, 50));
        // Starts at -1 so that the 0 found below proves that the call was made, with no time
        // passing.
        float time = -1;
        frames.Each = () => time = World.Time.Delta;

        World.Time.Scale = 0;
        for (int i = 0; i < 50; i++)
            World.Frame(0.02f);
        Assert.Equal(["end of frame", "frames"], log.Order());
        Assert.Equal((0, 50f), (time, falling.Node.Place.Y));

        World.Time.Scale = 1;
        // Seven frames are 0.14 seconds, past the 0.1 that the routine, the call and the tween
        // wait for: three more entries make five.
        for (int i = 0; i < 7; i++)
            World.Frame(0.02f);
        Assert.Equal(5, log.Count);
        Assert.True(falling.Node.Place.Y < 50);
    }

    [Fact]
    public void Late_calls_see_where_tweens_and_routines_have_put_things()
    {
        Node hero = new("hero"), camera = new("camera");
        hero.MoveTo(new Vector2(10, 0), 0.5f);
        Frames eyes = camera.Add<Frames>();
        eyes.Late = () => camera.Place = hero.Place;
        for (int i = 0; i < 10; i++)
        {
            World.Frame(0.02f);
            Assert.Equal(hero.Place, camera.Place);
        }
        // Ten frames are 0.2 of the tween's 0.5 seconds, so the hero was under way in each
        // comparison. Without this line two nodes resting at 0 would pass.
        Assert.True(camera.Place.X > 0);
    }

    [Fact]
    public void A_component_that_was_hidden_or_removed_in_the_same_pass_is_not_called()
    {
        Node first = new("first"), hidden = new("hidden"), leaving = new("leaving"), child = new("child", leaving);
        int calls = 0;
        // Added first and so called first, while the others are still due in the same pass. The
        // child has to fall silent with its parent.
        first.Add<Frames>().Each = () =>
        {
            hidden.Active = false;
            leaving.Destroy();
            new Node("new").Add<Frames>().Each = () => calls++;
        };
        foreach (Node node in new[] { hidden, leaving, child })
            node.Add<Frames>().Each = () => calls++;
        World.Frame(0.02f);
        Assert.Equal(0, calls);
        // The first node makes yet another new one in this frame, which has to wait in its turn:
        // hence 1 and not 2.
        World.Frame(0.02f);
        Assert.Equal(1, calls); // the new one, from its second frame on
    }

    [Fact]
    public void A_fault_in_one_call_does_not_keep_others_from_theirs()
    {
        int calls = 0;
        new Node("bad").Add<Frames>().Each = static () => throw new InvalidOperationException("as expected");
        new Node("good").Add<Frames>().Each = () => calls++;
        var faults = new List<Exception>();
        World.Faulted += faults.Add;
        World.Frame(0.02f);
        World.Frame(0.02f);
        Assert.Equal((2, 2), (calls, faults.Count));
    }

    private sealed class Frames : Component
    {
        public Action? Each { get; set; }

        public Action? Late { get; set; }

        public override void EachFrame() => Each?.Invoke();

        public override void LateFrame() => Late?.Invoke();
    }
}
