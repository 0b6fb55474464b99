/*
 * Packs computed waveforms, plays them through a World and its mixer, and compares what is heard
 * with the formula or the knock that went in. Record makes the input and Hear returns the mix as
 * interleaved stereo. Both tests allow for MixerDelay, by which the output lags behind the source.
 */
namespace Velbrand.Sounds.Tests;

public class PackerTests
{
    private const double Pitch = 440;
    private const int MixerDelay = Mixer.Block; // the limiter listens ahead

    private static float Wave(double frame) => (float)(0.5 * Math.Sin(2 * Math.PI * Pitch * frame / Mixer.Rate));

    private static Recording Record(int frames, int channels, Func<int, float> wave)
    {
        short[] samples = new short[frames * channels];
        // Integer division gives all channels of a frame the same value: in stereo, samples 6 and
        // 7 both belong to frame 3.
        for (int i = 0; i < samples.Length; i++)
            samples[i] = (short)(wave(i / channels) * 32767);
        return Recording.Plain(samples, channels);
    }

    private static float[] Hear(Recording recording, double seconds, bool loop)
    {
        using var world = new World();
        SoundSource source = new Node("Speaker").Add<SoundSource>();
        (source.Clip, source.Loop) = (new("clip", recording), loop);
        source.Play();
        // The cast drops a last partial block, so whole blocks are mixed, with two floats for each
        // frame.
        float[] heard = new float[2 * Mixer.Block * (int)(seconds * Mixer.Rate / Mixer.Block)];
        world.Mixer.Mix(heard);
        return heard;
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_packed_loop_runs_on_without_a_seam(int channels)
    {
        // 2 s are 880 whole turns and 100 packets.
        Recording packed = Packer.Pack(Record(2 * Mixer.Rate, channels, i => Wave(i)), loop: true);
        float[] heard = Hear(packed, 5, loop: true);
        const int entry = Mixer.Rate / 10; // until the decoder has fully found into the sound
        // Five seconds cross the seam at 2 s and at 4 s. The expected wave is not wrapped there,
        // because the loop holds whole turns.
        for (int i = 2 * MixerDelay; i < heard.Length / 2; i++)
            Assert.True(Math.Abs(heard[2 * i] - Wave(i - MixerDelay)) < (i < entry ? 0.05 : 0.02),
                $"after {(double)i / Mixer.Rate:0.0000} s: {heard[2 * i]} instead of {Wave(i - MixerDelay)}");
    }

    [Fact]
    public void A_packed_sound_keeps_its_moments_and_its_end()
    {
        const int frames = 50_000, knock = 30_000;
        Recording packed = Packer.Pack(Record(frames, 1, i => i is >= knock and < knock + 48 ? 0.9f : 0), loop: false);
        float[] heard = Hear(packed, 2, loop: false);
        // FindIndex counts floats, and halving gives the frame. If nothing is loud enough, -1 / 2
        // is 0 and the negative result fails the range.
        int first = Array.FindIndex(heard, s => s > 0.45f) / 2 - MixerDelay;
        Assert.InRange(first, knock - 3, knock + 3);
        Assert.All(heard[(2 * (frames + MixerDelay))..], s => Assert.Equal(0, s));
    }
}
