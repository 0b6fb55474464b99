namespace Velbrand;

// In the endless mode every finger that goes down is a tap at once: it need not be lifted first. A fast one swipes as well.
public sealed partial class InputController
{
    private static bool IsEndless => Mission?.qvPlayerController is not null;

    /// <summary>Whether the finger has gone far enough.</summary>
    private static bool Swipe(Vector2 start, Vector2 end)
    {
        Vector2 way = end - start;
        if (MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y)) <= World.Current.Screen.Size.X * 0.025f)
            return false;
        if (MathF.Abs(way.X) < MathF.Abs(way.Y))
            (way.Y > 0 ? OnSwipeUp : OnSwipeDown)?.Invoke(start, end);
        else if (Mission?.qvPlayerController is not { Node.Scale.X: > 0 })
            OnSwipeLeft?.Invoke(start, end);
        else if (way.X > 0)
            OnSwipeRight?.Invoke(start, end);
        return true;
    }
}
