namespace Velbrand;

// Single, double and multiple taps.
public sealed partial class InputController
{
    private const int Many = 3;

    private double lastTapTime = double.NegativeInfinity;
    private int tapCount;
    /// <summary>A tap that waits to become a double tap. In the world: the picture may move until the tap is reported.</summary>
    private Vector2? pendingTap;

    private static Vector2 OnScreen(Vector2 place) => Clickable.View?.ToScreen(place) ?? place;

    private bool DropPendingTap()
    {
        bool wasPending = pendingTap is not null;
        pendingTap = null;
        CancelLater(CheckForSingleTap);
        return wasPending;
    }

    private void Tap(Gesture finger, Vector2 position)
    {
        bool isSoon = Now - lastTapTime < TapTime;
        lastTapTime = Now;
        tapCount++;
        if (finger.IsOnGuard)
        {
            // The player has no time for a second tap.
            if (tapCount >= Many && isSoon)
                TellManyTaps();
            OnSingleTap?.Invoke(position);
            return;
        }
        if (!isSoon && !finger.ReplacesTap)
        {
            TapLater(finger, TapTime);
            return;
        }
        // Whoever taps on four times a second would drop each tap by the next one.
        OnNextTap?.Invoke(position);
        if (!isSoon)
            return;
        if (tapCount >= Many)
            TellManyTaps();
        else
            OnDoubleTap?.Invoke(position);
    }

    private void TapLater(Gesture finger, float seconds)
    {
        pendingTap = finger.Place;
        Later(seconds, CheckForSingleTap);
    }

    private void TellManyTaps()
    {
        pendingTap = null;
        tapCount = 0;
        OnMultiTap?.Invoke();
    }

    private void CheckForSingleTap()
    {
        if (pendingTap is not { } place)
            return;
        pendingTap = null;
        // A film may have begun meanwhile.
        if (IsEnabled)
            OnSingleTap?.Invoke(OnScreen(place));
    }
}
