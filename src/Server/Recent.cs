using System.Diagnostics;

namespace Velbrand.Server;

/// <summary>
/// Caches a result that many ask for and that takes long to compute. It is kept for some time: the longer it took, the
/// longer. With few players it is computed nearly every time.
/// </summary>
internal sealed class Recent<T>(Func<T> work) where T : class
{
    /// <summary>Computing takes at most 1/50 of the time.</summary>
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
            // Only the first requests wait for the result.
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
