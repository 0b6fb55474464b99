using System.Diagnostics;

namespace Velbrand.Engine;

/// <summary>A page on its way to the graphics card: another thread unpacks it, then it is sent some rows at a time.</summary>
/// <param name="atOnce">Whether this thread unpacks it.</param>
internal sealed class Delivery(PicturePage page, bool atOnce)
{
    /// <summary>So many bytes take a fraction of a millisecond.</summary>
    private const int Bit = 512 << 10;

    private readonly Task<UnpackedPage> unpacking = atOnce ? Task.FromResult(page.TakeUnpacked()) : Task.Run(page.TakeUnpacked);
    private int level, row;

    /// <summary>Where it will lie; null = nothing has been sent.</summary>
    public BoardPlace? Place { get; set; }

    public bool IsUnpacked => unpacking.IsCompleted;

    /// <summary>Waits until it can be sent, or the time is over.</summary>
    public bool Await(long start, TimeSpan time)
    {
        if (!IsUnpacked && time != TimeSpan.MaxValue && !unpacking.Wait(Left(start, time)))
            return false;
        unpacking.GetAwaiter().GetResult();
        return true;
    }

    /// <summary>Sends it until all has arrived or the time is over.</summary>
    /// <returns>Whether all has arrived.</returns>
    public bool Send(BoardPlace to, long start, TimeSpan time)
    {
        UnpackedPage pixels = unpacking.Result;
        while (level < pixels.Levels.Count)
        {
            SendRows(to, pixels);
            if (level < pixels.Levels.Count && Left(start, time) == TimeSpan.Zero)
                return false;
        }
        return true;
    }

    private static TimeSpan Left(long start, TimeSpan time)
    {
        TimeSpan left = time - Stopwatch.GetElapsedTime(start);
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    private void SendRows(BoardPlace to, UnpackedPage pixels)
    {
        int width = Math.Max(1, page.Width >> level), height = Math.Max(1, page.Height >> level);
        int rows = Math.Min(height - row, Math.Max(1, Bit / (width * 4)));
        int start = pixels.Levels[level].Start + row * width * 4;
        to.Board.Texture.SetData(level, new(to.X >> level, (to.Y >> level) + row, width, rows), pixels.Pixels, start, rows * width * 4);
        row += rows;
        if (row == height)
            (level, row) = (level + 1, 0);
    }
}
