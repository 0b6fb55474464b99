namespace Velbrand.Engine;

// Whoever double-clicks everything means the button of the first click, not what that click has brought there: the second one presses nothing
// else, and does not turn a switch back. Two quick taps on the arrow back still go back two screens.
public sealed partial class Interface
{
    /// <summary>Seconds between the two halves of a slow double click.</summary>
    public const float DoubleClick = 0.5f;

    /// <summary>Seconds within which somebody taps again who waits for something to happen.</summary>
    public const float Impatience = 1.5f;

    /// <summary>Units by which his finger misses the place of the first tap.</summary>
    private const float Fingertip = 40;

    private (double Time, Vector2 Place, string Name) tap;

    /// <summary>When that button was last tapped, even if that did not count.</summary>
    private double lastClick;

    /// <summary>Whether something of the interface was tapped here a moment ago; it may have gone since.</summary>
    public bool WasTapped(Vector2 screenPoint) => World.Time.SeenNow - tap.Time < Impatience
        && Vector2.Distance(screenPoint, tap.Place) <= Fingertip * World.Screen.Scale;

    private void NoteTap(IPressed? pressed, Vector2 place)
    {
        lastClick = World.Time.SeenNow;
        tap = (lastClick, place, NameOf(pressed));
    }

    private bool IsSecondClick(Hold hold, IPressed? pressed)
    {
        double now = World.Time.SeenNow;
        if (now - lastClick >= DoubleClick || now - tap.Time >= Impatience || Vector2.Distance(hold.Start, tap.Place) > TapRoom * World.Screen.Scale)
            return false;
        // Only a neighbour of what still lies there was meant itself.
        if (NameOf(pressed) != tap.Name)
            return NameOf(At(tap.Place)?.GetAbove<IPressed>()) != tap.Name;
        if (hold.IsKey || pressed is not { IsSwitch: true })
            return false;
        // Whoever taps on until he sees the change means one change, too. Taps that go on for longer count again: the first one may have found the
        // button dimmed. In a row he leafs on.
        if (pressed is Button)
            lastClick = now;
        return true;
    }

    private static string NameOf(IPressed? pressed) => (pressed as Component)?.Node.Name ?? "";
}
