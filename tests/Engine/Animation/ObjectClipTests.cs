/*
 * Plays clips that move, scale, colour and show the nodes of a small door, and checks what they
 * change, what they leave alone and what comes back. The constructor builds the door with a panel
 * and a hidden lamp and runs one frame, so each test starts in the home state "Closed". Tests then
 * start a state with Play and let more time pass on the stage. The last test only reads faulty
 * controllers and looks at the faults reported.
 */
namespace Velbrand.Engine.Tests;

public sealed class ObjectClipTests : IDisposable
{
    /// <summary>
    /// In "Open" the panel's key ends at 0.2 and takes 0.1, so the panel rests until 0.1 and then
    /// rises evenly to 8.
    /// </summary>
    private const string Door = """
        {
          "home": "Closed",
          "states": {
            "Closed": { "panel": { "y": 0 } },
            "Open": { "lamp": { "colour": "#00FF00", "show": true }, "keys": [
              { "at": 0.2, "in": 0.1, "panel": { "y": 8 }, "ease": "even" },
              { "at": 0.4, "lamp": { "show": false } } ] },
            "Beat": { "loop": true, "length": 0.4, "ease": "even", "keys": [
              { "at": 0.2, "panel": { "size": 2 } }, { "at": 0.4, "panel": { "size": 1 } } ] },
            "Vanish": { "keys": [{ "at": 0.1, "this": { "show": false, "size": 0 } }] }
          }
        }
        """;

    private readonly Stage stage = new();
    private readonly Node door = new("door"), panel, lamp;
    private readonly Animator animator;
    private readonly PictureRenderer light;

    public ObjectClipTests()
    {
        (panel, lamp) = (new("panel", door) { LocalPosition = new(3, 0, 5) }, new("lamp", door) { Active = false });
        light = lamp.Add<PictureRenderer>();
        // Half transparent on purpose: "#00FF00" in the clip must replace the colour and keep this
        // alpha.
        light.Colour = new(1, 0, 0, 0.5f);
        animator = door.Add<Animator>();
        animator.Controller = new ControllerReader("door", new()).Read("door", Door);
        stage.Frames(1);
    }

    public void Dispose() => stage.Dispose();

    private void Play(string state, float seconds)
    {
        // Firing only leaves a trigger; the state begins with the time that passes next.
        animator.Fire(state);
        stage.Pass(seconds);
    }

    [Fact]
    public void Clips_move_only_what_they_name_and_only_on_the_way()
    {
        Play("Open", 0.1f);
        Assert.Equal(new Vector3(3, 0, 5), panel.LocalPosition);
        Assert.True(lamp.Active);
        Assert.Equal(new Colour(0, 1, 0, 0.5f), light.Colour);
        stage.Pass(0.04f);
        // At 0.14 s the move has done 0.04 of its 0.1 s: 0.4 of 8 is 3.2.
        Assert.Equal(3.2f, panel.LocalPosition.Y, 3);
        stage.Pass(0.1f);
        Assert.Equal(new Vector3(3, 8, 5), panel.LocalPosition);
        // Its last key is behind it, so code may take it over while the clip still plays.
        panel.LocalPosition = default;
        // This goes to 0.54 s, past the key at 0.4 that hides the lamp.
        stage.Pass(0.3f);
        Assert.Equal(default, panel.LocalPosition);
        Assert.False(lamp.Active);
    }

    [Fact]
    public void Shown_again_everything_is_as_it_was()
    {
        Play("Open", 0.3f);
        door.Active = false;
        // Fired while the door is hidden, so it must be lost: showing the door starts "Closed" and
        // puts back place, colour and visibility from before the clip.
        animator.Fire("Open");
        door.Active = true;
        Assert.Equal("Closed", animator.State);
        Assert.Equal(new Vector3(3, 0, 5), panel.LocalPosition);
        Assert.False(lamp.Active);
        Assert.Equal(new Colour(1, 0, 0, 0.5f), light.Colour);
        // Time has to pass here to prove that the trigger is gone and not merely late.
        stage.Pass(0.3f);
        Assert.Equal("Closed", animator.State);
    }

    [Fact]
    public void A_loop_comes_back_to_where_it_began()
    {
        Play("Beat", 0.1f);
        // The size goes from 1 to 2 by 0.2 and back by 0.4. It is 1.5 at 0.1, again at 0.9 after
        // two turns, and at 1.1, this time on the way down.
        Assert.Equal(1.5f, panel.Scale.X, 3);
        stage.Pass(0.8f);
        Assert.Equal(1.5f, panel.Scale.X, 3);
        stage.Pass(0.2f);
        Assert.Equal(1.5f, panel.Scale.X, 3);
    }

    [Fact]
    public void An_object_can_hide_itself_and_keeps_its_side()
    {
        // The negative X mirrors the door. The clip shrinks it to 0, so the side can only come
        // back from the remembered scale.
        door.Scale = new(-2, 2, 1);
        Play("Vanish", 0.2f);
        Assert.False(door.Active);
        door.Active = true;
        Assert.Equal(new Vector3(-2, 2, 1), door.Scale);
    }

    [Theory]
    [InlineData("""{ "panel": { "wide": 2 } }""", "panel cannot have \"wide\"")]
    [InlineData("""{ "keys": [{ "at": 0.3, "panel": { "place": 2 } }] }""", "Open at 0.3")]
    [InlineData("""{ "keys": [{ "at": 0.3, "panel": 2 }] }""", "\"panel\" should be a child object")]
    [InlineData("""{ "keys": [{ "at": 0.3 }, { "at": 0.2 }] }""", "must stand before")]
    [InlineData("""{ "ease": "bouncy" }""", "snap, soft, even")]
    [InlineData("""{ "then": "Nowhere" }""", "there is no state \"Nowhere\"")]
    [InlineData("\"walk\"", "there is no clip \"walk\"")]
    public void Mistakes_are_named_with_their_place(string state, string expected)
    {
        using var found = new FoundFaults();
        // Mistakes do not throw here; they are collected in FoundFaults, under the name given to
        // the reader's constructor and not the "gate" given to Read.
        new ControllerReader("gate.controller.json", new()).Read("gate", $$"""{ "home": "Open", "states": { "Open": {{state}} } }""");
        Assert.Contains(found.All, f => f.StartsWith("gate.controller.json") && f.Contains(expected));
    }
}
