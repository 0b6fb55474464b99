/*
 * Plays calculated sine tones through a mixer and judges the samples that come out by their peak
 * and by their steepest step from frame to frame, which gives a click away. xUnit makes a new
 * instance, and so a new mixer, for each test case. Voices move on only while samples are pulled,
 * so the order and length of the Hear calls are the timeline of a test.
 */
namespace Velbrand.Engine.Tests;

public class MixerTests
{
    /// <summary>
    /// 0.5 * 2π / 96 is about 0.0327 per frame, and 0.0344 with the five percent on top.
    /// </summary>
    private const float SineStep = 0.5f * 2 * MathF.PI / 96 * 1.05f; // steepest step of the half-loud tone, and a little more

    private readonly Mixer mixer = new();

    private Voice Play(Recording sound, Action<Voice>? set = null)
    {
        var voice = new Voice();
        set?.Invoke(voice);
        mixer.Play(voice, sound);
        return voice;
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(1, 0.9f)]
    [InlineData(2, 1.15f)]
    public void A_loop_has_no_seam(int channels, float pitch)
    {
        // 0.1 seconds hold 50 whole turns, so the end of the recording meets its start without a
        // jump, and a steeper step can only come from the mixer.
        Voice voice = Play(Tones.Sine(0.1f, channels: channels), v => (v.Loop, v.Pitch) = (true, pitch));
        float[] heard = mixer.Hear(1);
        Assert.True(voice.IsPlaying);
        Assert.InRange(Tones.Steepest(heard), 0.01f, SineStep * pitch);
        Assert.Equal(0.5f, heard.Max(), 0.01f);
    }

    [Fact]
    public void Music_makes_room_for_a_step_and_comes_back()
    {
        Voice music = Play(Tones.Sine(0.1f), static v => (v.Loop, v.Behind) = (true, true));
        Assert.Equal(0.5f, mixer.Hear(0.5).Max(), 0.01f);
        // A step that would be inaudible over the music.
        Voice step = Play(Tones.Sine(0.3f), static v => v.Volume = 0.1f);
        float[] together = mixer.Hear(0.3);
        // The last 2400 frames. The step adds at most 0.5 * 0.1 = 0.05 to the peak, so the music
        // itself must have gone down from 0.5.
        Assert.InRange(together[^4800..].Max(), 0.25f, 0.36f);
        Assert.InRange(Tones.Steepest(together), 0.01f, 1.2f * SineStep);
        Assert.False(step.IsPlaying);
        mixer.Hear(1);
        Assert.Equal(0.5f, mixer.Hear(0.1).Max(), 0.01f);
        Assert.True(music.IsPlaying);
    }

    [Fact]
    public void Music_goes_softly_and_goes_on_when_it_is_wanted_again_at_once()
    {
        Recording track = Tones.Sine(5);
        Voice music = Play(track, static v => v.Behind = true);
        float[] playing = mixer.Hear(0.5);
        mixer.Stop(music);
        // Stop counts at once, although the tone is still fading out 0.2 seconds later.
        Assert.False(music.IsPlaying);
        float[] fading = mixer.Hear(0.2);
        Assert.InRange(fading[^2400..].Max(), 0.25f, 0.35f);
        mixer.Play(music, track);
        float[] again = mixer.Hear(0.5);
        // 0.5 + 0.2 + 0.5 seconds: the position also ran on during the fade, and playing the same
        // recording again did not send it back to the start. Rounding up to whole blocks takes the
        // rest.
        Assert.InRange(music.Position / Mixer.Rate, 1.2, 1.21);
        Assert.Equal(0.5f, again[^2400..].Max(), 0.01f);

        music.Paused = true;
        double held = music.Position;
        float[] pause = mixer.Hear(0.6);
        Assert.Equal((held, 0), (music.Position, pause[^2400..].Max()));
        music.Paused = false;
        // The pieces are joined into one stretch, so a jump on the border between two calls is
        // found too.
        Assert.InRange(Tones.Steepest([.. playing, .. fading, .. again, .. pause, .. mixer.Hear(0.6)]), 0.01f, SineStep);

        // Another track does not wait until the last one has gone.
        mixer.Play(music, Tones.Sine(5, level: 0.2f));
        // Old and new track overlap: 0.5 fading out and up to 0.2 coming in.
        Assert.InRange(mixer.Hear(0.1).Max(), 0.5f, 0.7f);
        mixer.Hear(0.5);
        Assert.Equal(0.2f, mixer.Hear(0.1).Max(), 0.01f);
    }

