/*
 * Holds the shipped animation files against what the game needs from them. Controllers and stories
 * are loaded through an AnimationLibrary; RequiredNames gives the states, floats and timed events
 * that are asked for, and Walk measures how loops close and how feet keep to the ground. The
 * theories take their cases from the files on disk, so a new list or device controller is tested
 * without a change here. Most tests share one static library, while the search for faults loads
 * its own.
 */
using Velbrand.Engine.Tests;
using ClipState = Velbrand.Engine.AnimationState;

namespace Velbrand.Tests;

/// <summary>The animations that the game ships: without faults, with all that the game asks of them, and on firm feet.</summary>
public sealed class ShippedAnimationTests
{
    private static readonly ContentFolder content = ContentFolder.Find();
    private static readonly AnimationLibrary library = new(content, new(content));

    /// <summary>
    /// The names come from the lists of requirements, not from the controllers, so a controller
    /// without a list is not among these cases.
    /// </summary>
    public static TheoryData<string> Controllers =>
        [.. Directory.EnumerateFiles(Path.Combine(ContentSource.Root, "..", "tests", "Game", "Animation", "RequiredNames")).Select(static f => Path.GetFileNameWithoutExtension(f)!)];

    [Fact]
    public void Nothing_is_misspelled()
    {
        using var world = new World();
        GameContent.AddTo(world, content);
        using var faults = new FoundFaults();
        // The shared library may have loaded its files in another test already. This one loads
        // them while the faults are being collected.
        var own = new AnimationLibrary(content, new(content));
        foreach (string controller in own.Controllers)
            Assert.NotNull(own.Controller(controller));
        foreach (string clip in own.ClipNames)
            own.Clip(clip);
        // The clip files end in ".json" too and must be left out, as they are not stories.
        foreach (string file in content.List("stories", ".json").Where(static f => !f.EndsWith(".clips.json")))
            Assert.NotNull(own.Story(file[..^".json".Length]));
        Assert.Empty(faults.All);
    }

    /// <summary>There are figures of both as well.</summary>
    [Theory]
    [InlineData("L6_2", "InGame/Faces/mordecast")]
    [InlineData("L5_1", "InGame/Faces/scientist")]
    public void A_portrait_in_a_cut_scene_is_no_figure(string film, string face)
    {
        // Single throws when no role has this name or several have, so the face must occur exactly
        // once in the film.
        StoryRole shown = library.Story("stories/" + film)!.Panels.SelectMany(static panel => panel.Sheets).SelectMany(static sheet => sheet.Roles)
            .Single(role => role.Name == face);
        Assert.False(shown.IsFigure);
        Assert.NotEmpty(shown.Scraps);
    }

    [Theory]
    [MemberData(nameof(Controllers))]
    public void A_controller_offers_what_the_game_asks_for(string name)
    {
        AnimationController controller = library.Controller("animation/" + name)!;
        var asked = new RequiredNames(name);
        // Except leaves the names that are asked for but absent. What a controller has beyond that
        // does no harm. Triggers are looked up among the states, and bools among the floats.
        Assert.Empty(asked["triggers"].Concat(asked["states"]).Except(controller.States.Keys));
        Assert.Empty(asked["floats"].Concat(asked["bools"]).Except(controller.FloatNames));
        // The home state is not checked. A state with a clip of its own is checked once, with 0;
        // one that chooses by a float is checked at the start of each of its ranges.
        foreach (ClipState state in controller.States.Values.Where(s => s != controller.Home))
            foreach (float value in state.What.Clip is null ? state.What.Values.Select(static v => v.From) : [0])
                CheckEvents(controller, state, value, asked.EventsOf(state.Name, value));
    }

    [Fact]
    public void Whoever_drops_dead_is_heard()
    {
        string[] silent = [.. from name in library.Controllers
            from state in library.Controller(name)!.States.Values
            where state.Name is "DeadByGun" or "DeadByKnife" && !state.What.Clip!.Events.Any(static e => e.ToString() == "PlayEnemyFallDownSound")
            select $"{name}: {state.Name}"];
        Assert.Empty(silent);
    }

