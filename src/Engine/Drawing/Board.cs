using Microsoft.Xna.Framework.Graphics;
using Rectangle = Microsoft.Xna.Framework.Rectangle;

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
    public const int Square = 64;
    private const int FewSquares = 32;

    /// <summary>What is in view was needed last of all. A small page can still give way: it finds another place more easily than a large one.</summary>
    public const int InView = int.MaxValue / 2;

    /// <summary>A bit for each square.</summary>
    private readonly UInt128[] taken;
    private readonly int columnCount;
    private readonly LastUse lastUse;
    private readonly List<BoardPlace> places = [];

    /// <param name="width">In pixels; the height is at least as much as asked for.</param>
    public Board(GraphicsDevice device, int width, int height)
    {
        columnCount = width / Square;
        // One row more for the white place.
        taken = new UInt128[(height + Square - 1) / Square + 1];
        lastUse = new(columnCount, taken.Length);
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

    /// <summary>Whatever lies on it or is on its way there.</summary>
    public IReadOnlyList<BoardPlace> Places => places;

    /// <summary>
    /// Takes a free place for a page; null = there is none. Large pages gather at one end and small ones at the other, so that those that
    /// come and go leave no holes in which nothing large has room.
    /// </summary>
    public BoardPlace? Take(PicturePage page)
    {
        (int columns, int rows) = SquaresOf(page);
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
            var place = new BoardPlace(this, page, new(x, y, columns, rows));
            places.Add(place);
            Turn(place.Squares);
            return place;
        }
        return null;
    }

    /// <summary>Releases what lies where it was last needed longest ago, so that there is a place for another page.</summary>
    /// <param name="before">What was needed then or later stays. Behind all frames comes <see cref="InView"/>.</param>
    public bool MakeRoom(PicturePage page, int frame, int before)
    {
        lastUse.Clear();
        foreach (BoardPlace place in places)
            lastUse.Note(place.Squares, frame - place.Page.LastDrawn > 1 ? place.Page.NeededAt : InView + place.Page.ByteCount);
        // The white place, which came first, never goes.
        lastUse.Note(places[0].Squares, int.MaxValue);
        (int columns, int rows) = SquaresOf(page);
        (Rectangle oldest, int neededAt) = lastUse.Oldest(columns, rows);
        if (neededAt >= before)
            return false;
        for (int i = places.Count - 1; i >= 0; i--)
            if (places[i].Squares.Intersects(oldest))
                places[i].Page.Release();
        return true;
    }

    public void Free(BoardPlace place)
    {
        places.Remove(place);
        Turn(place.Squares);
    }

    public void Dispose()
    {
        while (places.Count > 0)
            places[^1].Page.Release();
        Texture.Dispose();
    }

    private static (int Columns, int Rows) SquaresOf(PicturePage page) => ((page.Width + Square - 1) / Square, (page.Height + Square - 1) / Square);

    private UInt128 Over(int y, int rows)
    {
        UInt128 any = 0;
        foreach (UInt128 row in taken.AsSpan(y, rows))
            any |= row;
        return any;
    }

    /// <summary>Free squares are taken, taken ones become free.</summary>
    private void Turn(Rectangle area)
    {
        UInt128 squares = Squares(area.Width) << area.X;
        foreach (ref UInt128 row in taken.AsSpan(area.Y, area.Height))
            row ^= squares;
    }

    private static UInt128 Squares(int count) => UInt128.MaxValue >> (MostWidth / Square - count);

    private Cut MakeWhite()
    {
        var page = new PicturePage(() => Stream.Null, "white", Square, Square);
        BoardPlace place = page.Place = Take(page)!;
        uint[] white = new uint[Square * Square];
        Array.Fill(white, uint.MaxValue);
        for (int level = 0, side = Square; level <= UnpackedPage.SmallerCopies; level++, side /= 2)
            Texture.SetData(level, new(place.X >> level, place.Y >> level, side, side), white, 0, side * side);
        Vector2 centre = new Vector2(place.X + Square / 2, place.Y + Square / 2) / Size;
        return new(centre, centre);
    }
}

/// <summary>Where a page lies.</summary>
internal sealed record BoardPlace(Board Board, PicturePage Page, Rectangle Squares)
{
    /// <summary>In pixels.</summary>
    public int X => Squares.X * Board.Square;
    public int Y => Squares.Y * Board.Square;
}
