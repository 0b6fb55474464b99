/*
 * Checks how touches, the wheel and typed letters find their way to buttons, lists, tabs and text
 * fields. Most tests place controls around the canvas middle, which is the screen point (960,
 * 540), and play a finger through Down, Move and Up. These put one touch into the world's queue
 * and run a frame, so the interface answers between two touches. Where two events must meet in one
 * frame, a test writes to Touches itself and calls Frames once. Letters go straight to
 * Interface.Type and reach the field that has the focus.
 */
namespace Velbrand.Engine.Tests;

public sealed class FingerTests : IDisposable
{
    private readonly Stage stage = new();
    private readonly Canvas canvas = new Node("canvas").Add<Canvas>();

    private Interface Interface => stage.World.Interface;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void The_last_sibling_lies_on_top_and_hidden_ones_are_not_there()
    {
        Button below = AddButton("below", Vector2.Zero), above = AddButton("above", Vector2.Zero);
        List<Node> found = [];
        Interface.AllAt(new(960, 540), found);
        // The list runs from the topmost node down, so its first entry is what At would return.
        Assert.Equal([above.Node, below.Node], found);
        above.Node.Active = false;
        Assert.Equal(below.Node, Interface.At(new(960, 540)));
        canvas.Touchable = false;
        Assert.Null(Interface.At(new(960, 540)));
    }

    [Fact]
    public void A_nested_root_with_an_order_lies_over_its_later_siblings()
    {
        // The pop-up is the earlier sibling and would lie below the later button; its order of 10
        // lifts it and what it contains.
        var popUp = new Node("popUp", canvas.Node);
        popUp.Add(new Canvas { Order = 10 });
        var inside = new Node("inside", popUp);
        inside.Add<Image>();
        AddButton("later", Vector2.Zero);
        Assert.Equal(inside, Interface.At(new(960, 540)));
    }

    [Fact]
    public void A_finger_that_went_down_on_a_dead_button_stays_with_the_interface()
    {
        Button button = AddButton("button", Vector2.Zero);
        button.Interactable = false;
        int clicks = 0;
        button.Clicked.Add(() => clicks++);
        Assert.False(Interface.Owns(0));
        Down(new(960, 540));
        Move(new(300, 300));
        // Ownership is settled where the finger goes down. It outlasts sliding off the button and
        // even lifting, so code that asks after the release still gets the right answer; only the
        // next touch, on empty ground, ends it.
        Assert.True(Interface.Owns(0));
        Up(new(300, 300));
        Assert.True(Interface.Owns(0));
        Down(new(10, 10));
        Assert.False(Interface.Owns(0));
        Assert.Equal(0, clicks);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(500, 0)]
    public void A_click_ends_on_the_same_button(float slide, int expected)
    {
        Button button = AddButton("button", Vector2.Zero);
        int clicks = 0;
        button.Clicked.Add(() => clicks++);
        Down(new(960, 540));
        Assert.True(button.IsPressed);
        // The button reaches 100 to each side of its middle, so a slide of 500 ends well outside.
        // No move is sent first: the place of the release alone must decide.
        Up(new(960 + slide, 540));
        Assert.False(button.IsPressed);
        Assert.Equal(expected, clicks);
    }

    [Fact]
    public void A_button_may_destroy_its_own_screen()
    {
        Button button = AddButton("button", Vector2.Zero);
        // The handler takes away the button and its canvas while the click is still being worked
        // on.
        button.Clicked.Add(() => canvas.Node.Destroy());
        Down(new(960, 540));
        Up(new(960, 540));
        stage.Frames(2);
        Assert.True(canvas.Gone);
        Assert.Null(Interface.At(new(960, 540)));
    }

    /// <summary>Nobody has to tell the interface that something has come or gone. Small buttons may lie as close together as two taps of one finger.</summary>
    /// <param name="opening">Seconds that the computer needs to show what the first click has opened.</param>
    [Theory]
    [InlineData(Clock.Step)]
    [InlineData(0.7f)]
    public void The_second_click_presses_a_neighbour_but_not_what_came_under_the_finger_meanwhile(float opening)
    {
        // Open covers 760 to 960 across, near 960 to 1160, and question 860 to 1060 on top of both
        // once it is shown. A click at 950 therefore hits open or question, one at 970 near or
        // question.
        Button open = AddButton("open", new(-100, 0)), near = AddButton("near", new(100, 0)), question = AddButton("question", Vector2.Zero);
        question.Node.Active = false;
        List<string> clicks = [];
        foreach (Button button in (Button[])[open, near, question])
            button.Clicked.Add(() => clicks.Add(button.Node.Name));
        Click(950);
        // Only 20 pixels and a moment after the first click, yet it counts, for near was already
        // there to be seen.
        Click(970);
        open.Clicked.Add(() => question.Node.Active = true);
        Click(950);
        // By now question lies under the finger, but it appeared just before, so this click must
        // go nowhere, neither to question nor to open below it. A slow frame of 0.7 seconds must
        // not use up the time of grace.
        Click(950, opening);
        Assert.Equal(["open", "near", "open"], clicks);
        // Once the double click time has passed, the same spot answers again.
        stage.Pass(Interface.DoubleClick);
        Click(950);
        Assert.Equal("question", clicks[^1]);

        void Click(float x, float frame = Clock.Step)
        {
            // Only the frame that takes the touch has the given length; the release gets an
            // ordinary one.
            stage.World.Touches.Down(1, new(x, 540));
            stage.Frames(1, frame);
            Up(new(x, 540));
        }
    }

