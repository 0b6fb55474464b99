namespace Velbrand.Engine;

/// <summary>Where the game says what went wrong. Tests and tools listen in.</summary>
public static class Log
{
    /// <summary>Told about every line; without listeners lines go to the standard error output.</summary>
    public static event Action<string>? Written;

    public static void Write(string line)
    {
        if (Written is { } listeners)
        {
            listeners(line);
            return;
        }
        try
        {
            Console.Error.WriteLine(line);
        }
        catch (IOException)
        {
            // The terminal is closed, or the disk with the system's log is full. The game goes on without a log.
        }
    }
}
