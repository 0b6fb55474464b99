using System.Collections.Concurrent;
using System.Diagnostics;

namespace Velbrand.FaultTests;

/// <summary>Progress was lost, or the game got stuck.</summary>
internal sealed class TrialException(string message) : Exception(message);

/// <summary>A running program whose output is read; disposing ends it.</summary>
internal sealed class GameProcess : IDisposable
{
    /// <summary>With this line a server says that it can be asked.</summary>
    public const string Listening = "      Now listening";

    private readonly Process process;
    private readonly BlockingCollection<string> lines = [];
    private readonly Stopwatch watch = Stopwatch.StartNew();

    private GameProcess(string program, string[] arguments, string? server, int? files = null)
    {
        string[] words = ["dotnet", Path.Combine(AppContext.BaseDirectory, program), .. arguments];
        if (files is not null)
            words = ["sh", "-c", $"ulimit -n {files}; exec \"$0\" \"$@\"", .. words];
        var start = new ProcessStartInfo(words[0], words[1..])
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

    /// <summary>All output, to explain a failure.</summary>
    public ConcurrentQueue<string> All { get; } = [];

    public double Seconds => watch.Elapsed.TotalSeconds;

    /// <summary>The game, played by code.</summary>
    public static GameProcess Play(string folder, string? server = null) => new("Velbrand.FaultTests.dll", ["game", folder], server);

    /// <summary>An evening that the player spends as the seed says.</summary>
    public static GameProcess Evening(string folder, string server, int seed) => new("Velbrand.FaultTests.dll", ["evening", folder, $"{seed}"], server);

    /// <summary>The program as players start it.</summary>
    public static GameProcess Start(string folder) => new("Velbrand.dll", ["--data", folder, "--frames", "100000000"], server: null);

    /// <summary>Starts a server with high limits, since all requests of a trial come from one address.</summary>
    /// <param name="database">Address of a PostgreSQL database; null: a file in the folder.</param>
    /// <param name="files">How many files and connections the system lets it open.</param>
    public static GameProcess Serve(string folder, string address, string? database = null, int? files = null) =>
        new("Velbrand.FaultTests.dll", ["server", "--data", folder, "--urls", address, "--gameinfo", Path.Combine(AppContext.BaseDirectory, "GameInfo.json"),
            "--requests", "100000000", "--accounts", "1000000", "--raid", "0", "--proxy", "127.0.0.1", .. database is null ? Array.Empty<string>() : ["--database", database]], null, files);

    public long Megabytes
    {
        get
        {
            process.Refresh();
            return process.WorkingSet64 >> 20;
        }
    }

    /// <summary>The processor time used, which is more exact than a clock on a busy machine.</summary>
    public TimeSpan Work => process.TotalProcessorTime;

    public void Say(string order) => process.StandardInput.WriteLine(order);

    /// <summary>Waits for a line with this beginning; returns the rest of it.</summary>
    public string Expect(string beginning, int seconds = 120)
    {
        for (double end = Seconds + seconds; Seconds < end;)
        {
            if (lines.TryTake(out string? line, TimeSpan.FromSeconds(0.1)) && line.StartsWith(beginning, StringComparison.Ordinal))
                return line[beginning.Length..].Trim();
        }
        throw new TrialException($"no \"{beginning}\" within {seconds} s; last: {string.Join(" | ", All.TakeLast(5))}");
    }

    /// <summary>Waits until the game is in its menu; returns the player's intel.</summary>
    public long ExpectMenu(string mode = "online") => long.Parse(Expect($"in MainMenu {mode}"));

    /// <summary>The last amount that was reported as saved.</summary>
    public long Saved() => All.Where(static line => line.StartsWith("saved ", StringComparison.Ordinal)).Select(static line => long.Parse(line[6..])).LastOrDefault();

    /// <summary>Ends the program as the system does at shutdown.</summary>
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

    /// <summary>Whether the program ends by itself in that time.</summary>
    public bool Ends(TimeSpan time) => process.WaitForExit(time);

    /// <summary>Kills the program without warning.</summary>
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
