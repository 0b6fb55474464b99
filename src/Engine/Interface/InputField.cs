using System.Text;

namespace Velbrand.Engine;

/// <summary>
/// A line or a field of text that the player writes. A tap gives it the keyboard; it ends with the enter key, with a tap
/// elsewhere, or when it is hidden.
/// </summary>
public sealed class InputField : Component, IPressed
{
    private const double Blink = 0.5;

    public Signal Changed { get; } = new();

    /// <summary>The player is done with it.</summary>
    public Signal Ended { get; } = new();

    public string Text
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Show();
            Changed.Raise();
        }
    } = "";

    /// <summary>What the text is written on. As the content of a scroll view it grows with the text.</summary>
    public Label? Label
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>Shown while the field is empty.</summary>
    public Node? Placeholder
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>
    /// What an input method is still putting together, such as the last syllable of a Korean word. It belongs to the text when the writing ends.
    /// </summary>
    internal string Unfinished
    {
        get;
        set
        {
            field = value;
            Show();
        }
    } = "";

    public bool ReadOnly { get; set; }

    /// <summary>0: no limit.</summary>
    public int Limit { get; set; }

    /// <summary>Whether the enter key begins a new line instead of ending it.</summary>
    public bool Multiline { get; set; }

    public bool IsFocused => ReferenceEquals(World.Interface.Focus, this);

    public void Focus()
    {
        if (!ReadOnly)
            World.Interface.Focus = this;
    }

    public void PressBegan(in Press press)
    {
    }

    public void PressEnded(in Press press, bool isTap)
    {
        if (isTap)
            Focus();
    }

    public override void Disabled()
    {
        if (IsFocused)
            World.Interface.Focus = null;
    }

    /// <summary>The writing mark blinks in real time.</summary>
    public override void EachFrame()
    {
        if (IsFocused && Label is { } label)
            label.Mark = World.Time.RealNow % (2 * Blink) < Blink;
    }

    internal void Type(char letter)
    {
        switch (letter)
        {
            case '\b':
                // A sign outside the basic plane takes two places.
                int last = Text.Length > 1 && char.IsLowSurrogate(Text[^1]) ? 2 : 1;
                if (Text.Length > 0)
                    Text = Text[..^last];
                break;
            // The key ends the word in the input method, which sends it next, and nothing else.
            case '\r' or '\n' when Unfinished.Length > 0:
                break;
            case '\r' or '\n' when !Multiline:
                World.Interface.Focus = null;
                break;
            case '\r' or '\n':
                Add("\n");
                break;
            default:
                if (char.IsControl(letter))
                    break;
                Unfinished = "";
                Add(letter.ToString());
                break;
        }
    }

    /// <summary>Whoever copies a line often takes its end along: it does not end the writing.</summary>
    internal void Paste(string text) =>
        Add(string.Concat(text.Trim().ReplaceLineEndings(Multiline ? "\n" : " ").Where(static letter => letter == '\n' || !char.IsControl(letter))));

    internal void Leave()
    {
        if (Label is { } label)
            label.Mark = false;
        string rest = Unfinished;
        Unfinished = "";
        Add(rest);
        Ended.Raise();
    }

    /// <summary>A sign outside the basic plane comes in two halves: both find room, or none.</summary>
    private void Add(string letters)
    {
        var text = new StringBuilder(Text);
        foreach (char letter in letters)
        {
            int places = char.IsHighSurrogate(letter) ? 2 : 1;
            bool isOtherHalf = text.Length > 0 && char.IsHighSurrogate(text[^1]);
            if (char.IsLowSurrogate(letter) == isOtherHalf && (Limit == 0 || text.Length + places <= Limit))
                text.Append(letter);
        }
        // All at once: a long text would be laid out anew for each of its letters.
        Text = text.ToString();
    }

    private void Show()
    {
        if (Label is { } label)
        {
            label.Text = Text + Unfinished;
            ShowEnd(label);
        }
        if (Placeholder is { } placeholder)
            placeholder.Active = Text.Length + Unfinished.Length == 0;
    }

    /// <summary>The player sees what he writes, however long the text is.</summary>
    private static void ShowEnd(Label label)
    {
        if (label.Node.Parent?.Get<ScrollView>() is not { Content: not null } window)
            return;
        label.Area.Height = MathF.Max(window.Node.Area!.Height, label.TextHeight);
        window.Position = Vector2.Zero;
    }
}
