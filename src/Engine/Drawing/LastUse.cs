using Rectangle = Microsoft.Xna.Framework.Rectangle;

namespace Velbrand.Engine;

/// <summary>
/// When each square of a board was last needed. It finds the place that can be cleared at the least loss: releasing the oldest pages
/// wherever they lie would leave many holes, none of them large enough.
/// </summary>
internal sealed class LastUse(int columnCount, int rowCount)
{
    /// <summary>Frames, row by row.</summary>
    private readonly int[] squares = new int[columnCount * rowCount];

    /// <summary>All squares are free.</summary>
    public void Clear() => Array.Fill(squares, int.MinValue);

    public void Note(Rectangle area, int frame)
    {
        for (int row = area.Top; row < area.Bottom; row++)
            squares.AsSpan(row * columnCount + area.Left, area.Width).Fill(frame);
    }

    /// <summary>The area of that size that nobody has needed for longest. It uses up what was noted.</summary>
    public (Rectangle Area, int Frame) Oldest(int columns, int rows)
    {
        // Each square takes the latest frame of all that lie in such an area to the right of it and below it.
        Spread(columns, 1);
        Spread(rows, columnCount);
        (int best, int frame) = (0, int.MaxValue);
        for (int row = 0; row + rows <= rowCount; row++)
            for (int at = row * columnCount, end = at + columnCount - columns; at <= end; at++)
                if (squares[at] < frame)
                    (best, frame) = (at, squares[at]);
        return (new(best % columnCount, best / columnCount, columns, rows), frame);
    }

    private void Spread(int length, int step)
    {
        for (int run = 1; run < length;)
        {
            int more = Math.Min(run, length - run);
            ReadOnlySpan<int> ahead = squares.AsSpan(more * step);
            for (int i = 0; i < ahead.Length; i++)
                squares[i] = Math.Max(squares[i], ahead[i]);
            run += more;
        }
    }
}
