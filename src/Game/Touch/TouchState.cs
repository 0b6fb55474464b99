namespace Velbrand;

/// <summary>The phase of a finger's gesture.</summary>
public enum TouchState
{
    None,
    Began,
    Touching,
    Ended,
    Cancelled,
}
