using System.ComponentModel;
using System.Diagnostics;

namespace Velbrand.Desktop;

/// <summary>A notice at the edge of the player's screen, shown by the system in place of the game.</summary>
internal static class SystemNotice
{
    // The texts come as arguments or variables of the program that shows them, so that none of them is read as a command.
    private const string Mac = "on run argv\ndisplay notification (item 2 of argv) with title (item 1 of argv)\nend run";
    private const string Windows = """
        Add-Type -AssemblyName System.Windows.Forms, System.Drawing
        $notice = New-Object System.Windows.Forms.NotifyIcon -Property @{ Icon = [System.Drawing.SystemIcons]::Information; Visible = $true }
        $notice.ShowBalloonTip(10000, $env:NOTICE_TITLE, $env:NOTICE_TEXT, 'None')
        Start-Sleep 10
        $notice.Dispose()
        """;

    public static void Show(string title, string text)
    {
        ProcessStartInfo program = OperatingSystem.IsWindows() ? new("powershell", ["-NoProfile", "-WindowStyle", "Hidden", "-Command", Windows])
            : OperatingSystem.IsMacOS() ? new("osascript", ["-e", Mac, title, text])
            : new("notify-send", ["--app-name=Velbrand", "--", title, text]);
        (program.Environment["NOTICE_TITLE"], program.Environment["NOTICE_TEXT"], program.CreateNoWindow) = (title, text, true);
        try
        {
            Process.Start(program)?.Dispose();
        }
        catch (Win32Exception fault)
        {
            Log.Write($"The system shows no notices: {fault.Message}");
        }
    }
}
