namespace Velbrand;

/// <summary>When the doors have opened, the buttons are in full view for a second before they feel anything. A tap in that second counts afterwards.</summary>
internal sealed class EarlyTap(World world)
{
    private const long Source = long.MinValue;
    private const float TapRoom = 24;

    private (int Finger, Vector2 Place) press;
    private Vector2? tap;

    public void Watch()
    {
        foreach (Finger finger in world.Touches.All)
            if (finger.Phase == TouchPhase.Began)
                press = (finger.Id, finger.Position);
            else if (finger.Phase == TouchPhase.Ended && finger.Id == press.Finger && Vector2.Distance(finger.Position, press.Place) <= TapRoom * world.Screen.Scale)
                tap = press.Place;
    }

    public void CarryOut()
    {
        if (tap is { } place && world.Interface.At(place)?.GetAbove<Button>() is not null)
        {
            world.Touches.Down(Source, place);
            world.Touches.Up(Source, place);
        }
        (press, tap) = ((-1, default), null);
    }
}