    /// <summary>Both thumbs are lifted in the same frame.</summary>
    [Fact]
    public void A_screen_that_closes_answers_no_second_finger()
    {
        Button close = AddButton("close", new(-300, 0)), other = AddButton("other", new(300, 0));
        int clicks = 0;
        close.Clicked.Add(() => canvas.Node.Destroy());
        other.Clicked.Add(() => clicks++);
        stage.World.Touches.Down(1, new(660, 540));
        stage.World.Touches.Down(2, new(1260, 540));
        stage.Frames(1);
        // Both releases wait in the queue for the same frame. The first destroys the canvas, so
        // the second finds its button on a closing screen and must not click it.
        stage.World.Touches.Up(1, new(660, 540));
        stage.World.Touches.Up(2, new(1260, 540));
        stage.Frames(1);
        Assert.Equal((true, 0), (canvas.Gone, clicks));
    }

    [Fact]
    public void A_list_scrolls_to_its_ends_and_clicks_what_a_shaky_finger_taps_but_not_what_is_dragged()
    {
        var window = new Node("window", canvas.Node);
        window.Add(new Area { Size = new(400, 300) });
        ScrollView scroll = window.Add<ScrollView>();
        var content = new Node("content", window);
        content.Add(new Area { Spot = Spot.Top, Size = new(400, 900) });
        scroll.Content = content.Area;
        Button row = AddButton("row", Vector2.Zero, content);
        row.Node.Area!.Spot = Spot.Top;
        int clicks = 0;
        row.Clicked.Add(() => clicks++);
        // 1 is the top of the list and 0 its end. The content overhangs the window by 900 - 300 =
        // 600 units, which is the way between the two.
        Assert.Equal(1, scroll.Position.Y);

        // The finger strays by about 21 pixels, which still counts as a tap: one click and no
        // scrolling.
        Drag(new(960, 640), new(968, 660));
        Assert.Equal((1, 1), (clicks, scroll.Position.Y));

        Drag(new(960, 640), new(960, 940));
        // 300 of the 600 units make 1 - 0.5. The whole way of the finger counts, including the
        // part before the drag was recognised.
        Assert.Equal(0.5f, scroll.Position.Y, 3);
        Assert.Equal(1, clicks);
        // The row has left the window at the top: neither it nor anything else of the list is found there.
        Assert.Null(Interface.At(new(960, 940)));

        Interface.Wheel(new(960, 540), 1);
        Assert.Equal(0.6f, scroll.Position.Y, 3);

        // Code may set a position beyond the ends, and it is read back unchanged before a frame
        // runs.
        scroll.Position = new(0, 1.5f);
        Assert.Equal(1.5f, scroll.Position.Y, 3);
        scroll.Position = Vector2.Zero;
        Assert.Equal(0, scroll.Position.Y, 3);
        // The overhang shrinks from 600 to 100 units; one frame later the position must lie within
        // the ends again.
        content.Area!.Height = 400;
        stage.Frames(1);
        Assert.InRange(scroll.Position.Y, 0, 1);

        void Drag(Vector2 from, Vector2 to)
        {
            Down(from);
            // A first move of one hundredth of the way, 3 pixels of 300, lets the gesture begin
            // small as a real one does, before the long move follows.
            Move(from + (to - from) * 0.01f);
            Move(to);
            Up(to);
        }
    }

    [Fact]
    public void A_tab_switches_the_others_off()
    {
        var group = new Node("tabs", canvas.Node);
        Toggle[] tabs = [.. Enumerable.Range(0, 3).Select(i =>
        {
            var tab = new Toggle { Panel = new Node($"panel {i}", canvas.Node), Group = group };
            new Node($"tab {i}", group).Add(tab);
            return tab;
        })];
        tabs[0].IsOn = true;
        tabs[2].IsOn = true;
        // The middle tab was never switched on, yet its panel must be hidden too.
        Assert.Equal([false, false, true], tabs.Select(t => t.Panel!.Active));
        Assert.False(tabs[0].IsOn);
    }

