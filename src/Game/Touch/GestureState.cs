namespace Velbrand;

/// <summary>What the finger on the world turned out to do.</summary>
public enum GestureState
{
    /// <summary>Nothing yet: it may become a tap.</summary>
    None = 0,
    /// <summary>Aims a jump or a dash.</summary>
    Dragging = 1,
    /// <summary>Moves the stick.</summary>
    Moving = 2,
    LongTapping = 3,
    /// <summary>Went down on an icon of the world.</summary>
    SpriteButton = 4,
}
