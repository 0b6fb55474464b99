namespace Velbrand.Engine;

/// <summary>How quads are coloured, in the form in which the graphics card reads it.</summary>
public readonly record struct Ink
{
    public static readonly Ink White = new(Colour.White);

    private const uint FlatLook = 0x8001;

    /// <param name="grey">0 = the picture's own colours, 1 = grey.</param>
    public Ink(Colour colour, float grey = 0)
    {
        Packed = colour.Packed;
        Look = (uint)(Math.Clamp(grey, 0, 1) * short.MaxValue);
    }

    private Ink(uint packed, uint look) => (Packed, Look) = (packed, look);

    internal uint Packed { get; }

    /// <summary>A short: -1 = only the silhouette, else how grey.</summary>
    internal uint Look { get; }

    /// <summary>The picture's silhouette filled with one colour.</summary>
    public static Ink Flat(Colour colour) => new(colour.Packed, FlatLook);

    internal bool IsClear => Packed >> 24 == 0;

    internal Ink Opaque => new(Packed | 0xff000000, Look);
}
