namespace Velbrand;

/// <summary>How far a finger's gesture is.</summary>
public enum TouchState
{
    None,
    Began,
    Touching,
    Ended,
    Cancelled,
}
