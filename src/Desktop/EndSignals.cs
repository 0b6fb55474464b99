using System.Runtime.InteropServices;
using Microsoft.Win32;

namespace Velbrand.Desktop;

/// <summary>A log-off, a shutdown or Ctrl+C ends the game as a closed window does: it saves first.</summary>
internal sealed class EndSignals : IDisposable
{
    /// <summary>The time to save after a signal. Longer, and the system kills the program.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    private readonly PosixSignalRegistration[] registrations;
    private readonly ManualResetEventSlim hasEnded = new();

    public EndSignals()
    {
        registrations =
        [
            PosixSignalRegistration.Create(PosixSignal.SIGTERM, End),
            PosixSignalRegistration.Create(PosixSignal.SIGINT, End),
            PosixSignalRegistration.Create(PosixSignal.SIGHUP, End),
        ];
        // A program with a window gets no signal from Windows, which asks it whether the session may end.
        if (OperatingSystem.IsWindows())
            SystemEvents.SessionEnding += EndWithSession;
    }

    /// <summary>The system wants the program to end.</summary>
    public static bool Raised { get; private set; }

    public void Dispose()
    {
        hasEnded.Set();
        if (OperatingSystem.IsWindows())
            SystemEvents.SessionEnding -= EndWithSession;
        foreach (PosixSignalRegistration registration in registrations)
            registration.Dispose();
    }

    private void End(PosixSignalContext context)
    {
        // A second signal ends the program at once.
        context.Cancel = !Raised;
        End();
    }

    private void EndWithSession(object sender, SessionEndingEventArgs question) => End();

    private void End()
    {
        Raised = true;
        hasEnded.Wait(patience);
    }
}
