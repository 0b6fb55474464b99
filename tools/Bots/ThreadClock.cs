using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Velbrand.Bots;

/// <summary>The processor time of this thread. On Linux that excludes the work of other programs.</summary>
internal static partial class ThreadClock
{
    private const int OfThisThread = 3;

    public static double Milliseconds => OperatingSystem.IsLinux() && Read(OfThisThread, out Moment now) == 0
        ? now.Seconds * 1e3 + now.Nanoseconds / 1e6
        : Stopwatch.GetTimestamp() * 1e3 / Stopwatch.Frequency;

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int Read(int clock, out Moment now);

    private struct Moment
    {
        public nint Seconds, Nanoseconds;
    }
}
