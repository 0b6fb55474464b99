namespace Velbrand.Engine;

public enum TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
    /// <summary>The system took the finger away: whatever it was doing is off.</summary>
    Cancelled,
}

/// <summary>A finger on the screen as of this frame.</summary>
/// <param name="Id">Its number from the first touch to the last; lifted fingers leave theirs to others.</param>
/// <param name="Position">Pixels from the lower left corner.</param>
/// <param name="Movement">Since the last frame.</param>
/// <param name="IsKey">A key pressed a control of the interface: the touch is for that control only.</param>
public readonly record struct Finger(int Id, TouchPhase Phase, Vector2 Position, Vector2 Movement, bool IsKey = false);
