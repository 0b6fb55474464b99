using Concentus;
using Concentus.Enums;
using Velbrand.Engine;

namespace Velbrand.Sounds;

/// <summary>Packs long sounds to a tenth of their size. A loop is packed so that its last packet leads into its first one.</summary>
public static class Packer
{
    private const int BitsASecond = 64000; // for each side
    private const int Settling = 10; // packets until the encoder has found its pace

    static Packer() => OpusCodecFactory.AttemptToUseNativeLibrary = false; // the same files on every machine

    public static Recording Pack(Recording plain, bool loop)
    {
        int channels = plain.Channels;
        IOpusEncoder encoder = OpusCodecFactory.CreateEncoder(Mixer.Rate, channels, OpusApplication.OPUS_APPLICATION_AUDIO);
        encoder.Bitrate = BitsASecond * channels;
        encoder.UseVBR = true;
        encoder.Complexity = 5;
        encoder.SignalType = OpusSignal.OPUS_SIGNAL_MUSIC;
        encoder.ForceMode = OpusMode.MODE_CELT_ONLY;

        int count = (plain.Frames + Recording.PacketFrames - 1) / Recording.PacketFrames;
        byte[][] packets = new byte[Recording.Lead + count][];
        (short[] frames, byte[] packet) = (new short[Recording.PacketFrames * channels], new byte[4000]);
        for (int i = -Settling; i < packets.Length; i++)
        {
            // What goes in comes out a little later, so it goes in a little earlier.
            Copy(plain, (i - Recording.Lead) * Recording.PacketFrames + encoder.Lookahead, loop, frames);
            int length = encoder.Encode(frames, Recording.PacketFrames, packet, packet.Length);
            if (i >= 0)
                packets[i] = packet[..length];
        }
        return Recording.Packed(packets, plain.Frames, channels);
    }

    private static void Copy(Recording from, int start, bool loop, short[] to)
    {
        for (int i = 0; i < to.Length; i++)
        {
            int frame = start + i / from.Channels;
            if (loop)
                frame = (frame % from.Frames + from.Frames) % from.Frames;
            to[i] = frame < 0 || frame >= from.Frames ? (short)0 : from.Samples![frame * from.Channels + i % from.Channels];
        }
    }
}
