using System.Collections.Concurrent;
using System.Diagnostics;

namespace Velbrand.FaultTests;

/// <summary>Something was lost, or the player did not get on.</summary>
internal sealed class TrialException(string message) : Exception(message);

/// <summary>A running program whose lines are read and which is ended in the end, gently or not.</summary>
internal sealed class GameProcess : IDisposable
{
    private readonly Process process;
    private readonly BlockingCollection<string> lines = [];
    private readonly Stopwatch watch = Stopwatch.StartNew();

    private GameProcess(string program, string[] arguments, string? server)
    {
        var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, program), .. arguments])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        start.Environment["VELBRAND_SERVER"] = server;
        process = Process.Start(start)!;
        process.OutputDataReceived += (_, line) => Read(line.Data);
        process.ErrorDataReceived += (_, line) => Read(line.Data);
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
    }

    /// <summary>What it has written, to explain a failure.</summary>
    public ConcurrentQueue<string> All { get; } = [];

    public double Seconds => watch.Elapsed.TotalSeconds;

    /// <summary>The game, played by code.</summary>
    public static GameProcess Play(string folder, string? server = null) => new("Velbrand.FaultTests.dll", ["game", folder], server);

    /// <summary>The program as players start it.</summary>
    public static GameProcess Start(string folder) => new("Velbrand.dll", ["--data", folder, "--frames", "100000000"], server: null);

    /// <summary>All trials come from one address, so it may do what a whole town does.</summary>
    /// <param name="database">None = in the folder.</param>
    public static GameProcess Serve(string folder, string address, string? database = null) =>
        new("Velbrand.FaultTests.dll", ["server", "--data", folder, "--urls", address, "--gameinfo", Path.Combine(AppContext.BaseDirectory, "GameInfo.json"),
            "--requests", "100000000", "--accounts", "1000000", "--raid", "0", .. database is null ? Array.Empty<string>() : ["--database", database]], null);

    public long Megabytes
    {
        get
        {
            process.Refresh();
            return process.WorkingSet64 >> 20;
        }
    }

    /// <summary>What it has taken of the processor. It says more than a clock does where others work too.</summary>
    public TimeSpan Work => process.TotalProcessorTime;

    public void Say(string order) => process.StandardInput.WriteLine(order);

    /// <summary>Waits for a line that begins so; answers what follows.</summary>
    public string Expect(string beginning, int seconds = 120)
    {
        for (double end = Seconds + seconds; Seconds < end;)
        {
            if (lines.TryTake(out string? line, TimeSpan.FromSeconds(0.1)) && line.StartsWith(beginning, StringComparison.Ordinal))
                return line[beginning.Length..].Trim();
        }
        throw new TrialException($"no \"{beginning}\" within {seconds} s; last: {string.Join(" | ", All.TakeLast(5))}");
    }

    /// <summary>Waits until the game stands in its menu; answers the player's intel there.</summary>
    public long ExpectMenu(string mode = "online") => long.Parse(Expect($"in MainMenu {mode}"));

    /// <summary>The last amount that was told to be saved.</summary>
    public long Saved() => All.Where(static line => line.StartsWith("saved ", StringComparison.Ordinal)).Select(static line => long.Parse(line[6..])).LastOrDefault();

    /// <summary>As the system does when the machine goes down.</summary>
    public int Terminate()
    {
        using (Process signal = Process.Start("kill", ["-TERM", $"{process.Id}"]))
            signal.WaitForExit();
        return WaitForEnd();
    }

    public int Quit()
    {
        Say("quit");
        return WaitForEnd();
    }

    public int WaitForEnd()
    {
        if (!process.WaitForExit(TimeSpan.FromSeconds(60)))
            throw new TrialException("does not end");
        process.WaitForExit();
        return process.ExitCode;
    }

    /// <summary>Without a word.</summary>
    public void Kill()
    {
        process.Kill();
        process.WaitForExit();
    }

    public void Dispose()
    {
        if (!process.HasExited)
            Kill();
        process.Dispose();
        lines.Dispose();
    }

    private void Read(string? line)
    {
        if (line is null)
            return;
        All.Enqueue(line);
        lines.Add(line);
    }
}
