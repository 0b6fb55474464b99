using System.Diagnostics;

namespace Velbrand.Server;

/// <summary>
/// Something that many ask for and that takes a while to work out, so what was worked out is good for some time: the longer it took, the
/// longer. With few players it is worked out nearly every time.
/// </summary>
internal sealed class Recent<T>(Func<T> work) where T : class
{
    /// <summary>It takes this part of the time at most.</summary>
    private const int Share = 50;

    private readonly Lock busy = new();
    private volatile Result? last;

    public T Value
    {
        get
        {
            Result? known = last;
            if (known is not null && (Stopwatch.GetTimestamp() < known.GoodUntil || !busy.TryEnter()))
                return known.Value;
            // Only the very first ones wait for it.
            if (known is null)
                busy.Enter();
            try
            {
                if (!ReferenceEquals(last, known))
                    return last!.Value;
                long begin = Stopwatch.GetTimestamp();
                T value = work();
                long end = Stopwatch.GetTimestamp();
                last = new(value, end + Share * (end - begin));
                return value;
            }
            finally
            {
                busy.Exit();
            }
        }
    }

    private sealed record Result(T Value, long GoodUntil);
}
