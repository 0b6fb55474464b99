/*
 * Checks the order of calls when one scene replaces another, and what outlives the change. Source
 * turns a name into a template of one node with a Root, which writes its created, first and
 * destroyed calls to the static log. The tests ask for a load, run frames and compare the log.
 */
namespace Velbrand.Engine.Tests;

/// <summary>In which order a scene goes and the next one comes.</summary>
public sealed class SceneTests : IDisposable
{
    /// <summary>
    /// Static because a scene makes its Root itself, so a test cannot hand it a log. The list
    /// outlives a test, hence the Clear in the constructor.
    /// </summary>
    private static readonly List<string> log = [];
    private static Root? current;
    private static Action? raised;

    private readonly Stage stage = new();

    public SceneTests()
    {
        // Makes the component types of this assembly known, so that the template below can name
        // Root.
        ComponentTypes.Add(typeof(SceneTests).Assembly);
        log.Clear();
        // Only the doubled braces are filled in; the single ones belong to the text. Null for
        // "Nowhere" makes Load return false and leave the scene alone.
        stage.World.Scenes.Source = static name => name == "Nowhere" ? null : Template.Parse(name, $$"""[{ "name": "{{name}}", "Root": {} }]""");
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void The_old_scene_is_gone_before_the_new_one_comes_to_life()
    {
        stage.World.Scenes.Load("X");
        stage.Frames(1);
        log.Clear();
        stage.World.Scenes.ActiveChanged += static (old, now) => log.Add($"from {old?.Name} to {now.Name}");
        Assert.False(stage.World.Scenes.Load("Nowhere"));
        Assert.True(stage.World.Scenes.Load("Y"));
        stage.Frames(1);
        Assert.Equal(["X destroyed", "Y created", "from X to Y", "Y first"], log);
        // Destroyed clears current and Created sets it: had the new scene come first, current
        // would now be null.
        Assert.Equal("Y", current?.Node.Name);

        log.Clear();
        raised?.Invoke();
        Assert.Equal(["Y heard"], log);
    }

    [Fact]
    public void A_handler_added_in_the_first_frame_does_not_hear_of_its_own_scene()
    {
        Recorder loader = new Node("persistent").Add<Recorder>();
        loader.Node.Persist();
        stage.World.Scenes.Load("X");
        stage.World.Scenes.ActiveChanged += static (_, now) => log.Add($"now {now.Name}");
        stage.Frames(1);
        log.Clear();
        stage.World.Scenes.Load("Y");
        stage.Frames(1);
        Assert.Single(log, "now Y");
        Assert.False(loader.Gone);
    }

    [Fact]
    public void A_load_that_is_held_waits_at_nine_tenths()
    {
        stage.World.Scenes.Load("X");
        stage.World.Scenes.ActiveChanged += static (_, now) => log.Add($"now {now.Name}");
        SceneLoad load = stage.World.Scenes.LoadInBackground("Y");
        load.AllowActivation = false;
        // Finishes the loading but not the change, so progress stands at 0.9 and the scenes stay
        // as they are until activation is allowed.
        load.Wait();
        stage.Frames(1);
        log.Clear();
        stage.Frames(100);
        Assert.Equal((0.9f, false, 0), (load.Progress, load.IsDone, log.Count));

        load.AllowActivation = true;
        stage.Frames(1);
        Assert.Equal(["X destroyed", "Y created", "now Y", "Y first"], log);
        Assert.Equal((1, true), (load.Progress, load.IsDone));
    }

    [Fact]
    public void A_contact_may_open_another_scene()
    {
        using var physics = new PhysicsStage();
        physics.World.Scenes.Source = stage.World.Scenes.Source;
        // Both zones hold the hero, but the first contact loads the next scene and takes him away,
        // so the second is not reported.
        physics.Zone("exit", default, new(10, 10));
        physics.Zone("other", default, new(10, 10));
        Body hero = PhysicsStage.Runner(default);
        PhysicsStage.Listen(hero.Node, (_, _) => physics.World.Scenes.Load("Y"));
        physics.World.Frame(0.1f); // five steps
        Assert.Equal(["begin exit-hero"], physics.Log);
        Assert.True(hero.Gone);
        Assert.Equal("Y", physics.World.Scenes.Active.Name);
        // The new scene is created within the frame that loads it; its own first frame has not
        // come yet.
        Assert.Equal(["Y created"], log);
    }

    internal sealed class Root : Component
    {
        public override void Created()
        {
            log.Add($"{Node.Name} created");
            current = this;
            raised += Hear;
        }

        public override void FirstFrame() => log.Add($"{Node.Name} first");

        public override void Destroyed()
        {
            log.Add($"{Node.Name} destroyed");
            current = null;
            // Without this the Root of a scene that is gone would still hear what is raised.
            raised -= Hear;
        }

        private void Hear() => log.Add($"{Node.Name} heard");
    }
}
