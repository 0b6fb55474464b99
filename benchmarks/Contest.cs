namespace Velbrand.Benchmarks;

/// <summary>One kind of work, and what it may cost.</summary>
/// <param name="Own">A frame of the work done by the engine.</param>
/// <param name="Floor">The same by hand-written loops over plain objects; null: the limit is a time.</param>
/// <param name="AtMost">The limit: a multiple of the plain loops' time, or milliseconds.</param>
/// <param name="Check">Throws when the work was not really done.</param>
internal sealed record Contest(string Work, Action Own, Action? Floor, double AtMost, Action Check)
{
    /// <summary>Guards against a figure for work that was not done.</summary>
    public static void Expect(string what, double actual, double expected, double tolerance = 0.01)
    {
        if (!(Math.Abs(actual - expected) <= tolerance * Math.Max(1, Math.Abs(expected))))
            throw new InvalidOperationException($"{what} is {actual}, expected {expected}");
    }
}
