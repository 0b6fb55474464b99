using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;

namespace Velbrand.Desktop;

/// <summary>A box that says why the game does not begin. It closes with its button, or when the system ends the program.</summary>
internal static class LastWord
{
    public static void Say(string message)
    {
        using var end = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
        using var interruption = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
        Display.Tell("Velbrand", message);
    }

    /// <summary>On Linux the box is a process of its own: it would stay, and this one waits for it.</summary>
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
