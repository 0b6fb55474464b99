namespace Velbrand;

// Single, double and multiple taps.
public sealed partial class InputController
{
    private const int Many = 3;

    private double lastTapTime = double.NegativeInfinity;
    private int tapCount;
    /// <summary>A tap waits to become a double tap.</summary>
    private bool tapping;
    /// <summary>The finger came down while an earlier tap still waited, which is dropped for it.</summary>
    private bool replacesTap;
    /// <summary>In the world: the picture may move until the tap is reported.</summary>
    private Vector2 tappedPlace;

    private void DropPendingTap()
    {
        CancelLater(CheckForSingleTap);
        (replacesTap, tapping) = (tapping, false);
    }

    private void Tap(Vector2 position)
    {
        bool isSoon = Now - lastTapTime < TapTime;
        lastTapTime = Now;
        tapCount++;
        if (isTouchedOnEnemy)
        {
            // The player has no time for a second tap.
            if (tapCount >= Many && isSoon)
                TellManyTaps();
            OnSingleTap?.Invoke(position);
            return;
        }
        if (!isSoon && !replacesTap)
        {
            tapping = true;
            tappedPlace = touchedPlace;
            Later(TapTime, CheckForSingleTap);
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

    private void TellManyTaps()
    {
        tapping = false;
        tapCount = 0;
        OnMultiTap?.Invoke();
    }

    private void CheckForSingleTap()
    {
        if (!tapping)
            return;
        tapping = false;
        OnSingleTap?.Invoke(OnScreen(tappedPlace));
    }
}
