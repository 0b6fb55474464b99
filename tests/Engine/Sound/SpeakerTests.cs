/*
 * Runs the speaker against drivers built into SDL, so no sound hardware is needed. A test picks a
 * driver by hint, opens a speaker on the mixer of a world and waits until IsPulled shows that a
 * device asks for samples. Hint and environment belong to the whole process, so a driver must be
 * set before the speaker that needs it is opened.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;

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

    [Fact]
    public void A_device_that_hangs_does_not_keep_the_game_from_closing()
    {
        if (!OperatingSystem.IsLinux())
            return; // elsewhere the library reads its variables in another way
        // This driver writes into a file, and rests after each block.
        string file = Path.GetTempFileName();
        setenv("SDL_DISKAUDIOFILE", file, 1);
        // In milliseconds: longer than the 2.5 seconds allowed below, so a Dispose that waited for
        // the block would fail.
        setenv("SDL_DISKAUDIODELAY", "3000", 1);
        Sdl.SetHint(Driver, "disk");
        using var world = new World();
        var speaker = new Speaker(world.Mixer);
        Assert.True(SpinWait.SpinUntil(() => world.Mixer.IsPulled, TimeSpan.FromSeconds(10)));
        var watch = Stopwatch.StartNew();
        speaker.Dispose();
        Assert.True(speaker.Hangs);
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 2.5);
        // The next test opens its own device.
        Assert.True(SpinWait.SpinUntil(() => !speaker.Hangs, TimeSpan.FromSeconds(10)));
        File.Delete(file);
    }

    [DllImport("libc")]
    private static extern int setenv(string name, string value, int replaces);
}
