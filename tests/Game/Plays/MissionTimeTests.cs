/*
 * Plays a mission for a while, pauses it, lets half an hour pass in one frame and moves the server
 * clock, then compares the time on the final screen with the seconds noted at the pause.
 */
namespace Velbrand.Tests;

/// <summary>Seconds cost points: only those count in which the player could play.</summary>
public sealed class MissionTimeTests : PlayedProgram
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Neither_a_pause_nor_a_sleeping_computer_nor_a_moved_clock_counts(bool hasServer)
    {
        StartProgram();
        LetHimHaveComeFar();
        menu.Press("Chapter1/tapToPlay");
        menu.Press("startButton");
        WaitForMission();
        if (hasServer)
            ServerTimer.Instance.ServerStartupTime = 1_800_000_000;
        game.Wait(60);
        menu.Press("exitButton");
        // Noted once the pause has begun; what follows must add next to nothing.
        long played = game.Mission.PlayedSeconds;
        game.Wait(20);
        game.World.Frame(1800);
        if (hasServer)
            ServerTimer.Instance.ServerStartupTime -= 3600;
        menu.Press("sheet/resume");
        // Another long frame, this time after the game has resumed.
        game.World.Frame(1800);
        game.Mission.ShowMissionFinishedScreen();
        game.Wait(2);
        Assert.InRange(played, 30, 60);
        // One more second may begin around the pause: 45 allows 00:45 and 00:46.
        Assert.Contains(menu.Read("timeCount"), new[] { $"00:{played}", $"00:{played + 1}" });
    }
}
