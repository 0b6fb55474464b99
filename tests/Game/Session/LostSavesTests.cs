using System.Diagnostics;

namespace Velbrand.Tests;

public class LostSavesTests
{
    private const int Processes = 4;
    private const int GamesEach = 8;
    private const int KillsEach = 7;

    /// <summary>A process takes far longer to start than a game to save, so each kill cuts off several games.</summary>
    [Fact]
    [Trait("Speed", "Slow")]
    public void A_game_killed_while_it_saves_loses_nothing() => Parallel.For(0, Processes, seed =>
    {
        PlayerStage[] stages = [.. Enumerable.Range(0, GamesEach).Select(static _ => new PlayerStage())];
        var moment = new Random(seed);
        for (int kill = 0; kill < KillsEach; kill++)
        {
            long[] saved = SaveUntilKilled([.. stages.Select(static stage => stage.Folder)], moment.Next(5_000));
            foreach ((PlayerStage stage, long intel) in stages.Zip(saved))
            {
                stage.Launch();
                stage.Player.ResumeUserSession();

                // The save that was cut may have reached the disk or not.
                Assert.InRange(stage.Player.intel, intel, intel + 1);
                Assert.True(stage.Player.userInfo!.musicOn);
                Assert.Empty(Directory.GetFiles(stage.Folder, "*.damaged", SearchOption.AllDirectories));
            }
        }
        foreach (PlayerStage stage in stages)
            stage.Dispose();
    });

    /// <summary>For each game the last amount that was reported as saved.</summary>
    private static long[] SaveUntilKilled(string[] folders, int microseconds)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(LostSavesTests).Assembly.Location, .. folders])
        {
            RedirectStandardInput = true, RedirectStandardOutput = true,
        };
        // What a killed program leaves behind goes with the files of its first game.
        start.Environment["TMPDIR"] = start.Environment["TMP"] = folders[0];
        using Process games = Process.Start(start)!;
        long[] saved = new long[folders.Length];
        while (saved.Contains(0))
            Hear(games.StandardOutput.ReadLine()!, saved);
        var watch = Stopwatch.StartNew();
        while (watch.Elapsed.TotalMicroseconds < microseconds)
        {
        }
        games.Kill();
        while (games.StandardOutput.ReadLine() is { } line)
            Hear(line, saved);
        return saved;
    }

    /// <summary>The last line may have been cut off too.</summary>
    private static void Hear(string line, long[] saved)
    {
        if (line.Split(' ') is [var game, var amount] && long.TryParse(amount, out long intel))
            saved[int.Parse(game)] = Math.Max(saved[int.Parse(game)], intel);
    }
}