    [Fact]
    public void A_sound_goes_on_from_where_it_is_sent()
    {
        Voice voice = Play(Tones.Sine(5));
        mixer.Hear(0.1);
        mixer.GoTo(voice, 4);
        mixer.Hear(0.5);
        Assert.Equal(4.5, voice.Position / Mixer.Rate, 0.01);
        mixer.GoTo(voice, 4.9);
        mixer.Hear(0.2);
        Assert.False(voice.IsPlaying);
    }

    [Fact]
    public void What_is_cut_off_does_not_click()
    {
        Voice voice = Play(Tones.Sine(1));
        float[] playing = mixer.Hear(0.0501);
        mixer.Stop(voice);
        float[] after = mixer.Hear(0.05);
        Assert.InRange(Tones.Steepest([.. playing, .. after]), 0.01f, SineStep);
        Assert.Equal(0, after[^1]);

        voice = Play(Tones.Sine(1));
        playing = mixer.Hear(0.0501);
        mixer.Play(voice, Tones.Sine(1));
        float[] anew = mixer.Hear(0.05);
        // The old tone may fade while the new one begins, so two slopes can add up.
        Assert.InRange(Tones.Steepest([.. playing, .. anew]), 0.01f, 2 * SineStep);
        mixer.Stop(voice);
        mixer.Hear(0.05);

        voice = Play(Tones.Sine(1));
        playing = mixer.Hear(0.0501);
        voice.Paused = true;
        float[] pause = mixer.Hear(0.05);
        voice.Paused = false;
        Assert.InRange(Tones.Steepest([.. playing, .. pause, .. mixer.Hear(0.05)]), 0.01f, SineStep);
    }

    [Fact]
    public void The_sum_never_passes_full_scale()
    {
        for (int i = 0; i < 20; i++)
        {
            Play(Tones.Sine(0.1f, level: 1));
            // Starts lie 0.02, 0.04 or 0.06 seconds apart and a tone lasts 0.1, so several overlap
            // at full level.
            float[] heard = mixer.Hear(0.02 * (i % 3 + 1));
            Assert.True(heard.All(s => Math.Abs(s) <= 0.8f), $"{heard.Max()} with {i + 1} sounds");
        }
        // A single sound comes through unharmed again.
        mixer.Hear(1);
        Play(Tones.Sine(0.1f));
        Assert.Equal(0.5f, mixer.Hear(0.1).Max(), 0.01f);
        // Louder, as long as there is room.
        mixer.Volume = 1.5f;
        Play(Tones.Sine(0.1f));
        Assert.Equal(0.75f, mixer.Hear(0.1).Max(), 0.01f);
        mixer.Volume = 4;
        Play(Tones.Sine(0.1f));
        // 0.5 * 4 would be 2, so the limit has to hold the peak below 0.8.
        Assert.InRange(mixer.Hear(0.1).Max(), 0.7f, 0.8f);
    }

    [Fact]
    public void With_too_many_sounds_the_important_ones_are_heard()
    {
        List<Voice> crowd = [];
        // The crowd is silent, so the peak shows only whether the last voice got through. The
        // lower number is the more important one.
        for (int i = 0; i < 3 * Mixer.Heard; i++)
            crowd.Add(Play(Tones.Sine(0.5f, level: 0), v => v.Priority = 200));
        Play(Tones.Sine(0.5f), v => v.Priority = 1);
        Assert.Equal(0.5f, mixer.Hear(0.2).Max(), 0.01f);
        Assert.All(crowd, v => Assert.True(v.IsPlaying));
        mixer.Hear(0.32);
        Assert.All(crowd, v => Assert.False(v.IsPlaying)); // heard or not, each ends in time
    }

    [Fact]
    public void Sides_and_volume()
    {
        Play(Tones.Sine(0.5f), v => (v.Pan, v.Volume) = (0.5f, 0.8f));
        float[] heard = mixer.Hear(0.2);
        // Even samples are the left side: 0.5 * 0.8 = 0.4 stays on the right, and a pan of 0.5
        // halves it on the left.
        Assert.Equal(0.2f, heard.Where((_, i) => i % 2 == 0).Max(), 0.01f);
        Assert.Equal(0.4f, heard.Where((_, i) => i % 2 == 1).Max(), 0.01f);
    }

    [Fact]
    public void Mixing_allocates_nothing()
    {
        for (int i = 0; i < 2 * Mixer.Heard; i++)
            Play(Tones.Sine(0.3f, 0.1f), v => v.Loop = i % 2 == 0);
        // Made outside the measured code, and mixed into directly, because Hear makes a new array
        // for each call.
        float[] block = new float[2 * Mixer.Block];
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (int i = 0; i < 100; i++)
                mixer.Mix(block);
        }));
    }
}
