namespace Velbrand.Engine;

// Who gets the keyboard.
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

    /// <summary>Takes a letter from the keyboard; backspace and enter are letters too.</summary>
    public void Type(char letter)
    {
        if (Focus is { Gone: false } field)
            World.Guard(field, () => field.Type(letter));
    }
}
