namespace Velbrand.Engine.Tests;

/// <summary>Sounds that can be told apart and calculated.</summary>
internal static class Tones
{
    public const double Pitch = 500; // a turn is 96 frames

    public static Clip Clip(float seconds, float level = 0.5f, int channels = 1) => new("tone", Sine(seconds, level, channels));

    public static Recording Sine(float seconds, float level = 0.5f, int channels = 1)
    {
        short[] samples = new short[(int)MathF.Round(seconds * Mixer.Rate) * channels];
        for (int i = 0; i < samples.Length; i++)
            samples[i] = (short)Math.Round(32767 * level * Math.Sin(2 * Math.PI * Pitch * (i / channels) / Mixer.Rate));
        return Recording.Plain(samples, channels);
    }

    /// <summary>The next seconds of a mixer, rounded up to whole blocks.</summary>
    public static float[] Hear(this Mixer mixer, double seconds)
    {
        float[] heard = new float[2 * Mixer.Block * (int)Math.Ceiling(seconds * Mixer.Rate / Mixer.Block)];
        mixer.Mix(heard);
        return heard;
    }

    /// <summary>The greatest step from one frame to the next: a click is a great one.</summary>
    public static float Steepest(float[] stereo)
    {
        float steepest = 0;
        for (int i = 2; i < stereo.Length; i++)
            steepest = Math.Max(steepest, Math.Abs(stereo[i] - stereo[i - 2]));
        return steepest;
    }
}
