using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;

namespace Velbrand.Desktop;

/// <summary>A message box that says why the game cannot start. It closes with its button, or when the system ends the program.</summary>
internal static class LastWord
{
    public static void Say(string message)
    {
        using var end = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
        using var interruption = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
        Display.Tell("Velbrand", message);
    }

    /// <summary>On Linux the box is a separate process, which would outlive this one.</summary>
    private static void Close(PosixSignalContext signal)
    {
        string children = $"/proc/self/task/{Environment.ProcessId}/children";
        if (!File.Exists(children))
            return;
        signal.Cancel = true;
        foreach (string box in File.ReadAllText(children).Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Process.GetProcessById(int.Parse(box, CultureInfo.InvariantCulture)).Kill();
    }
}
