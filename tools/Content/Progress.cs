namespace Velbrand.Content;

/// <summary>
/// Says what takes so long, and how far it is. "dotnet run" shows nothing of what a build prints, so it goes straight to the terminal
/// of whoever waits there.
/// </summary>
internal sealed class Progress(string what)
{
    private static readonly TextWriter terminal = OpenTerminal();

    private readonly Lock turn = new();
    private int shown = -1;

    /// <summary>Any thread may tell.</summary>
    public void Show(int done, int all)
    {
        int percent = done * 100 / all;
        lock (turn)
        {
            if (percent <= shown)
                return;
            shown = percent;
            terminal.Write($"\r{what}, once: {percent} %{(done == all ? "\n" : "")}");
        }
    }

    private static TextWriter OpenTerminal()
    {
        try
        {
            string device = OperatingSystem.IsWindows() ? @"\\.\CONOUT$" : "/dev/tty";
            return new StreamWriter(new FileStream(device, FileMode.Open, FileAccess.Write)) { AutoFlush = true };
        }
        catch (Exception nobodyWaits) when (nobodyWaits is IOException or UnauthorizedAccessException or NotSupportedException)
        {
            return TextWriter.Null;
        }
    }
}
