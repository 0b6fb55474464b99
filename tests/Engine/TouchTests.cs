/*
 * Checks how presses, keys and SDL events become fingers, held keys and written text. Some tests
 * feed Touches and Keys directly and read them after each update. The others push made-up SDL
 * events on the drawing thread while a WindowTouches passes them on to a world, and then look at
 * that world. Where an input method takes part, ShareKeys must run after a change of focus or of
 * the unfinished text, as it carries the state between SDL and the field.
 */
namespace Velbrand.Engine.Tests;

public sealed class TouchTests
{
    private readonly Touches touches = new();

    [Fact]
    public void A_quick_click_begins_in_one_frame_and_ends_in_the_next()
    {
        touches.Down(7, new(5, 6));
        touches.Move(7, new(8, 6));
        touches.Up(7, new(8, 6));
        // All four calls come before the first frame. Press and release are handed out over
        // separate frames, and the second press waits until the first touch has ended.
        touches.Down(7, new(50, 60));
        Assert.Equal(["0 Began <5, 6>"], Frame());
        Assert.True(touches.WentDown);
        Assert.Equal(["0 Ended <8, 6>"], Frame());
        // The move from 5 to 8 is reported with the end, so a quick swipe keeps its length.
        Assert.Equal(new(3, 0), touches[0].Movement);
        Assert.Equal(["0 Began <50, 60>"], Frame());
        Assert.Equal(["0 Stationary <50, 60>"], Frame());
    }

    [Fact]
    public void Fingers_keep_their_numbers()
    {
        touches.Down(7, default);
        touches.Down(9, default);
        Assert.Equal(["0 Began <0, 0>", "1 Began <0, 0>"], Frame());
        touches.Up(7, default);
        touches.Move(9, new(4, 0));
        Assert.Equal(["0 Ended <0, 0>", "1 Moved <4, 0>"], Frame());
        // The new finger takes number 0, which the lifted one has freed, while the other keeps its
        // 1. The list follows the order of arrival, not the numbers.
        touches.Down(8, default);
        Assert.Equal(["1 Stationary <4, 0>", "0 Began <0, 0>"], Frame());
    }

    [Fact]
    public void Losing_the_window_cancels_the_touches()
    {
        touches.Down(7, default);
        touches.CancelAll();
        // This frame still shows the beginning. The cancelling follows in the next one, so a touch
        // is not ended before it was seen.
        Frame();
        Assert.Equal(["0 Cancelled <0, 0>"], Frame());
        // The system may still report the release of a cancelled finger. It must not bring the
        // touch back.
        touches.Up(7, default);
        Assert.Empty(Frame());
    }

    [Fact]
    public void A_key_is_seen_however_quickly_it_was_released()
    {
        var keys = new Keys();
        keys.Press(Key.D);
        keys.Release(Key.D);
        keys.Press(Key.A);
        // The release of D and the press of A wait for the second update, so D is seen for one
        // update. In the third, A is still held but no longer new.
        keys.Update();
        Assert.Equal([Key.D], keys.WentDown.ToArray());
        keys.Update();
        Assert.Equal([Key.A], keys.Held.ToArray());
        keys.Update();
        Assert.Equal((1, 0), (keys.Held.Length, keys.WentDown.Length));
    }

    /// <summary>The system counts from the upper left corner, and in points that may be larger than pixels.</summary>
    [DrawingFact]
    public async Task A_mouse_near_the_lower_left_corner_is_a_finger_there()
    {
        using var stage = new Stage();
        stage.World.Screen.Size = new(2048, 1024);
        await DrawingThread.Run(_ =>
        {
            using var window = new WindowTouches(stage.World, () => new(1024, 512));
            // The window has 1024 x 512 points for 2048 x 1024 pixels, so both directions count
            // double: 8 becomes 16, and 496 from above is 16 from below, which becomes 32.
            Click(Sdl.MouseDown);
            Click(Sdl.MouseUp);
            return 0;
        });
        stage.Frames(1);
        Finger touch = Assert.Single(stage.World.Touches.All.ToArray());
        Assert.Equal((TouchPhase.Began, new(16, 32)), (touch.Phase, touch.Position));
        stage.Frames(1);
        Assert.Equal(TouchPhase.Ended, stage.World.Touches[0].Phase);
    }

    /// <summary>The system repeats a held key: the window went to the whole screen and back as long as it lasted.</summary>
    [DrawingFact]
    public async Task A_key_counts_once_however_long_it_is_held()
    {
        using var stage = new Stage();
        await DrawingThread.Run(_ =>
        {
            using var window = new WindowTouches(stage.World, () => new(1024, 512));
            // Only the first of the four has a repeat of 0. The number is even on purpose: if each
            // one switched, the window would end up as it began.
            for (byte repeat = 0; repeat < 4; repeat++)
                Hold(Sdl.WholeScreenKey, repeat);
            return 0;
        });
        Assert.True(stage.World.Screen.IsWhole);
    }

