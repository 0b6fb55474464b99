namespace Velbrand.Engine;

/// <summary>Where the four corners of a quad lie on their texture, each as two whole numbers from -32767 to 32767.</summary>
internal readonly record struct Cut(uint A, uint B, uint C, uint D)
{
    /// <summary>An upright piece, given by opposite corners in parts of the texture's size.</summary>
    public Cut(Vector2 first, Vector2 last)
        : this(Pack(first), Pack(new(last.X, first.Y)), Pack(last), Pack(new(first.X, last.Y)))
    {
    }

    public static readonly Cut Whole = new(Vector2.Zero, Vector2.One);

    public static uint Pack(Vector2 place) => Half(place.X) | (uint)Half(place.Y) << 16;

    public static Vector2 Unpack(uint place) => new Vector2((short)place, (short)(place >> 16)) / (2 * short.MaxValue) + new Vector2(0.5f);

    private static ushort Half(float part) => (ushort)(short)MathF.Round((part * 2 - 1) * short.MaxValue);
}

/// <summary>A picture as it is drawn most of the time: all of it, around its own origin.</summary>
internal readonly record struct PieceOfPage(Vector2 Corner, Vector2 Extent, Cut Cut);
