namespace Velbrand.Tests;

/// <summary>Films that something outside of menus and missions wants to show.</summary>
public sealed class NativeTests : IDisposable
{
    private readonly MissionStage stage = new();
    private readonly List<string> ended = [];

    public NativeTests() => NativeHandler.OnVideoFinished += ended.Add;

    public void Dispose()
    {
        NativeHandler.OnVideoFinished -= ended.Add;
        stage.Dispose();
    }

    [Fact]
    public void A_film_lies_over_everything_until_it_ends_or_is_skipped()
    {
        stage.Play("Level1", 1);
        NativeHandler handler = stage.Manager.nativeHandler;
        handler.PlayVideo("Native", "none", "StreamingFiles/Nobody.mp4", showSkip: true);
        Assert.Equal(["none"], ended);

        Canvas hud = stage.Mission.mainDriver!.canvas;
        handler.PlayVideo("Native", "first", "StreamingFiles/VBIntro.mp4", showSkip: true);
        stage.Wait(1);
        Assert.Equal((false, 1), (hud.On, ended.Count));
        FilmView view = handler.NativeObject!.Get<FilmView>()!;
        Vector2 skip = view.skip.Area!.ScreenMiddle;
        stage.World.Touches.Down(1, skip);
        stage.Wait(0.1f);
        stage.World.Touches.Up(1, skip);
        stage.Wait(0.1f);
        Assert.Equal(["none", "first"], ended);
        Assert.True(hud.On);

        // A second handler finds the receiver of the first, and everybody hears once.
        new NativeHandler().PlayVideo("Native", "second", "StreamingFiles/VBIntro.mp4", showSkip: false);
        stage.Wait(12);
        Assert.Equal(["none", "first", "second"], ended);
        Assert.True(hud.On);
    }
}
