using System.Diagnostics;

namespace Velbrand.Bots;

/// <summary>A game that this program plays beside others, in a process of its own.</summary>
internal static class OtherProcess
{
    public static Process Start(IEnumerable<string> arguments)
    {
        string program = Environment.ProcessPath!;
        // Started as "dotnet Velbrand.Bots.dll", this program is dotnet.
        string[] library = Path.GetFileNameWithoutExtension(program) == "dotnet" ? [typeof(OtherProcess).Assembly.Location] : [];
        return Process.Start(new ProcessStartInfo(program, [.. library, .. arguments]) { RedirectStandardOutput = true })!;
    }
}