    [Fact]
    public void A_field_takes_letters_until_the_finger_goes_elsewhere()
    {
        var node = new Node("field", canvas.Node);
        node.Add<Image>();
        var field = new InputField { Limit = 3, Label = new Node("text", node).Add<Label>(), Placeholder = new Node("hint", node) };
        node.Add(field);
        int ends = 0;
        field.Ended.Add(() => ends++);
        // Nothing has the focus yet, so this letter is lost.
        Interface.Type('x');
        Down(new(960, 540));
        Up(new(960, 540));
        // The backspace takes the b away, and the e finds the limit of 3 reached: "acd" is left.
        foreach (char letter in "ab\bcde")
            Interface.Type(letter);
        Assert.Equal("acd", field.Label.Text);
        Assert.False(field.Placeholder.Active);
        Down(new(10, 10));
        Interface.Type('f');
        Assert.Equal((1, "acd"), (ends, field.Text));
        // Without a finger: the next field, and from the last to the first.
        var below = new Node("second", canvas.Node);
        below.Add<Image>().Area.AnchoredPosition = new(0, -200);
        InputField second = below.Add<InputField>();
        // The first tab enters the first field, which is full: g is refused and the backspace
        // removes the d. The next tab leads to the second field for h, the last one round to the
        // first for i.
        foreach (char letter in "\tg\b\th\ti")
            Interface.Type(letter);
        Assert.Equal(("aci", "h"), (field.Text, second.Text));
    }

    [Theory]
    [InlineData("a\U0001F600b", "a\U0001F600")]
    [InlineData("ab\U0001F600c", "abc")]
    public void A_sign_that_takes_two_places_is_never_cut_in_half(string typed, string written)
    {
        InputField field = new Node("field", canvas.Node).Add<InputField>();
        field.Limit = 3;
        field.Focus();
        // Letters come as single UTF-16 units, and such a sign is two of them. After "ab" its
        // first half would still fit within 3, but the whole would not, so both halves are refused
        // and the c takes the place.
        foreach (char letter in typed)
            Interface.Type(letter);
        Assert.Equal(written, field.Text);
    }

    [Fact]
    public void A_long_letter_stays_in_its_window_and_shows_what_is_being_written()
    {
        Area window = new Node("window", canvas.Node).Add<Area>(), text = new Node("text", window.Node).Add<Area>();
        window.Size = text.Size = new(400, 100);
        // With the smallest size equal to the normal one the letters cannot shrink, so a longer
        // text has to make its area higher.
        Label label = text.Node.Add<Label>();
        (label.Size, label.MinSize) = (20, 20);
        window.Node.Add(new ScrollView { Content = text });
        var field = new InputField { Multiline = true, Label = label };
        canvas.Node.Add(field);
        field.Focus();
        Write("one\ntwo");
        Assert.Equal((100, window.ScreenMiddle), (text.Height, text.ScreenMiddle));
        Write("\n3\n4\n5\n6");
        Assert.True(text.Height > 120);
        // The lower edges meet, so the line written last is in sight.
        Assert.Equal(window.ScreenMiddle.Y - window.Height / 2, text.ScreenMiddle.Y - text.Height / 2, 0.1f);

        void Write(string letters)
        {
            foreach (char letter in letters)
                Interface.Type(letter);
            stage.Frames(1);
        }
    }

    [Fact]
    public void A_field_shows_the_text_that_it_had_before_it_was_built()
    {
        // Initializers assign in the order written: the text is there before the label or the
        // hint, which must be brought up to date when they are assigned.
        var label = new InputField { Text = "Zuvek", Label = new Node("text").Add<Label>() }.Label;
        var hint = new InputField { Text = "Zuvek", Placeholder = new Node("hint") }.Placeholder;
        Assert.Equal(("Zuvek", false), (label.Text, hint.Active));
    }

    private void Down(Vector2 point)
    {
        stage.World.Touches.Down(1, point);
        stage.Frames(1);
    }

    private void Move(Vector2 point)
    {
        stage.World.Touches.Move(1, point);
        stage.Frames(1);
    }

    private void Up(Vector2 point)
    {
        stage.World.Touches.Up(1, point);
        stage.Frames(1);
    }

    /// <summary>
    /// The button is 200 by 100 units; at zero it covers 860 to 1060 across and 490 to 590 upwards.
    /// </summary>
    private Button AddButton(string name, Vector2 at, Node? parent = null)
    {
        var node = new Node(name, parent ?? canvas.Node);
        node.Add(new Area { Size = new(200, 100), At = at });
        node.Add<Image>();
        return node.Add<Button>();
    }
}
