namespace Velbrand;

/// <summary>What the finger on the world is doing.</summary>
public enum GestureState
{
    /// <summary>Undecided: it may become a tap.</summary>
    None = 0,
    /// <summary>Aims a jump or a dash.</summary>
    Dragging = 1,
    /// <summary>Moves the stick.</summary>
    Moving = 2,
    LongTapping = 3,
    /// <summary>Pressed an icon of the world.</summary>
    SpriteButton = 4,
}
