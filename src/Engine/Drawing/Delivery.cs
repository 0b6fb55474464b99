using System.Diagnostics;

namespace Velbrand.Engine;

/// <summary>A page on its way to the graphics card: another thread unpacks it, then it is sent some rows at a time.</summary>
internal sealed class Delivery
{
    /// <summary>A page of fewer bytes is unpacked sooner than another thread may begin.</summary>
    private const int Little = 256 << 10;

    /// <summary>So many bytes take a fraction of a millisecond.</summary>
    private const int Bit = 512 << 10;

    private readonly PicturePage page;
    /// <summary>Unpacked when it is first asked for.</summary>
    private readonly Lazy<UnpackedPage> pixels;
    private readonly Task unpacking;
    private int level, row;

    public Delivery(PicturePage page)
    {
        this.page = page;
        pixels = new(page.TakeUnpacked);
        unpacking = Task.Run(() => pixels.Value);
    }

    /// <summary>Where it will lie; null = no place has been found yet.</summary>
    public BoardPlace? Place { get; set; }

    public bool IsUnpacked => unpacking.IsCompleted;

    /// <summary>Waits until it can be sent, or the time is over.</summary>
    public bool Await(long start, TimeSpan time)
    {
        if (!IsUnpacked && time != TimeSpan.MaxValue && page.ByteCount >= Little)
            Task.WaitAny([unpacking], Left(start, time));
        return IsUnpacked || time == TimeSpan.MaxValue || page.ByteCount < Little;
    }

    /// <summary>Sends it until all has arrived or the time is over.</summary>
    /// <returns>Whether all has arrived.</returns>
    public bool Send(BoardPlace to, long start, TimeSpan time)
    {
        UnpackedPage unpacked = pixels.Value;
        while (level < unpacked.Levels.Count)
        {
            SendRows(to, unpacked);
            if (level < unpacked.Levels.Count && Left(start, time) == TimeSpan.Zero)
                return false;
        }
        unpacked.Dispose();
        return true;
    }

    private static TimeSpan Left(long start, TimeSpan time)
    {
        TimeSpan left = time - Stopwatch.GetElapsedTime(start);
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    private void SendRows(BoardPlace to, UnpackedPage unpacked)
    {
        int width = Math.Max(1, page.Width >> level), height = Math.Max(1, page.Height >> level);
        int rows = Math.Min(height - row, Math.Max(1, Bit / (width * 4)));
        int start = unpacked.Levels[level].Start + row * width * 4;
        to.Board.Texture.SetData(level, new(to.X >> level, (to.Y >> level) + row, width, rows), unpacked.Pixels, start, rows * width * 4);
        row += rows;
        if (row == height)
            (level, row) = (level + 1, 0);
    }
}
