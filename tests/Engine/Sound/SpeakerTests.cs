namespace Velbrand.Engine.Tests;

public sealed class SpeakerTests
{
    private const string Driver = "SDL_AUDIODRIVER";

    [Fact]
    public void It_begins_to_play_when_a_device_is_plugged_in()
    {
        using var world = new World();
        Sdl.SetHint(Driver, "none");
        using var speaker = new Speaker(world.Mixer);
        Thread.Sleep(200);
        Assert.False(world.Mixer.IsPulled);
        Sdl.SetHint(Driver, "dummy");
        Assert.True(SpinWait.SpinUntil(() => world.Mixer.IsPulled, TimeSpan.FromSeconds(10)));
    }
}
