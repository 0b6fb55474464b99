using Microsoft.Xna.Framework.Graphics;

namespace Velbrand.Engine;

/// <summary>
/// A large texture on which pages of pictures lie side by side: what is seen together is drawn in few calls, and a page that comes
/// into view needs no new memory.
/// </summary>
internal sealed class Board : IDisposable
{
    /// <summary>Every graphics card that can run the game has room for such a texture.</summary>
    public const int MostWidth = 8192;

    /// <summary>Places are handed out in squares of so many pixels. Smaller copies of two pages share none, down to a sixteenth.</summary>
    private const int Square = 64, FewSquares = 32;

    /// <summary>A bit for each square.</summary>
    private readonly UInt128[] taken;
    private readonly int columnCount;

    /// <param name="width">In pixels; the height is at least as much as asked for.</param>
    public Board(GraphicsDevice device, int width, int height)
    {
        columnCount = width / Square;
        // One row more for the white place.
        taken = new UInt128[(height + Square - 1) / Square + 1];
        Texture = new(device, width, taken.Length * Square, mipmap: true, SurfaceFormat.Color);
        White = MakeWhite();
    }

    public Texture2D Texture { get; }

    /// <summary>A white place, for quads without a picture.</summary>
    public Cut White { get; }

    /// <summary>In pixels.</summary>
    public Vector2 Size => new(Texture.Width, Texture.Height);

    /// <summary>With its smaller copies.</summary>
    public long ByteCount => Texture.Width * Texture.Height * 4L * 4 / 3;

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
            UInt128 free = ~Over(y, rows) & Squares(columnCount);
            // In the end a bit is left where as many free squares begin.
            for (int run = 1; run < columns;)
            {
                int more = Math.Min(run, columns - run);
                free &= free >> more;
                run += more;
            }
            if (free == 0)
                continue;
            int x = isSmall ? MostWidth / Square - 1 - (int)UInt128.LeadingZeroCount(free) : (int)UInt128.TrailingZeroCount(free);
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
        UInt128 squares = Squares(place.Columns) << (place.X / Square);
        foreach (ref UInt128 row in taken.AsSpan(place.Y / Square, place.Rows))
            row ^= squares;
    }

    private static UInt128 Squares(int count) => UInt128.MaxValue >> (MostWidth / Square - count);

    private Cut MakeWhite()
    {
        BoardPlace place = Take(Square, Square)!;
        uint[] white = new uint[Square * Square];
        Array.Fill(white, uint.MaxValue);
        for (int level = 0, side = Square; level <= UnpackedPage.SmallerCopies; level++, side /= 2)
            Texture.SetData(level, new(place.X >> level, place.Y >> level, side, side), white, 0, side * side);
        Vector2 centre = new Vector2(place.X + Square / 2, place.Y + Square / 2) / Size;
        return new(centre, centre);
    }
}

/// <summary>Where a page lies, in pixels, and how many squares it takes.</summary>
internal sealed record BoardPlace(Board Board, int X, int Y, int Columns, int Rows);
