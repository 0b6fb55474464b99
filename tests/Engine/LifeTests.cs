/*
 * Checks what nodes and components do when they are hidden, removed, destroyed or replaced while
 * other code still holds them. The tests share one pattern: change something within one call,
 * check what must be true at once, then let the stage step and check what must be true afterwards.
 * The difference matters because a destroyed thing stops being found immediately but leaves its
 * parent and becomes Gone only later. Counter and Latch are small components that report or act at
 * such moments.
 */
using System.Runtime.CompilerServices;

namespace Velbrand.Engine.Tests;

/// <summary>Hiding, removing and replacing things in the middle of a call.</summary>
public sealed class LifeTests : IDisposable
{
    private readonly PhysicsStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void What_is_gone_is_forgotten()
    {
        // The references are made in a method that is never inlined, so no local of it lingers on
        // this stack and keeps its object alive.
        WeakReference[] gone = BuildAndDestroy();
        stage.Steps(3);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        // The second collection takes what had to wait for its finalizer in the first.
        GC.Collect();
        Assert.All(gone, static thing => Assert.False(thing.IsAlive));

        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference[] BuildAndDestroy()
        {
            Node runner = PhysicsStage.Runner(default, gravityScale: 0).Node, camera = new("camera"), button = new("button");
            runner.Add<PictureRenderer>();
            camera.Add<Camera>();
            button.Add<Image>();
            stage.Steps(3);
            runner.Destroy();
            camera.Destroy();
            button.Destroy();
            return [new(runner.Body), new(runner.Get<PictureRenderer>()), new(camera.Get<Camera>()), new(button.Get<Image>())];
        }
    }

    [Fact]
    public void Hiding_and_showing_in_one_call_is_never_merged_away()
    {
        BoxCollider zone = stage.Zone("zone", default, new(10, 10));
        Body hero = PhysicsStage.Runner(default, gravityScale: 0);
        stage.Logged(hero.Node.Get<BoxCollider>()!);
        Recorder recorder = zone.Node.Add<Recorder>();
        IEnumerator<Wait> Endless()
        {
            for (; ; )
                yield return Wait.Frame;
        }
        Routine routine = recorder.StartRoutine(Endless());
        stage.Steps(2);

        recorder.Calls.Clear();
        (zone.Node.Active, zone.Node.Active) = (false, true);
        Assert.Equal(["disabled", "enabled"], recorder.Calls);
        // Hiding ends a routine for good; showing the node again does not take it up.
        Assert.True(routine.IsDone);
        // Physics must report the contact as ended and begun anew, to both sides, though the hero
        // never moved.
        Assert.Equal(["end zone-hero", "end hero-zone", "begin zone-hero", "begin hero-zone"], stage.Step());
    }

    [Fact]
    public void A_component_replaced_in_one_call_is_the_one_that_is_found()
    {
        Node node = new("thing");
        Recorder old = node.Add<Recorder>();
        old.Remove();
        // Removal counts at once for a search, even though the component is only destroyed in a
        // later step.
        Assert.Null(node.Get<Recorder>());
        Recorder young = node.Add<Recorder>();
        Assert.Same(young, node.Get<Recorder>());
        stage.Steps(1);
        Assert.Same(young, node.Get<Recorder>());
        Assert.True(old.Gone);
        Assert.Equal("destroyed", old.Calls[^1]);
    }

    [Fact]
    public void A_body_replaced_in_one_call_moves_the_object()
    {
        Body old = PhysicsStage.Runner(default, gravityScale: 0);
        old.Remove();
        Body young = old.Node.Add<Body>();
        (young.GravityScale, young.Velocity) = (0, new(50, 0));
        stage.Steps(2);
        // 50 units a second over two steps of 0.02 seconds make 2 units. The collider, which was
        // there before, must have changed over to the new body.
        Assert.Equal(2, young.Node.Place.X, 0.001f);
        Assert.Same(young, young.Node.Get<BoxCollider>()!.Body);
    }

    [Fact]
    public void Children_asked_to_go_keep_their_numbers()
    {
        Node parent = new("parent");
        for (int i = 0; i < 5; i++)
            _ = new Node($"{i}", parent);
        // The loop relies on the count and the numbers standing still: if children left at once,
        // the next would slip into the gap and be passed over.
        for (int i = 1; i < parent.ChildCount; i++)
            parent.Child(i).Destroy();
        Assert.Equal((5, null), (parent.ChildCount, parent.Find("3")));
        stage.Steps(1);
        Assert.Equal("0", Assert.Single(parent.Children).Name);
    }

    [Fact]
    public void What_is_taken_off_a_leaving_parent_stays()
    {
        Node guard = new("guard"), pool = new("pool of blood", guard);
        int frames = 0;
        pool.Add<Counter>().Each = () => frames++;
        guard.Destroy();
        // Taken off in the same call, before the destruction is carried out, so the pool must not
        // go with the guard and gets its call in all three steps.
        pool.Parent = null;
        stage.Steps(3);
        Assert.True(guard.Gone);
        Assert.Equal((false, 3), (pool.Gone, frames));
    }

    [Fact]
    public void Destroying_twice_or_in_a_destroyed_call_is_harmless()
    {
        Node node = new("thing"), other = new("other");
        node.Add<Counter>().AtEnd = () =>
        {
            other.Destroy();
            node.Destroy();
        };
        node.Destroy();
        node.Destroy(0.5f);
        // Thirty steps are 0.6 seconds, so the delayed request of 0.5 falls due on a node that is
        // long gone.
        stage.Steps(30);
        node.Destroy();
        stage.Steps(1);
        Assert.True(node.Gone && other.Gone);
    }

    [Fact]
    public void Creation_is_over_when_the_maker_writes_his_next_line()
    {
        // Makes the components of this assembly known, so that the template can name Latch.
        ComponentTypes.Add(typeof(LifeTests).Assembly);
        Node door = Template.Parse("door", """{ "name": "Door", "Latch": { "IsReady": true } }""").BuildAll(stage.World)[0];
        Latch latch = door.Get<Latch>()!;
        // The template's value was there when Created ran, and Created ran before BuildAll
        // returned. Were it to come later, it would undo the line below.
        Assert.Equal((true, false), (latch.WasReady, latch.IsReady));
        latch.IsReady = true;
        stage.Steps(2);
        Assert.True(latch.IsReady);
    }

    /// <summary>Puts itself back when it is created.</summary>
    internal sealed class Latch : Component
    {
        public bool IsReady { get; set; }

        internal bool WasReady { get; private set; }

        /// <summary>
        /// The right side is read in full before anything is assigned, so WasReady receives the
        /// value that IsReady had before it is put back.
        /// </summary>
        public override void Created() => (WasReady, IsReady) = (IsReady, false);
    }

    private sealed class Counter : Component
    {
        public Action? Each { get; set; }

        public Action? AtEnd { get; set; }

        public override void EachFrame() => Each?.Invoke();

        public override void Destroyed() => AtEnd?.Invoke();
    }
}
