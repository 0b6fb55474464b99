using System.Diagnostics;

namespace Velbrand;

/// <summary>The player waits for the server, since the launch began or since he chose to wait on.</summary>
internal sealed class LaunchWait
{
    private const int FewFailures = 3;

    private readonly Stopwatch watch = Stopwatch.StartNew();

    /// <summary>How often a step of the launch has failed meanwhile.</summary>
    public int Failures { get; set; }

    public double Seconds => watch.Elapsed.TotalSeconds;

    /// <summary>A whole launch may take as long as a single request.</summary>
    public bool IsTooLong => Failures >= FewFailures || Seconds >= GameConstants.REQUEST_TIMEOUT;
}
