namespace Velbrand.Engine;

// Whoever double-clicks everything means the button of the first click, not what that click has brought there: the second one presses nothing
// else. Two quick taps on the arrow back still go back two screens.
public sealed partial class Interface
{
    /// <summary>Seconds between the two halves of a double click.</summary>
    private const float DoubleClick = 0.3f;

    private (double Time, Vector2 Place, string Name) tap;

    /// <summary>What was tapped may have gone or lie below something else.</summary>
    private bool isTapOver;

    /// <summary>Another screen, page, question or button has come or gone.</summary>
    public void ScreenChanged() => isTapOver = true;

    private void NoteTap(IPressed? pressed, Vector2 place) => (tap, isTapOver) = ((World.Time.RealNow, place, NameOf(pressed)), false);

    private bool IsSecondClick(Hold hold, IPressed? pressed) => isTapOver && World.Time.RealNow - tap.Time < DoubleClick
        && Vector2.Distance(hold.Start, tap.Place) <= TapRoom * World.Screen.Scale && NameOf(pressed) != tap.Name;

    private static string NameOf(IPressed? pressed) => (pressed as Component)?.Node.Name ?? "";
}
