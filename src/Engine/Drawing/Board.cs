using Microsoft.Xna.Framework.Graphics;

namespace Velbrand.Engine;

/// <summary>
/// A large texture on which pages of pictures lie side by side: what is seen together is drawn in few calls, and a page that comes
/// into view needs no new memory.
/// </summary>
internal sealed class Board(GraphicsDevice device, int height = Board.MostHeight) : IDisposable
{
    public const int Width = 4096, MostHeight = 4096;

    /// <summary>Places are handed out in squares of so many pixels. Smaller copies of two pages share none, down to a sixteenth.</summary>
    private const int Square = 32, FewSquares = 128;

    /// <summary>A bit for each square.</summary>
    private readonly UInt128[] taken = new UInt128[height / Square];

    public Texture2D Texture { get; } = new(device, Width, height, mipmap: true, SurfaceFormat.Color);

    public int Height => height;

    /// <summary>With its smaller copies.</summary>
    public long ByteCount => Width * height * 4L * 4 / 3;

    public bool IsEmpty => Array.TrueForAll(taken, static row => row == 0);

    /// <summary>
    /// Takes a free place of that size in pixels; null = there is none. Large pages gather at one end and small ones at the other, so
    /// that those that come and go leave no holes in which nothing large has room.
    /// </summary>
    public BoardPlace? Take(int width, int height)
    {
        int columns = (width + Square - 1) / Square, rows = (height + Square - 1) / Square;
        bool isSmall = columns * rows <= FewSquares;
        for (int i = 0; i + rows <= taken.Length; i++)
        {
            int y = isSmall ? taken.Length - rows - i : i;
            UInt128 free = ~Over(y, rows);
            // In the end a bit is left where as many free squares begin.
            for (int run = 1; run < columns;)
            {
                int more = Math.Min(run, columns - run);
                free &= free >> more;
                run += more;
            }
            if (free == 0)
                continue;
            int x = isSmall ? Width / Square - 1 - (int)UInt128.LeadingZeroCount(free) : (int)UInt128.TrailingZeroCount(free);
            var place = new BoardPlace(this, x * Square, y * Square, columns, rows);
            Turn(place);
            return place;
        }
        return null;
    }

    public void Free(BoardPlace place) => Turn(place);

    public void Dispose() => Texture.Dispose();

    private UInt128 Over(int y, int rows)
    {
        UInt128 any = 0;
        foreach (UInt128 row in taken.AsSpan(y, rows))
            any |= row;
        return any;
    }

    /// <summary>Free squares are taken, taken ones become free.</summary>
    private void Turn(BoardPlace place)
    {
        UInt128 squares = UInt128.MaxValue >> (Width / Square - place.Columns) << (place.X / Square);
        foreach (ref UInt128 row in taken.AsSpan(place.Y / Square, place.Rows))
            row ^= squares;
    }
}

/// <summary>Where a page lies, in pixels, and how many squares it takes.</summary>
internal sealed record BoardPlace(Board Board, int X, int Y, int Columns, int Rows);
