/*
 * Checks how the UIManager opens screens, stacks them and leads back through them. A screen is
 * either a node that already waits inactive below the canvas, which Hidden prepares, or is made
 * from a template that the test registers in stage.Added. The tests open screens with CreateScreen
 * or OpenPanel, step back with BackClick, and compare the paths on the stack with what is active
 * or shown. Destroyed nodes are checked only after a frame has run.
 */
namespace Velbrand.Tests;

public sealed class ScreenStackTests : IDisposable
{
    private readonly MenuStage stage = new();

    private UIManager Screens => stage.Screens;

    /// <summary>
    /// The screen opened last comes first, so the head of the list is the one that the next step
    /// back closes.
    /// </summary>
    private IEnumerable<string> Stack => Screens.panelSwitcher.ScreenTraceStack.Select(s => s.Path);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_screen_takes_the_place_of_the_one_it_is_opened_from_or_lies_above_it()
    {
        Node settings = Hidden("Settings_Panel"), support = Hidden("SupportPanel"), credits = Hidden("CreditsPanel");
        Screens.CreateScreen("Settings_Panel");
        Screens.CreateScreen("SupportPanel");
        // By default the new screen replaces the one before it on the stack, so a single step back
        // leaves nothing open.
        Assert.Equal(["SupportPanel"], Stack);
        Assert.Equal((false, true), (settings.Active, support.Active));
        Screens.BackClick();
        Assert.Empty(Stack);
        Assert.False(support.Active);

        Screens.CreateScreen("Settings_Panel");
        Screens.CreateScreen("CreditsPanel", popPreviousScreen: false);
        Assert.Equal(["CreditsPanel", "Settings_Panel"], Stack);
        Screens.BackClick();
        Assert.Equal((true, false), (settings.Active, credits.Active));
        Screens.BackClick();
        // The stack is already empty here. One step too many must do no harm.
        Screens.BackClick();
        Assert.False(settings.Active);
    }

    [Fact]
    public void Help_leaves_the_brief_visible_and_going_back_wakes_it()
    {
        Node brief = Hidden("Brief");
        var screen = new Diary();
        // The diary sits on the screen's own node, where it receives the calls that the manager
        // makes to a screen.
        brief.Add(screen);
        Hidden("Help");
        Screens.CreateScreen("Brief");
        Screens.CreateScreen("Help", popPreviousScreen: false, keepPreviousScreenAlive: true);
        Assert.True(brief.Active);
        Screens.BackClick();
        // The list covers the opening and the return together. Help kept the brief active, and
        // still the brief is given its data again and initialised when Help closes.
        Assert.Equal(["data", "data", "init"], screen.Calls);
        Screens.BackClick();
        Assert.Equal("back", screen.Calls[^1]);
    }

    [Fact]
    public void Made_screens_stand_below_the_resource_bar_and_go_when_nothing_leads_back_to_them()
    {
        // The keys are in lower case although the screens are asked for as "Map/First" and
        // "Map/Second". Both templates carry the name X, so the name checked below can only come
        // from the path.
        stage.Added["prefabs/panels/map/first"] = stage.Added["prefabs/panels/map/second"] = """{ "name": "X", "Area": {} }""";
        Node child = Hidden("Armory"), bar = stage.AddChild("Bar");
        stage.AddChild("Above");
        // Made screens are inserted relative to this node. With "Above" behind it, a screen simply
        // added at the end would get the wrong index.
        MainCanvas.MainCanvasInstance!.hudView = bar;

        Node first = Screens.CreateScreen("Map/First", IsLoadFromResources: true)!;
        Assert.Equal(("First", bar.SiblingIndex - 1), (first.Name, first.SiblingIndex));
        Node second = Screens.CreateScreen("Map/Second", IsLoadFromResources: true)!;
        stage.World.Frame(0.02f);
        // The second screen took the first one's place on the stack, so no step leads back to the
        // first and it is destroyed. The second is spared later on, because the screens above it
        // are opened without popping it.
        Assert.True(first.Gone);
        Assert.Equal(["Map/Second"], Stack);

        // A screen of the scene must survive what is opened after it.
        Screens.CreateScreen("Armory", popPreviousScreen: false);
        Screens.CreateScreen("Map/First", IsLoadFromResources: true, popPreviousScreen: false);
        stage.World.Frame(0.02f);
        Screens.BackClick();
        Screens.BackClick();
        stage.World.Frame(0.02f);
        Assert.Equal((false, true), (child.Active, second.Active));
    }

