namespace Velbrand.Engine;

/// <summary>Where the four corners of a quad lie on their texture, each as two whole numbers, 32767 being its far edge.</summary>
internal readonly record struct Cut(uint A, uint B, uint C, uint D)
{
    /// <summary>An upright piece, given by opposite corners in parts of the texture's size.</summary>
    public Cut(Vector2 first, Vector2 last)
        : this(Pack(first), Pack(new(last.X, first.Y)), Pack(last), Pack(new(first.X, last.Y)))
    {
    }

    public static readonly Cut Whole = new(Vector2.Zero, Vector2.One);

    public static uint Pack(Vector2 place) => (uint)(place.X * short.MaxValue + 0.5f) | (uint)(place.Y * short.MaxValue + 0.5f) << 16;

    public static Vector2 Unpack(uint place) => new Vector2(place & 0xffff, place >> 16) / short.MaxValue;
}

/// <summary>A picture as it is drawn most of the time: all of it, around its own origin.</summary>
internal readonly record struct PieceOfPage(Vector2 Corner, Vector2 Extent, Cut Cut);