    /// <summary>Whoever writes Chinese, Japanese or Korean could not walk with the keys. A fast writer lost letters after the tab key.</summary>
    [DrawingFact]
    public async Task An_input_method_gets_the_keys_only_while_the_player_writes()
    {
        using var stage = new Stage();
        InputField name = new Node("name").Add<InputField>(), code = new Node("code").Add<InputField>();
        bool[] given = await DrawingThread.Run(_ =>
        {
            using var window = new WindowTouches(stage.World, () => new(1024, 512));
            // ToArray makes the query run here. Left lazy, it would run only after the window was
            // disposed and its thread left.
            return new[] { null, name, code, null }.Select(field =>
            {
                stage.World.Interface.Focus = field;
                window.ShareKeys();
                return Sdl.IsTextInputActive() != 0;
            }).ToArray();
        });
        Assert.Equal([false, true, true, false], given);
    }

    /// <summary>The input method keeps a Korean syllable until the next one: a click on OK cost the last one of each name.</summary>
    [DrawingFact]
    public async Task What_is_still_being_put_together_is_seen_and_belongs_to_the_text()
    {
        using var stage = new Stage();
        var name = new InputField { Text = "\uC548", Label = new Node("text").Add<Label>() };
        new Node("name").Add(name);
        name.Focus();
        await DrawingThread.Run(_ =>
        {
            using var window = new WindowTouches(stage.World, () => new(1024, 512));
            PutTogether("\uB155"u8);
            window.ShareKeys();
            return 0;
        });
        // Text holds only what is finished, while the label already shows the unfinished syllable
        // behind it.
        Assert.Equal(("\uC548", "\uC548\uB155"), (name.Text, name.Label.Text));
        // Losing the focus takes the unfinished syllable into the text.
        stage.World.Interface.Focus = null;
        Assert.Equal("\uC548\uB155", name.Text);
    }

    /// <summary>The system reports the enter key, the word and that nothing is unfinished any more at once: the word was lost.</summary>
    [DrawingFact]
    public async Task The_enter_key_that_ends_a_word_of_the_input_method_does_not_end_the_writing()
    {
        using var stage = new Stage();
        InputField name = new Node("name").Add<InputField>();
        name.Focus();
        await DrawingThread.Run(_ =>
        {
            using var window = new WindowTouches(stage.World, () => new(1024, 512));
            PutTogether("\uB155"u8);
            window.ShareKeys();
            // An empty text says that nothing is unfinished any more. The enter key that follows
            // comes before the next ShareKeys, so it still belongs to the input method and must
            // not end the writing.
            PutTogether(""u8);
            stage.World.Interface.Type('\r');
            stage.World.Interface.Type('\uB155');
            window.ShareKeys();
            return 0;
        });
        Assert.True(name.IsFocused);
        // ShareKeys has run since the word was finished, so this enter key is the player's own and
        // ends the writing.
        stage.World.Interface.Type('\r');
        Assert.Equal((false, "\uB155"), (name.IsFocused, name.Text));
    }

    /// <summary>It closed the panel, and the name was lost.</summary>
    [DrawingFact]
    public async Task The_escape_key_that_takes_back_a_word_of_the_input_method_leads_nowhere()
    {
        using var stage = new Stage();
        new Node("name").Add<InputField>().Focus();
        Assert.Equal((false, true), await DrawingThread.Run(_ =>
        {
            using var window = new WindowTouches(stage.World, () => new(1024, 512));
            // Evaluated from left to right: the first escape key only takes back the unfinished
            // word, the second finds none and leads back.
            return (Escape("\uB155"u8), Escape(""u8));

            bool Escape(ReadOnlySpan<byte> unfinished)
            {
                PutTogether(unfinished);
                window.ShareKeys();
                Hold(Sdl.EscapeKey, repeat: 0);
                // The back key shows only after a frame, so the frame has to run before the answer
                // is read.
                stage.Frames(1);
                return stage.World.Touches.BackWentDown;
            }
        }));
    }

    /// <summary>A new name began with the last syllable of the old one.</summary>
    [DrawingFact]
    public async Task What_the_input_method_still_had_to_say_does_not_reach_the_next_field()
    {
        using var stage = new Stage();
        InputField name = new Node("name").Add<InputField>();
        int left = await DrawingThread.Run(_ =>
        {
            using var window = new WindowTouches(stage.World, () => new(1024, 512));
            window.ShareKeys();
            // This text is already waiting when the field gets the focus. The ShareKeys after that
            // must throw it away, or the field would receive it.
            PutTogether("\uB155"u8, Sdl.TextInput);
            name.Focus();
            window.ShareKeys();
            return Sdl.HasEvent(Sdl.TextInput);
        });
        Assert.Equal(0, left);
    }

