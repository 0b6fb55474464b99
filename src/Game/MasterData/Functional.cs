/*
 * Turns arrays into new arrays in input order; Select filters what Map returns, so its result can
 * be shorter.
 */
namespace Velbrand;

public static class Functional
{
    public static TResult[] Map<T, TResult>(T[] input, Func<T, TResult> function) => Array.ConvertAll(input, item => function(item));

    /// <summary>Like <see cref="Map"/>, without null results.</summary>
    public static TResult[] Select<T, TResult>(T[] input, Func<T, TResult?> function) where TResult : class =>
        [.. Map(input, function).OfType<TResult>()];
}
