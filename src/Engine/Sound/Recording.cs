namespace Velbrand.Engine;

/// <summary>
/// One take of a sound: 16-bit samples at <see cref="Mixer.Rate"/>, or packets that are unpacked while they play.
/// A packed take begins with <see cref="Lead"/> packets of what would be heard before it, which bring the decoder into step.
/// </summary>
public sealed class Recording
{
    /// <summary>Frames in a packet: 20 ms.</summary>
    public const int PacketFrames = Mixer.Rate / 50;

    /// <summary>Packets before the first one that is heard.</summary>
    public const int Lead = 5;

    private Recording(int frames, int channels, short[]? samples, byte[][]? packets) =>
        (Frames, Channels, Samples, Packets) = (frames, channels, samples, packets);

    /// <param name="channels">1 or 2; the samples of the two sides take turns.</param>
    public static Recording Plain(short[] samples, int channels) => new(samples.Length / channels, channels, samples, null);

    public static Recording Packed(byte[][] packets, int frames, int channels) => new(frames, channels, null, packets);

    public int Frames { get; }

    public int Channels { get; }

    public short[]? Samples { get; }

    public byte[][]? Packets { get; }
}
