namespace Velbrand;

/// <summary>
/// When the doors have opened, the buttons are in full view for a second before they feel anything. What is tapped in that second is pressed
/// afterwards.
/// </summary>
internal sealed class EarlyTap(Canvas canvas)
{
    private const long Source = long.MinValue;
    private const float TapRoom = 24;

    private readonly World world = canvas.World;
    private (int Finger, Vector2 Place, Button? Button) press, tap;

    public void Watch()
    {
        foreach (Finger finger in world.Touches.All)
            if (finger.Phase == TouchPhase.Began)
                press = (finger.Id, finger.Position, world.Interface.Owns(finger.Id) ? null : ButtonAt(finger.Position));
            else if (finger.Phase == TouchPhase.Ended && finger.Id == press.Finger && Vector2.Distance(finger.Position, press.Place) <= TapRoom * world.Screen.Scale)
                tap = press;
    }

    /// <summary>Presses the button, unless something else has come to its place.</summary>
    public void CarryOut()
    {
        if (tap.Button is not { } button || ButtonAt(tap.Place) != button)
            return;
        world.Touches.Down(Source, tap.Place);
        world.Touches.Up(Source, tap.Place);
    }

    /// <summary>As if the canvas felt fingers already.</summary>
    private Button? ButtonAt(Vector2 place)
    {
        bool feels = canvas.Touchable;
        canvas.Touchable = true;
        Button? button = world.Interface.At(place)?.GetAbove<Button>();
        canvas.Touchable = feels;
        return button;
    }
}
