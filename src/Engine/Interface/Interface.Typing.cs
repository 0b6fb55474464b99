namespace Velbrand.Engine;

// Keyboard focus and typing.
public sealed partial class Interface
{
    /// <summary>The field that the player writes in. The platform shows its keyboard while there is one.</summary>
    public InputField? Focus
    {
        get;
        set
        {
            if (ReferenceEquals(field, value))
                return;
            InputField? before = field;
            field = value;
            if (before is { Gone: false })
                World.Guard(before, before.Leave);
        }
    }

    /// <summary>Handles a character from the keyboard, including backspace, enter, and tab, which goes to the next field.</summary>
    public void Type(char letter)
    {
        if (letter == '\t')
            FocusNext();
        else if (Focus is { Gone: false } field)
            World.Guard(field, () => field.Type(letter));
    }

    /// <summary>Adds a text from elsewhere to what the player writes.</summary>
    public void Paste(string text)
    {
        if (Focus is { Gone: false } field)
            World.Guard(field, () => field.Paste(text));
    }

    /// <summary>An input method has changed what it is still putting together.</summary>
    internal void PutTogether(string text)
    {
        if (Focus is { Gone: false } field)
            World.Guard(field, () => field.Unfinished = text);
    }

    /// <summary>From the last field on the screen to the first, but to none that a finger could not reach.</summary>
    private void FocusNext()
    {
        List<InputField> fields = World.FindAll<InputField>();
        if (fields.Count == 0)
            return;
        InputField next = fields[(Focus is { } field ? fields.IndexOf(field) + 1 : 0) % fields.Count];
        if (next.IsFocused)
            return;
        // Leaving a field may open an alert about its text, which covers the next field.
        Focus = null;
        if (next.Node.Area is { } area && ReferenceEquals(At(area.ScreenMiddle)?.GetAbove<InputField>(), next))
            next.Focus();
    }
}
