/*
 * Plays a VideoPlayer whose Address names no existing film and checks that Prepared and Ended
 * still come, so code waiting for them can go on.
 */
namespace Velbrand.Engine.Tests;

public sealed class VideoPlayerTests
{
    [Fact]
    public void A_missing_cut_scene_gives_both_notices()
    {
        using var stage = new Stage();
        stage.World.Scenes.LoadsAtOnce = true;
        VideoPlayer player = new Node("screen").Add<VideoPlayer>();
        player.Address = "stream/Nothing.mp4";
        var heard = new List<string>();
        player.Prepared += () => heard.Add("prepared");
        player.Ended += () => heard.Add("ended");

        player.Prepare();
        // Prepare raises nothing itself; the notice comes in one of the following frames.
        Assert.Empty(heard);
        stage.Frames(10);
        Assert.Equal(["prepared"], heard);

        player.Play();
        stage.Frames(10);
        Assert.Equal(["prepared", "ended"], heard);
    }
}
