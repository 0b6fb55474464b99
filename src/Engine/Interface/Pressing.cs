namespace Velbrand.Engine;

/// <summary>A finger on the interface. Points are pixels from the lower left corner of the screen.</summary>
/// <param name="Finger">Which finger.</param>
/// <param name="Point">Where it is.</param>
/// <param name="Moved">How far it went since the last notice.</param>
/// <param name="Start">Where it went down.</param>
public readonly record struct Press(int Finger, Vector2 Point, Vector2 Moved, Vector2 Start);

/// <summary>A component that wants to know when a finger goes down on it or on what lies below it.</summary>
public interface IPressed
{
    void PressBegan(in Press press);

    /// <param name="press">The finger.</param>
    /// <param name="isTap">It was lifted on the same thing and did not drag anything meanwhile.</param>
    void PressEnded(in Press press, bool isTap);

    /// <summary>A double click counts once: the second half would undo the first, or go further than it.</summary>
    bool IsSwitch => false;
}

/// <summary>
/// A component that is dragged, or whose children are. It may hand the notices on to a <see cref="ScrollView"/>, which then moves
/// as if the finger were on itself.
/// </summary>
public interface IDragged
{
    void DragBegan(in Press press);

    void Dragged(in Press press);

    void DragEnded(in Press press);
}

/// <summary>A component that the wheel of the mouse turns while the pointer is on it or on what lies below it.</summary>
public interface IWheeled
{
    /// <param name="notches">Above 0 away from the player: back to the beginning.</param>
    void Wheeled(float notches);
}
