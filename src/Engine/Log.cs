namespace Velbrand.Engine;

/// <summary>Where the game says what went wrong. Tests and tools listen in.</summary>
public static class Log
{
    /// <summary>Told about every line; without listeners lines go to the standard error output.</summary>
    public static event Action<string>? Written;

    public static void Write(string line)
    {
        if (Written is { } listeners)
            listeners(line);
        else
            Console.Error.WriteLine(line);
    }
}
