namespace Velbrand;

/// <summary>
/// When the doors have opened, the menu is in full view for a second before it feels anything. What is tapped in that second is pressed
/// afterwards.
/// </summary>
internal sealed class EarlyTap(Canvas canvas)
{
    private const long Source = long.MinValue;
    private const float TapRoom = 24;

    private readonly World world = canvas.World;

    /// <summary>The finger that lies on something, and the last one that was lifted there.</summary>
    private (int Finger, Vector2 Place, IPressed Thing)? press, tap;

    /// <summary>A finger is still on something that did not feel it come.</summary>
    public bool IsPressing => press is not null;

    public void Watch()
    {
        foreach (Finger finger in world.Touches.All)
            if (finger.Phase == TouchPhase.Began)
                press = !world.Interface.Owns(finger.Id) && At(finger.Position) is { } thing ? (finger.Id, finger.Position, thing) : null;
            else if (finger.Phase is TouchPhase.Ended or TouchPhase.Cancelled && finger.Id == press?.Finger)
            {
                if (finger.Phase == TouchPhase.Ended && Vector2.Distance(finger.Position, press.Value.Place) <= TapRoom * world.Screen.Scale)
                    tap = press;
                press = null;
            }
    }

    /// <summary>Presses what was tapped, unless something else has come to its place.</summary>
    public void CarryOut()
    {
        if (tap is not { } early || At(early.Place) != early.Thing)
            return;
        world.Touches.Down(Source, early.Place);
        world.Touches.Up(Source, early.Place);
    }

    /// <summary>As if the canvas felt fingers already.</summary>
    private IPressed? At(Vector2 place)
    {
        bool feels = canvas.Touchable;
        canvas.Touchable = true;
        IPressed? thing = world.Interface.At(place)?.GetAbove<IPressed>();
        canvas.Touchable = feels;
        return thing;
    }
}
