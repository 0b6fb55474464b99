namespace Velbrand.Engine;

/// <summary>
/// A value that jumps from step to step and is seen on its way between the last two. What code writes holds at once, and what is only
/// seen never becomes the real value.
/// </summary>
internal struct Smooth
{
    private Vector2 before, exact, shown;

    /// <summary>A new step begins, or code has written another value.</summary>
    public void Start(Vector2 now) => before = exact = shown = now;

    public void MoveOn(Vector2 to) => exact = shown = to;

    /// <param name="part">Of the way from the last value but one to the last.</param>
    public Vector2 Show(Vector2 now, float part)
    {
        if (now != shown)
            Start(now);
        return shown = part >= 1 || before == exact ? exact : Vector2.Lerp(before, exact, part);
    }
}
