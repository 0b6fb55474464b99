namespace Velbrand.Content;

/// <summary>
/// Shows the progress of a slow step. In a terminal, a build hides the output of its commands, so this writes there itself; on Windows
/// that is not possible. Where the build's output goes to a file, one line names the step.
/// </summary>
internal sealed class Progress(string what)
{
    private const string EraseLine = "\e[K";
    /// <summary>Pictures, or seconds of sound, that are soon done.</summary>
    private const int Few = 100;
    private static readonly TextWriter terminal = OpenTerminal();

    private readonly Lock turn = new();
    private int shown = -1;

    /// <summary>May be called on any thread.</summary>
    public void Show(int done, int all)
    {
        int percent = done * 100 / all;
        lock (turn)
        {
            if (percent <= shown)
                return;
            if (shown < 0 && all > Few)
                Console.Error.WriteLine($"{what}, once: it may take a minute");
            shown = percent;
            // Whatever else is written next covers it.
            terminal.Write(done < all ? $"\r{what}, once: {percent} %\r" : EraseLine);
        }
    }

    private static TextWriter OpenTerminal()
    {
        try
        {
            return new StreamWriter(new FileStream("/dev/tty", FileMode.Open, FileAccess.Write)) { AutoFlush = true };
        }
        catch (Exception nobodyWaits) when (nobodyWaits is IOException or UnauthorizedAccessException or NotSupportedException)
        {
            return TextWriter.Null;
        }
    }
}