    private static void CheckEvents(AnimationController controller, ClipState state, float value, List<(string Name, string When)> wanted)
    {
        // Only the float that this state chooses by is set, the others stay 0, so Pick gives the
        // clip that belongs to the value.
        float[] floats = new float[controller.Live.Length];
        if (state.What.Clip is null)
            floats[state.What.By] = value;
        AnimationClip clip = state.What.Pick(floats).Clip!;
        // Nothing waits for a sound.
        ClipEvent[] events = [.. clip.Events.Where(static e => !e.ToString().EndsWith("Sound"))];
        string place = $"{state.Name} {value}";
        // Compares names, number and order at once, with the place in both texts so that a failure
        // tells the state. It has to come before the Zip below, which would silently stop at the
        // shorter list.
        Assert.Equal($"{place}: {string.Join(' ', wanted.Select(static w => w.Name))}", $"{place}: {string.Join(' ', events.Select(static e => e.ToString()))}");
        // A "+" time counts from the event before, and for the first one from 0. After an event at
        // 0.4, "+0.3" allows up to 0.7.
        float before = 0;
        foreach (((string name, string when), ClipEvent e) in wanted.Zip(events))
        {
            Assert.True(RequiredNames.IsInTime(when, e.At, before, clip.Length), $"{place}: {name} comes at {e.At}, wanted {when}");
            before = e.At;
        }
    }

    [Theory]
    [MemberData(nameof(Controllers))]
    public void Loops_close_and_planted_feet_do_not_slide(string name)
    {
        using var document = JsonTree.Open(content.ReadText($"animation/{name}.controller.json"));
        foreach (string who in document.RootElement.GetProperty("figures").EnumerateArray().Select(static f => f.GetString()!))
            foreach (FigureClip clip in library.Controller("animation/" + name)!.Clips.Select(static c => c.Clip).OfType<FigureClip>().Distinct())
            {
                // Takes the figure drawn for the clip's view if there is one, otherwise the plain
                // one.
                Figure figure = library.Figure(who + clip.View) ?? library.Figure(who)!;
                var walk = new Walk(figure, clip);
                Assert.True(walk.Gap() < 3, $"{who}, {clip.Name}: the loop jumps by {walk.Gap()} at its end");
                // Slip is a share of the clip's speed, so 0.15 allows 15 percent. It is 0 for a
                // clip without speed, and 1, a failure, when no mark ever bears the figure.
                Assert.True(walk.Slip() <= 0.15f, $"{who}, {clip.Name}: planted feet slide by {walk.Slip():P0}");
            }
    }

    /// <summary>
    /// A controller counts as a device when its text contains the key "picture". The name is cut at
    /// the first dot, since the files end in two extensions.
    /// </summary>
    public static TheoryData<string> Devices => [.. Directory.EnumerateFiles(Path.Combine(ContentSource.Root, "animation"), "*.controller.json")
        .Where(static f => File.ReadAllText(f).Contains("\"picture\"")).Select(static f => Path.GetFileName(f).Split('.')[0])];

    /// <summary>Every state moves parts that the picture really has.</summary>
    [Theory]
    [MemberData(nameof(Devices))]
    public void A_device_has_the_parts_that_its_animation_moves(string name)
    {
        using var world = new World();
        GameContent.AddTo(world, content);
        using var document = JsonTree.Open(content.ReadText($"animation/{name}.controller.json"));
        var device = new Node("device");
        device.Add(new PictureParts { Sprite = world.Resources.Load<Sprite>(document.RootElement.GetProperty("picture").GetString()!) });
        AnimationController controller = world.Resources.Load<AnimationController>("animation/" + name)!;
        // An empty target passes without a lookup. Any other must lead to a node that has a
        // renderer with a sprite; if one of these is missing, the chain gives null and the test
        // fails.
        foreach (ObjectTrack track in controller.Clips.Select(static c => c.Clip).OfType<ObjectClip>().SelectMany(static c => c.Tracks))
            Assert.True(track.Target == "" || device.Find(track.Target)?.Get<PictureRenderer>()?.Sprite is not null, $"there is no part \"{track.Target}\"");
    }
}
