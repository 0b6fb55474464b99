using System.Runtime.InteropServices;

namespace Velbrand.Engine;

/// <summary>
/// The fingers on the screen and the back key, as of this frame. A mouse is one finger. Their source, a window, a script or a
/// test, may do so at any time: every touch shows as begun in one frame and as ended in a later one, however quick it was.
/// </summary>
public sealed class Touches
{
    private enum Kind
    {
        Down,
        Move,
        Up,
        CancelAll,
    }

    private readonly record struct Event(Kind Kind, long Source, Vector2 Position, bool IsKey = false);

    private readonly List<Event> pending = [];
    private readonly List<Finger> fingers = [];
    /// <summary>The source of each finger.</summary>
    private readonly List<long> sources = [];
    private int backPresses;

    /// <summary>In the order in which they began.</summary>
    public ReadOnlySpan<Finger> All => CollectionsMarshal.AsSpan(fingers);

    public int Count => fingers.Count;

    public Finger this[int index] => fingers[index];

    /// <summary>Where the latest touch is or was.</summary>
    public Vector2 Pointer { get; private set; }

    /// <summary>Whether a finger went down in this frame.</summary>
    public bool WentDown { get; private set; }

    /// <summary>Whether the back key went down in this frame.</summary>
    public bool BackWentDown { get; private set; }

    /// <param name="source">Any number that is the feeder's own, the same until the finger is lifted.</param>
    /// <param name="position">Pixels from the lower left corner.</param>
    /// <param name="isKey">It belongs to a key that stands for a control.</param>
    public void Down(long source, Vector2 position, bool isKey = false) => pending.Add(new(Kind.Down, source, position, isKey));

    public void Move(long source, Vector2 position) => pending.Add(new(Kind.Move, source, position));

    public void Up(long source, Vector2 position) => pending.Add(new(Kind.Up, source, position));

    /// <summary>The window lost the focus: all fingers are off the screen without having meant anything by it.</summary>
    public void CancelAll() => pending.Add(new(Kind.CancelAll, 0, default));

    public void PressBack() => backPresses++;

    /// <summary>Takes over what has happened since the last frame.</summary>
    internal void Update()
    {
        BackWentDown = backPresses > 0;
        backPresses = Math.Max(0, backPresses - 1);
        WentDown = false;
        for (int i = fingers.Count - 1; i >= 0; i--)
        {
            if (fingers[i].Phase is TouchPhase.Ended or TouchPhase.Cancelled)
            {
                fingers.RemoveAt(i);
                sources.RemoveAt(i);
            }
            else
                fingers[i] = fingers[i] with { Phase = TouchPhase.Stationary, Movement = default };
        }

        int taken = 0;
        while (taken < pending.Count && Take(pending[taken]))
            taken++;
        pending.RemoveRange(0, taken);
    }

    /// <summary>Answers false when this and all that follows has to wait for the next frame.</summary>
    private bool Take(in Event what)
    {
        if (what.Kind == Kind.CancelAll)
            return CancelRunning();
        int at = sources.IndexOf(what.Source);
        if (at < 0)
        {
            if (what.Kind == Kind.Down)
                Begin(what);
            return true;
        }
        Finger finger = fingers[at];
        // The frame in which a finger came down or went up belongs to that alone.
        if (finger.Phase is TouchPhase.Began or TouchPhase.Ended or TouchPhase.Cancelled)
            return false;
        Pointer = what.Position;
        Vector2 movement = finger.Movement + what.Position - finger.Position;
        TouchPhase phase = what.Kind == Kind.Up ? TouchPhase.Ended : movement == default ? finger.Phase : TouchPhase.Moved;
        fingers[at] = finger with { Phase = phase, Position = what.Position, Movement = movement };
        return true;
    }

    private void Begin(in Event what)
    {
        int id = 0;
        for (int i = 0; i < fingers.Count; i++)
            if (fingers[i].Id == id)
                (id, i) = (id + 1, -1);
        sources.Add(what.Source);
        fingers.Add(new(id, TouchPhase.Began, what.Position, default, what.IsKey));
        (Pointer, WentDown) = (what.Position, true);
    }

    private bool CancelRunning()
    {
        foreach (Finger finger in fingers)
            if (finger.Phase == TouchPhase.Began)
                return false;
        for (int i = 0; i < fingers.Count; i++)
            if (fingers[i].Phase != TouchPhase.Ended)
                fingers[i] = fingers[i] with { Phase = TouchPhase.Cancelled };
        return true;
    }
}
