/*
 * Writes and reads the game's sound format, whose head of ten bytes is followed by the takes one
 * after another. The head alone is enough to learn a clip's length and form, while ReadTakes
 * starts at the head again and goes on through the samples. Both reading paths share one check of
 * the head and one way of filling buffers, so damaged or short data ends in the same kind of
 * exception. Streams stay open and belong to the caller.
 */
using System.Runtime.InteropServices;

namespace Velbrand.Engine;

/// <summary>
/// A clip on disk: a head that tells its length, then all its takes, plain or packed.
/// The content build writes these files, the game reads them.
/// </summary>
public static class SoundFile
{
    public const string Ending = ".sound";

    private const uint Mark = 0x31444e53; // "SND1"

    /// <summary>
    /// These bits are stored in the files, so changing a value makes existing ones unreadable. A
    /// packed stereo clip that preloads has 1 + 2 + 4 = 7.
    /// </summary>
    [Flags]
    private enum Kind : byte
    {
        Stereo = 1,
        Packed = 2,
        Preload = 4,
    }

    /// <summary>What can be known of a clip without its samples.</summary>
    public readonly record struct Head(int Frames, int Channels, int Takes, bool Packed, bool Preload);

    /// <summary>
    /// Needs at least one take, as the first one stands for all in the head.
    /// </summary>
    public static void Write(Stream to, IReadOnlyList<Recording> takes, bool preload)
    {
        Recording first = takes[0];
        // The head holds length, channels and form only once for all takes. This runs before
        // anything is written, so a refused clip leaves the stream untouched.
        if (takes.Any(t => t.Frames != first.Frames || t.Channels != first.Channels || t.Packets is null != first.Packets is null))
            throw new ArgumentException("all takes of a clip must be alike in length and form");
        using var file = new BinaryWriter(to, System.Text.Encoding.UTF8, leaveOpen: true);
        file.Write(Mark);
        file.Write((byte)((first.Channels == 2 ? Kind.Stereo : 0) | (first.Packets is null ? 0 : Kind.Packed) | (preload ? Kind.Preload : 0)));
        file.Write((byte)takes.Count);
        file.Write(first.Frames);
        foreach (Recording take in takes)
        {
            if (take.Samples is { } samples)
            {
                foreach (short sample in samples)
                    file.Write(sample);
                continue;
            }
            // All lengths come before the first packet, so the reader can fetch them as one table
            // and then cut the packets out in order.
            file.Write(take.Packets!.Length);
            foreach (byte[] packet in take.Packets)
                file.Write((ushort)packet.Length);
            foreach (byte[] packet in take.Packets)
                file.Write(packet);
        }
    }

    public static Head ReadHead(Stream from)
    {
        using var file = new BinaryReader(from, System.Text.Encoding.UTF8, leaveOpen: true);
        return ReadHead(file);
    }

    /// <summary>Throws <see cref="InvalidDataException"/> when the file is no sound or ends too early.</summary>
    public static Recording[] ReadTakes(Stream from)
    {
        // The stream must stand at the start of the file, since the head is read here too.
        using var file = new BinaryReader(from, System.Text.Encoding.UTF8, leaveOpen: true);
        Head head = ReadHead(file);
        var takes = new Recording[head.Takes];
        for (int i = 0; i < takes.Length; i++)
            takes[i] = head.Packed ? ReadPacked(file, head) : ReadPlain(file, head);
        return takes;
    }

    private static Head ReadHead(BinaryReader file)
    {
        // Mark in bytes 0 to 3, kind in 4, number of takes in 5, frames in 6 to 9, in the order
        // Write puts them.
        byte[] bytes = Exactly(file, 10);
        var kind = (Kind)bytes[4];
        var head = new Head(BitConverter.ToInt32(bytes, 6), (kind & Kind.Stereo) != 0 ? 2 : 1, bytes[5],
            (kind & Kind.Packed) != 0, (kind & Kind.Preload) != 0);
        // With at least one frame and one take assured here, the code behind it can size its
        // arrays and pick a take without asking again.
        if (BitConverter.ToUInt32(bytes) != Mark || head.Frames <= 0 || head.Takes == 0)
            throw new InvalidDataException("this is no sound file");
        return head;
    }

    private static Recording ReadPlain(BinaryReader file, Head head)
    {
        short[] samples = new short[head.Frames * head.Channels];
        // Reads straight into the memory of the samples, with no second buffer: 48000 stereo
        // frames are 96000 samples or 192000 bytes.
        Fill(file, MemoryMarshal.AsBytes(samples.AsSpan()));
        return Recording.Plain(samples, head.Channels);
    }

    private static Recording ReadPacked(BinaryReader file, Head head)
    {
        int count = BitConverter.ToInt32(Exactly(file, sizeof(int)));
        // Rounds up, as the last packet may be only partly heard: 48000 frames make 50 packets of
        // 960, 48001 make 51. With the lead of 5 the file must then hold 55 or 56.
        int heard = (head.Frames + Recording.PacketFrames - 1) / Recording.PacketFrames;
        if (count != heard + Recording.Lead)
            throw new InvalidDataException($"{count} packets do not fit a sound of {head.Frames} frames");
        byte[] lengths = Exactly(file, count * sizeof(ushort));
        byte[][] packets = new byte[count][];
        for (int i = 0; i < count; i++)
            packets[i] = Exactly(file, BitConverter.ToUInt16(lengths, i * sizeof(ushort)));
        return Recording.Packed(packets, head.Frames, head.Channels);
    }

    private static byte[] Exactly(BinaryReader file, int count)
    {
        byte[] bytes = new byte[count];
        Fill(file, bytes);
        return bytes;
    }

    /// <summary>
    /// Goes to the base stream directly, which keeps its place because nothing here reads through
    /// the reader's own methods. ReadAtLeast repeats short reads until the span is full or the
    /// stream ends, and an early end becomes the exception that ReadTakes promises.
    /// </summary>
    private static void Fill(BinaryReader file, Span<byte> bytes)
    {
        if (file.BaseStream.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false) < bytes.Length)
            throw new InvalidDataException("the sound file ends too early");
    }
}
