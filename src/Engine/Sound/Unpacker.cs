using Concentus;

namespace Velbrand.Engine;

/// <summary>Unpacks a recording piece by piece, wherever its voice has got to.</summary>
internal sealed class Unpacker
{
    private const int None = -1;

    private readonly IOpusDecoder[] decoders = new IOpusDecoder[2];
    private readonly short[] packet = new short[2 * Recording.PacketFrames];
    private Recording? recording;
    private int at = None;

    static Unpacker() => OpusCodecFactory.AttemptToUseNativeLibrary = false; // the same sound on every machine

    /// <summary>The last frame of the packet before, then a whole packet: there is always a next frame to lean towards.</summary>
    public short[] Window { get; } = new short[2 * (Recording.PacketFrames + 1)];

    /// <summary>Fills the window so that it holds this frame and the next one. Answers the frame at which the window begins.</summary>
    public int MoveTo(int frame, Recording sound, bool loop)
    {
        byte[][] packets = sound.Packets!;
        int count = packets.Length - Recording.Lead;
        int wanted = (frame + 1) / Recording.PacketFrames;
        if (!ReferenceEquals(sound, recording))
            (recording, at) = (sound, None);
        if (wanted == 0 && at == count)
            at = 0; // the first packet of this turn was unpacked for the end of the last one
        if (wanted != at)
        {
            if (at == None || wanted != at + 1)
                Seek(wanted, sound);
            Keep(sound.Channels);
            if (wanted < count || loop)
                Decode(packets[Recording.Lead + wanted % count], sound.Channels);
            else
                Array.Clear(packet);
            packet.AsSpan(0, Recording.PacketFrames * sound.Channels).CopyTo(Window.AsSpan(sound.Channels));
            at = wanted;
        }
        return wanted * Recording.PacketFrames - 1;
    }

    /// <summary>Brings the decoder into step with what comes before a packet.</summary>
    private void Seek(int wanted, Recording sound)
    {
        DecoderFor(sound.Channels).ResetState();
        int count = sound.Packets!.Length - Recording.Lead;
        int first = wanted % count;
        for (int i = first; i < first + Recording.Lead; i++)
            Decode(sound.Packets[i], sound.Channels);
    }

    private void Keep(int channels) =>
        packet.AsSpan((Recording.PacketFrames - 1) * channels, channels).CopyTo(Window);

    private void Decode(byte[] data, int channels) =>
        DecoderFor(channels).Decode(data, packet.AsSpan(0, Recording.PacketFrames * channels), Recording.PacketFrames);

    private IOpusDecoder DecoderFor(int channels) =>
        decoders[channels - 1] ??= OpusCodecFactory.CreateDecoder(Mixer.Rate, channels);
}
