/*
 * Starts this test assembly as a separate program that saves without pause, kills it at a random
 * moment, and then launches a game on the same folder to see what is left. The folder stays the
 * same through all rounds of a seed, so each round goes on from what the last kill left behind.
 */
using System.Diagnostics;

namespace Velbrand.Tests;

public class LostSavesTests
{
    /// <summary>
    /// Eight seeds with 25 kills each make 200 kills in a run, and each seed has its own stage and
    /// folder.
    /// </summary>
    private const int Processes = 8;
    private const int KillsEach = 25;

    [Fact]
    [Trait("Speed", "Slow")]
    public void A_game_killed_while_it_saves_loses_nothing() => Parallel.For(0, Processes, seed =>
    {
        using var stage = new PlayerStage();
        var moment = new Random(seed);
        for (int kill = 0; kill < KillsEach; kill++)
        {
            long saved = SaveUntilKilled(stage.Folder, moment.Next(5_000));
            stage.Launch();
            stage.Player.ResumeUserSession();

            // The save that was cut may have reached the disk or not.
            Assert.InRange(stage.Player.intel, saved, saved + 1);
            Assert.True(stage.Player.userInfo!.musicOn);
            Assert.Empty(Directory.GetFiles(stage.Folder, "*.damaged", SearchOption.AllDirectories));
        }
    });

    /// <summary>The last amount that was told to be saved.</summary>
    private static long SaveUntilKilled(string folder, int microseconds)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(LostSavesTests).Assembly.Location, folder]) { RedirectStandardOutput = true };
        using Process game = Process.Start(start)!;
        long saved = long.Parse(game.StandardOutput.ReadLine()!);
        var watch = Stopwatch.StartNew();
        // Spins instead of sleeping, since a sleep is too coarse for delays below five
        // milliseconds.
        while (watch.Elapsed.TotalMicroseconds < microseconds)
        {
        }
        game.Kill();
        while (game.StandardOutput.ReadLine() is { } line)
            saved = long.TryParse(line, out long next) ? Math.Max(saved, next) : saved;
        return saved;
    }
}
