namespace Velbrand.Engine;

/// <summary>Something that is due at a moment of game time.</summary>
internal interface ISleeper
{
    void Wake();
}

/// <summary>
/// Wakes what is due: by due time, and in the order of booking where that is the same. A frame looks at plain numbers only;
/// who sleeps on is not touched.
/// </summary>
internal sealed class Sleepers(Clock clock)
{
    /// <summary>Frames add up to a little less than their sum.</summary>
    private const double Nearly = 1e-5;

    private double[] dues = [];
    private Booking[] bookings = [];
    private int[] free = [], ready = [];
    private int freeCount, used;
    private long booked;

    /// <summary>The place of the one that was just woken, -1 when it sleeps again.</summary>
    private int waking = -1;

    private struct Booking
    {
        public ISleeper? Sleeper;
        public long Number;
    }

    public void Add(ISleeper sleeper, float seconds)
    {
        int slot = waking;
        if (slot >= 0 && ReferenceEquals(bookings[slot].Sleeper, sleeper))
            waking = -1; // goes on sleeping in its old place
        else
        {
            slot = TakeFree();
            bookings[slot].Sleeper = sleeper;
        }
        bookings[slot].Number = ++booked;
        dues[slot] = clock.Now + MathF.Max(0, seconds);
    }

    public void Remove(Predicate<ISleeper> which)
    {
        for (int i = 0; i < used; i++)
            if (i != waking && bookings[i].Sleeper is { } sleeper && which(sleeper))
                Free(i);
    }

    public bool Any(Predicate<ISleeper> which)
    {
        for (int i = 0; i < used; i++)
            if (i != waking && bookings[i].Sleeper is { } sleeper && which(sleeper))
                return true;
        return false;
    }

    public void WakeDue()
    {
        int count = FindReady(clock.Now + Nearly);
        Sort(ready.AsSpan(0, count));
        long last = booked;
        for (int i = 0; i < count; i++)
        {
            int slot = ready[i];
            // A routine woken earlier may have cancelled this one and reused the slot.
            if (bookings[slot].Sleeper is not { } sleeper || bookings[slot].Number > last)
                continue;
            dues[slot] = double.PositiveInfinity;
            waking = slot;
            sleeper.Wake();
            if (waking == slot)
                Free(slot);
            waking = -1;
        }
    }

    private int FindReady(double now)
    {
        int count = 0, i = 0, width = Vector<double>.Count;
        var limit = new Vector<double>(now);
        for (; i + width <= used; i += width)
        {
            if (!Vector.LessThanOrEqualAny(new Vector<double>(dues, i), limit))
                continue;
            for (int j = i; j < i + width; j++)
                if (dues[j] <= now)
                    ready[count++] = j;
        }
        for (; i < used; i++)
            if (dues[i] <= now)
                ready[count++] = i;
        return count;
    }

    /// <summary>Nearly always in order already: a routine that sleeps again gets its old place.</summary>
    private void Sort(Span<int> slots)
    {
        (double Due, long Number) last = (double.NegativeInfinity, 0);
        for (int i = 0; i < slots.Length; i++)
        {
            int slot = slots[i], at = i;
            (double Due, long Number) turn = Turn(slot);
            if (!IsBefore(turn, last))
            {
                last = turn;
                continue;
            }
            for (; at > 0 && IsBefore(turn, Turn(slots[at - 1])); at--)
                slots[at] = slots[at - 1];
            slots[at] = slot;
        }
    }

    private (double Due, long Number) Turn(int slot) => (dues[slot], bookings[slot].Number);

    private static bool IsBefore((double Due, long Number) one, (double Due, long Number) other) =>
        one.Due < other.Due || (one.Due == other.Due && one.Number < other.Number);

    private int TakeFree()
    {
        if (freeCount == 0)
            Grow();
        int slot = free[--freeCount];
        used = Math.Max(used, slot + 1);
        return slot;
    }

    private void Free(int slot)
    {
        bookings[slot] = default;
        dues[slot] = double.PositiveInfinity;
        free[freeCount++] = slot;
    }

    private void Grow()
    {
        int old = dues.Length, size = Math.Max(64, old * 2);
        Array.Resize(ref dues, size);
        Array.Resize(ref bookings, size);
        Array.Resize(ref free, size);
        Array.Resize(ref ready, size);
        for (int slot = size - 1; slot >= old; slot--)
        {
            dues[slot] = double.PositiveInfinity;
            free[freeCount++] = slot;
        }
    }
}