    [DrawingFact]
    public async Task The_enter_key_of_the_number_pad_ends_a_line_too()
    {
        using var stage = new Stage();
        new Node("name").Add<InputField>().Focus();
        await DrawingThread.Run(_ =>
        {
            using var window = new WindowTouches(stage.World, () => new(1024, 512));
            // The values of Key serve as SDL key places here. In a field of one line, enter takes
            // the focus away.
            Hold((int)Key.NumpadEnter, repeat: 0);
            return 0;
        });
        Assert.Null(stage.World.Interface.Focus);
    }

    /// <summary>
    /// A single line turns the break into a space, several lines keep it as \n, and blanks at both
    /// ends are dropped. In the third case the layout prints another letter, so the place of the
    /// key decides. In the last one the shortcut with c neither pastes nor types a letter.
    /// </summary>
    [DrawingTheory]
    [InlineData(false, " one@\r\ntwo\n", 'v', 0, "> one@ two")]
    [InlineData(true, " one@\r\ntwo\n", 'v', 0, "> one@\ntwo")]
    [InlineData(false, "\u0436", '\u043C', Sdl.PlaceOfV, "> \u0436")]
    [InlineData(false, "one", 'c', 0, "> ")]
    public async Task A_copied_text_is_pasted_into_the_field(bool isMultiline, string copied, char printed, int place, string written)
    {
        using var stage = new Stage();
        var field = new InputField { Multiline = isMultiline, Text = "> " };
        new Node("name").Add(field);
        field.Focus();
        int changes = 0;
        field.Changed.Add(() => changes++);
        await DrawingThread.Run(_ =>
        {
            using var window = new WindowTouches(stage.World, () => new(1024, 512));
            Sdl.SetClipboardText(copied);
            Hold(place, repeat: 0, printed, Sdl.Shortcut);
            return 0;
        });
        Assert.Equal((true, written), (field.IsFocused, field.Text));
        // A long text would be laid out anew for each letter.
        Assert.InRange(changes, 0, 1);
    }

    /// <summary>Two fingers on a touchpad that went to the side, or hardly moved, paged the chapters to the last one.</summary>
    [DrawingFact]
    public async Task Only_whole_notches_turn_the_wheel()
    {
        using var stage = new Stage();
        stage.World.Screen.Size = new(2048, 1024);
        var row = new Node("row");
        row.Add<Canvas>();
        row.Add<Image>();
        Row turned = row.Add<Row>();
        stage.Frames(1);
        await DrawingThread.Run(_ =>
        {
            using var window = new WindowTouches(stage.World, () => new(1024, 512));
            // The wheel event made by Turn carries no place, so the pointer has to be moved over
            // the row first.
            Click(Sdl.MouseMotion);
            Turn(0, 0);
            Turn(1, 0);
            Turn(0, -1);
            return 0;
        });
        // Standing still and turning sideways must not reach the row, not even as a zero.
        Assert.Equal([-1], turned.Notches);
    }

    private static unsafe void Turn(int x, int y)
    {
        var turn = new Sdl.Event { Wheel = new() { Type = Sdl.MouseWheel, X = x, Y = y } };
        // SDL copies the event into its queue, so the address of a local is enough.
        Sdl.PushEvent(&turn);
    }

    /// <summary>
    /// The text stands at the same place in SDL's editing and input events, so one helper serves
    /// both. The event starts out zeroed, which ends a shorter text with a zero byte; more than 32
    /// bytes make CopyTo throw.
    /// </summary>
    private static unsafe void PutTogether(ReadOnlySpan<byte> text, uint type = Sdl.TextEditing)
    {
        var what = new Sdl.Event { Type = type };
        text.CopyTo(new Span<byte>(what.Editing.Text, 32));
        Sdl.PushEvent(&what);
    }

    /// <summary>
    /// The place is where the key sits on the keyboard, the printed letter what the layout makes of
    /// it. With '\0' only the place can tell the key.
    /// </summary>
    private static unsafe void Hold(int place, byte repeat, char printed = '\0', int modifiers = 0)
    {
        var key = new Sdl.Event { Key = new() { Type = Sdl.KeyDown, Key = place, Repeat = repeat, Letter = printed, Modifiers = (ushort)modifiers } };
        Sdl.PushEvent(&key);
    }

    private static unsafe void Click(uint type)
    {
        var click = new Sdl.Event { Mouse = new() { Type = type, Button = 1, X = 8, Y = 496 } };
        Sdl.PushEvent(&click);
    }

    /// <summary>
    /// Moves the touches on by one update and writes them down. The invariant culture keeps the
    /// separator inside a position the same on machines of other languages.
    /// </summary>
    private string[] Frame()
    {
        touches.Update();
        return [.. touches.All.ToArray().Select(t => FormattableString.Invariant($"{t.Id} {t.Phase} {t.Position}"))];
    }

    private sealed class Row : Component, IWheeled
    {
        public List<float> Notches { get; } = [];

        public void Wheeled(float notches) => Notches.Add(notches);
    }
}