    [Fact]
    public void Two_screens_of_one_name_are_never_taken_for_each_other()
    {
        stage.Added["prefabs/panels/map/brief"] = """{ "name": "X", "Area": {}, "children": [{ "name": "Help", "Area": {}, "active": false }] }""";
        Node own = Hidden("Brief"), armory = Hidden("Armory");
        // Now both the Brief of the scene and the made one have a child called Help, so a search
        // by name alone could open the wrong one.
        new Node("Help", own).Active = false;

        Node made = Screens.CreateScreen("Map/Brief", IsLoadFromResources: true)!;
        Screens.OpenPanel(made.Find("Help")!);
        Assert.True(made.Find("Help")!.IsShown);
        Screens.BackClick();
        Assert.Equal((true, false), (made.IsShown, own.IsShown));
        Screens.CreateScreen("Armory", popPreviousScreen: false);
        Screens.BackClick();
        // The step back from the armory must return to the made brief, although the scene has a
        // node of the same name.
        Assert.Equal((true, false, false), (made.IsShown, own.IsShown, armory.IsShown));

        // Puts the made screen first among its siblings. Whatever took the first node with this
        // name would now find it, but CreateScreen without the resources flag must still return
        // the one of the scene.
        made.SiblingIndex = 0;
        Assert.Same(own, Screens.CreateScreen("Brief", popPreviousScreen: false));
        Screens.BackClick();
        Assert.Equal((true, false), (made.IsShown, own.IsShown));
    }

    [Fact]
    public void What_was_destroyed_while_it_waited_is_no_step_back()
    {
        stage.Added["prefabs/panels/map/choice"] = """{ "name": "X", "Area": {} }""";
        Node map = Hidden("Map");
        Hidden("Store");
        Screens.CreateScreen("Map");
        Node choice = Screens.CreateScreen("Map/Choice", IsLoadFromResources: true, keepPreviousScreenAlive: true)!;
        Screens.CreateScreen("Store", popPreviousScreen: false);
        // The screen in the middle of the stack goes while Store lies above it. One step back from
        // Store has to pass over the gap to Map and drop the dead entry.
        choice.Destroy();
        stage.World.Frame(0.02f);
        Screens.BackClick();
        Assert.True(map.IsShown);
        Assert.Equal(["Map"], Stack);
    }

    [Fact]
    public void What_does_not_exist_changes_nothing()
    {
        Node settings = Hidden("Settings_Panel");
        Screens.CreateScreen("Settings_Panel");
        Assert.Null(Screens.CreateScreen("Nowhere"));
        // A missing node and a missing template are both answered with null, and the open screen
        // must neither be popped nor hidden by the attempt.
        Assert.Null(Screens.CreateScreen("Nowhere", IsLoadFromResources: true));
        Assert.Equal(["Settings_Panel"], Stack);
        Assert.True(settings.Active);
    }

    /// <summary>
    /// The node starts inactive, so a test that finds it active knows that the manager has woken
    /// it.
    /// </summary>
    private Node Hidden(string name)
    {
        Node child = stage.AddChild(name);
        child.Active = false;
        return child;
    }

    /// <summary>
    /// Notes the order in which the manager calls a screen. The data itself is not kept, only that
    /// it was handed over.
    /// </summary>
    private sealed class Diary : UIBase
    {
        public List<string> Calls { get; } = [];

        public override void SetData(object? data) => Calls.Add("data");

        public override void InitClass() => Calls.Add("init");

        public override void BackButtonPress() => Calls.Add("back");
    }
}
