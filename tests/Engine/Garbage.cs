namespace Velbrand.Engine.Tests;

internal static class Garbage
{
    /// <summary>The memory that something costs each time. Compiling it may cost some too, at any moment.</summary>
    public static long Of(Action act)
    {
        long least = long.MaxValue;
        for (int tries = 10; tries > 0 && least > 0; tries--)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            act();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
