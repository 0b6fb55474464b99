using System.Runtime.InteropServices;
using Microsoft.Win32;

namespace Velbrand.Desktop;

/// <summary>A log-off, a shutdown or Ctrl+C ends the game as a closed window does: it saves first.</summary>
internal sealed class EndSignals : IDisposable
{
    /// <summary>Systems end a program that answers; this is how long it may take.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    private readonly List<PosixSignalRegistration> registrations;
    private readonly ManualResetEventSlim hasEnded = new();

    public EndSignals()
    {
        registrations = [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP }.Select(signal => PosixSignalRegistration.Create(signal, End))];
        // Windows sends no signal to a program with a window: it asks whether it may log off.
        if (OperatingSystem.IsWindows())
            SystemEvents.SessionEnding += End;
    }

    /// <summary>The system wants the program to end.</summary>
    public static bool Raised { get; private set; }

    public void Dispose()
    {
        hasEnded.Set();
        if (OperatingSystem.IsWindows())
            SystemEvents.SessionEnding -= End;
        registrations.ForEach(static registration => registration.Dispose());
    }

    private void End(PosixSignalContext context)
    {
        // Whoever asks a second time does not want to wait.
        context.Cancel = !Raised;
        Raised = true;
        hasEnded.Wait(patience);
    }

    private void End(object sender, SessionEndingEventArgs question)
    {
        Raised = true;
        hasEnded.Wait(patience);
    }
}
