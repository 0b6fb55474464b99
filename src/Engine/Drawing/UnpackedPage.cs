using System.Buffers;
using System.Runtime.InteropServices;

namespace Velbrand.Engine;

/// <summary>The pixels of a page with smaller copies of themselves, as the graphics card wants them. Made on any thread.</summary>
internal sealed class UnpackedPage : IDisposable
{
    /// <summary>
    /// A level unpacks a gigabyte: without this, the garbage of it would stop the game some twenty times. The shared pool would keep
    /// hundreds of megabytes for good.
    /// </summary>
    private static readonly ArrayPool<byte> memory = ArrayPool<byte>.Create(maxArrayLength: 16 << 20, maxArraysPerBucket: 4);

    /// <summary>What is drawn even smaller than the last copy would mix with its neighbours on the page.</summary>
    public const int SmallerCopies = 4;

    private readonly List<(int Start, int Length)> levels = [];

    public UnpackedPage(PicturePage page)
    {
        // All the smaller copies together are a third of the largest one.
        Pixels = memory.Rent(page.ByteCount / 3 * 4 + 1024);
        page.Read(Pixels);
        (int width, int height, int start) = (page.Width, page.Height, 0);
        levels.Add((0, page.ByteCount));
        while (levels.Count <= SmallerCopies && (width > 1 || height > 1))
        {
            int next = start + width * height * 4;
            Span<uint> from = MemoryMarshal.Cast<byte, uint>(Pixels.AsSpan(start, next - start));
            Halve(from, MemoryMarshal.Cast<byte, uint>(Pixels.AsSpan(next)), ref width, ref height);
            start = next;
            levels.Add((start, width * height * 4));
        }
    }

    public byte[] Pixels { get; }

    /// <summary>Once all has been sent. What nobody wants any more on its way is left to the garbage collector: a thread may still write there.</summary>
    public void Dispose() => memory.Return(Pixels);

    /// <summary>Largest first.</summary>
    public IReadOnlyList<(int Start, int Length)> Levels => levels;

    /// <summary>Each pixel becomes the middle of four; in place, if need be.</summary>
    public static void Halve(ReadOnlySpan<uint> from, Span<uint> to, ref int width, ref int height)
    {
        int smallWidth = Math.Max(1, width / 2), smallHeight = Math.Max(1, height / 2);
        int right = width > 1 ? 1 : 0, below = height > 1 ? width : 0;
        for (int y = 0, at = 0; y < smallHeight; y++)
            for (int x = 0; x < smallWidth; x++, at++)
            {
                int first = (height > 1 ? 2 * y : y) * width + (width > 1 ? 2 * x : x);
                to[at] = Middle(from[first], from[first + right], from[first + below], from[first + right + below]);
            }
        (width, height) = (smallWidth, smallHeight);
    }

    /// <summary>Two of the four bytes at a time, with room between them for the sums.</summary>
    private static uint Middle(uint a, uint b, uint c, uint d)
    {
        const uint even = 0x00ff00ff, half = 0x00020002;
        uint low = ((a & even) + (b & even) + (c & even) + (d & even) + half) >> 2 & even;
        uint high = ((a >> 8 & even) + (b >> 8 & even) + (c >> 8 & even) + (d >> 8 & even) + half) >> 2 & even;
        return low | high << 8;
    }
}
