/*
 * Puts sound sources into a small world and checks when they count as playing, where they stand
 * and on which side they are heard. The Source helpers give a node a source with a calculated
 * tone. The tests then alternate between commands and passing frames, since a clip comes to its
 * end only while time passes, whereas Stop, hiding and a change of clip must show at once.
 */
namespace Velbrand.Engine.Tests;

public sealed class SoundSourceTests : IDisposable
{
    private readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    private SoundSource Source(float seconds = 0.3f) => Source(new Node("Speaker"), seconds);

    private static SoundSource Source(Node node, float seconds = 0.3f)
    {
        SoundSource source = node.Add<SoundSource>();
        source.Clip = Tones.Clip(seconds);
        return source;
    }

    [Fact]
    public void Plays_exactly_as_long_as_its_clip()
    {
        SoundSource source = Source();
        stage.World.Time.Scale = 0; // sound runs in real time
        source.Play();
        // The clip lasts 0.3 seconds, which are over with the fifteenth frame and not before.
        stage.Frames(14);
        Assert.True(source.IsPlaying);
        stage.Frames(1);
        Assert.False(source.IsPlaying);

        // Half the pitch doubles the length: 0.6 seconds, or thirty frames.
        source.Pitch = 0.5f;
        source.Play();
        stage.Frames(29);
        Assert.True(source.IsPlaying);
        stage.Frames(1);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_booked_play_counts_as_playing()
    {
        SoundSource once = Source(), booked = Source();
        once.Play();
        // Ends after 0.5 + 0.3 = 0.8 seconds. The looks below fall at about 0.1, 0.36, 0.78 and
        // 0.82.
        booked.Play(delay: 0.5f);
        stage.Pass(0.1f);
        Assert.True(once.IsPlaying && booked.IsPlaying);
        stage.Pass(0.26f);
        Assert.False(once.IsPlaying);
        Assert.True(booked.IsPlaying);
        stage.Pass(0.42f);
        Assert.True(booked.IsPlaying);
        stage.Pass(0.04f);
        Assert.False(booked.IsPlaying);
    }

    [Fact]
    public void Pause_keeps_the_source_and_its_position()
    {
        SoundSource source = Source(1);
        source.Play();
        stage.Pass(0.4f);
        source.Pause();
        // Longer than the whole clip: a position that ran on would have ended it.
        stage.Pass(2);
        Assert.True(source.IsPlaying);
        Assert.Equal(0.4f, source.Position, 0.001f);
        source.Resume();
        stage.Pass(0.5f);
        Assert.Equal(0.9f, source.Position, 0.001f);
        source.Stop();
        // Resume wakes only what was paused, not what was stopped.
        source.Resume();
        Assert.Equal((false, 0f), (source.IsPlaying, source.Position));
    }

    [Fact]
    public void Falls_silent_when_hidden_or_off()
    {
        SoundSource source = Source(1);
        foreach (Action<bool> show in new Action<bool>[] { on => source.Node.Active = on, on => source.On = on })
        {
            source.Play();
            Assert.True(source.IsPlaying);
            show(false);
            Assert.False(source.IsPlaying);
            // A play asked for while hidden is dropped, not kept until the source is shown again.
            source.Play();
            Assert.False(source.IsPlaying);
            show(true);
            Assert.False(source.IsPlaying);
        }
    }

    [Fact]
    public void Another_clip_ends_the_old_one()
    {
        SoundSource source = Source(1);
        source.Loop = true;
        source.Play();
        stage.Pass(2.5f);
        Assert.True(source.IsPlaying);
        // Setting the same clip again must not interrupt it.
        source.Clip = source.Clip;
        Assert.True(source.IsPlaying);
        source.Clip = Tones.Clip(0.5f);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void Is_heard_from_where_it_is_seen()
    {
        Camera camera = new Node("Camera").Add<Camera>();
        camera.Node.Position = new(100, 0, -20);
        SoundSource source = Source(1);
        source.PlaceMix = 0.4f;
        source.Node.Position = new(100 + camera.HalfWidth / 2, 0, 0);
        source.Play();
        float[] heard = stage.World.Mixer.Hear(0.1);
        float left = heard.Where((_, i) => i % 2 == 0).Max(), right = heard.Where((_, i) => i % 2 == 1).Max();
        // Half way to the right edge, times a PlaceMix of 0.4, is a pan of 0.2, which leaves 0.8
        // on the left.
        Assert.Equal(0.8f, left / right, 0.01f);
    }
}
