namespace Velbrand.Engine.Tests;

public sealed class VideoPlayerTests
{
    [Fact]
    public void AMissingCutSceneGivesBothNotices()
    {
        using var stage = new Stage();
        VideoPlayer player = new Node("screen").Add<VideoPlayer>();
        player.Address = "stream/Nothing.mp4";
        var heard = new List<string>();
        player.Prepared += () => heard.Add("prepared");
        player.Ended += () => heard.Add("ended");

        player.Prepare();
        Assert.Empty(heard);
        SpinWait.SpinUntil(() => Heard("prepared"), TimeSpan.FromSeconds(5));
        stage.Frames(10);
        Assert.Equal(["prepared"], heard);

        player.Play();
        stage.Frames(10);
        Assert.Equal(["prepared", "ended"], heard);

        bool Heard(string notice)
        {
            stage.Frames(1);
            return heard.Contains(notice);
        }
    }
}
