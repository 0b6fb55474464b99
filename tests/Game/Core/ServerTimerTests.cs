/*
 * Checks that ServerTimer starts from the machine's clock, and from the server's time once that is
 * set, and then counts on with the world's frames.
 */
namespace Velbrand.Tests;

public class ServerTimerTests
{
    [Fact]
    public void Counts_on_by_game_time_from_what_the_server_said()
    {
        using var world = new World();
        long before = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        ServerTimer timer = ServerTimer.Instance;
        Assert.InRange(timer.ServerTimeStamp, before, DateTimeOffset.UtcNow.ToUnixTimeSeconds());

        timer.ServerStartupTime = 1_700_000_000;
        // 27 frames of 0.1 make 2.7 seconds, of which only the 2 whole ones count.
        for (int i = 0; i < 27; i++)
            world.Frame(0.1f);
        Assert.Equal(1_700_000_002, timer.ServerTimeStamp);

        world.Time.Scale = 0;
        for (int i = 0; i < 27; i++)
            world.Frame(0.1f);
        Assert.Equal(1_700_000_002, timer.ServerTimeStamp);

        // A new server time starts the count afresh, without the seconds already gone.
        timer.ServerStartupTime = 1_800_000_000;
        Assert.Equal(1_800_000_000, timer.ServerTimeStamp);
    }
}
