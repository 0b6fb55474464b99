namespace Velbrand.Engine;

/// <summary>
/// Something to tap. While a finger is on it, it lies lower and shows its pressed look. Not interactable it is still drawn and
/// still keeps taps from what lies behind it.
/// </summary>
public sealed class Button : Component, IPressed
{
    public Signal Clicked { get; } = new();

    /// <summary>The sound of this button. Null: the sound of all buttons; empty: none.</summary>
    public string? Sound { get; set; }

    public bool Interactable { get; set; } = true;

    /// <summary>Each click turns something on or off, so a double click counts once.</summary>
    public bool IsSwitch { get; set; }

    /// <summary>The picture while it is pressed; null: the same one.</summary>
    public Sprite? PressedLook { get; set; }

    /// <summary>The picture while it cannot be used; null: the same one.</summary>
    public Sprite? DisabledLook { get; set; }

    /// <summary>Colour of texts on it while it cannot be used; null: their own.</summary>
    public Colour? DisabledText { get; set; }

    /// <summary>How far what lies on it goes down with it.</summary>
    public float Travel { get; set; } = 4;

    public bool IsPressed { get; private set; }

    internal override void Joined() => Node.Button = this;

    public void PressBegan(in Press press) => IsPressed = Interactable;

    public void PressEnded(in Press press, bool isTap)
    {
        bool isClick = isTap && IsPressed && Interactable && IsRunning;
        IsPressed = false;
        if (!isClick)
            return;
        World.Interface.Tell(this);
        Clicked.Raise();
    }

    public override void Disabled() => IsPressed = false;

    /// <summary>The picture that it has at the moment instead of its own.</summary>
    internal Sprite? Face => !Interactable ? DisabledLook : IsPressed ? PressedLook : null;
}
