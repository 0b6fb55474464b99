namespace Velbrand.Engine;

/// <summary>How quads are coloured, in the form in which the graphics card reads it.</summary>
public readonly record struct Ink
{
    public static readonly Ink White = new(Colour.White);

    /// <param name="grey">0 = the picture's own colours, 1 = grey.</param>
    public Ink(Colour colour, float grey = 0)
    {
        Packed = colour.Packed;
        Look = (uint)(Math.Clamp(grey, 0, 1) * 255) << 8;
    }

    private Ink(uint packed, uint look) => (Packed, Look) = (packed, look);

    /// <summary>Nothing is drawn where the picture is clear, so that it hides nothing there either.</summary>
    internal const uint LeavesClearParts = 8 << 16;

    internal uint Packed { get; }

    /// <summary>Bytes from the lowest: how flat, how grey, below which alpha nothing is drawn at all.</summary>
    internal uint Look { get; }

    /// <summary>The picture's silhouette filled with one colour.</summary>
    public static Ink Flat(Colour colour) => new(colour.Packed, 255);

    internal Ink Opaque => new(Packed | 0xff000000, Look);
}
