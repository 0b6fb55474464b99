using Microsoft.Xna.Framework.Graphics;

namespace Velbrand.Engine;

/// <summary>
/// Collects textured quads: their corners are written once, sent once, and drawn in one call for each run of the same texture.
/// Many things may be added in any order; at the end the caller says in which order they lie over each other.
/// Nothing is allocated once it has grown to its size.
/// </summary>
public sealed partial class QuadBatch
{
    private const float DeepestDepth = 400;
    private const int NoClip = -1;

    private Corner[] corners = new Corner[4 * 1024];
    private Run[] runs = new Run[64];
    private int quadCount, runCount, unionStart;
    private Texture2D? texture;
    private Mode mode;
    private readonly List<Box> clips = [];
    private int clip = NoClip;
    private uint depth;
    private Ink unionInk;
    private Box seen;

    /// <summary>The depth of the quads that follow; smaller is nearer.</summary>
    public float Depth
    {
        set => depth = (uint)(DepthPart(value) * short.MaxValue);
    }

    /// <summary>Whether the quads that follow hide what is drawn after them and stands deeper.</summary>
    public bool Closed
    {
        set => SetMode(value ? Mode.Closed : Mode.Plain);
    }

    /// <summary>Cuts the quads that follow to a box of pixels, counted from the lower left corner; null = not at all.</summary>
    public Box? Clip
    {
        get => clip == NoClip ? null : clips[clip];
        set
        {
            clip = NoClip;
            if (value is { } box)
            {
                clip = clips.Count;
                clips.Add(box);
            }
            texture = null;
        }
    }

    /// <summary>Whether anything between two corners can be seen. What cannot be seen need not be added.</summary>
    public bool Sees(Vector2 min, Vector2 max) => seen.Meets(new(min, max));

    /// <summary>Adds a picture.</summary>
    /// <param name="place">Takes units of the drawing, y down, to where they are drawn.</param>
    public void Add(Sprite sprite, in Matrix3x2 place, in Ink ink)
    {
        if (sprite.Page is not { } page)
            return;
        ref readonly PieceOfPage piece = ref sprite.OnPage;
        Vector2 x = new Vector2(place.M11, place.M12) * piece.Extent.X, y = new Vector2(place.M21, place.M22) * piece.Extent.Y;
        Vector2 start = Vector2.Transform(piece.Corner, place);
        Add(textures.Of(page), start, start + x, start + x + y, start + y, piece.Cut, ink);
    }

    /// <summary>Adds a piece of a page, given in pixels, between two corners that a matrix takes to their places.</summary>
    public void Add(PicturePage page, Vector2 corner, Vector2 opposite, Vector2 pixel, Vector2 lastPixel, in Matrix3x2 place, in Ink ink)
    {
        Vector2 x = new Vector2(place.M11, place.M12) * (opposite.X - corner.X), y = new Vector2(place.M21, place.M22) * (opposite.Y - corner.Y);
        Vector2 start = Vector2.Transform(corner, place);
        Add(textures.Of(page), start, start + x, start + x + y, start + y, new(page.OnTexture(pixel), page.OnTexture(lastPixel)), ink);
    }

    /// <summary>Adds a plain coloured quad; its corners run around it.</summary>
    public void Add(Vector2 a, Vector2 b, Vector2 c, Vector2 d, in Ink ink)
    {
        (Texture2D from, Cut cut) = textures.Plain;
        Add(from, a, b, c, d, cut, ink);
    }

    /// <summary>Adds a piece of a page with any four corners, which run around it; each has its own pixel.</summary>
    public void Add(PicturePage page, ReadOnlySpan<Vector2> places, ReadOnlySpan<Vector2> pixels, in Ink ink) =>
        Add(textures.Of(page), places[0], places[1], places[2], places[3], new(
            Cut.Pack(page.OnTexture(pixels[0])), Cut.Pack(page.OnTexture(pixels[1])),
            Cut.Pack(page.OnTexture(pixels[2])), Cut.Pack(page.OnTexture(pixels[3]))), ink);

    /// <summary>Adds a plain quad that turns from one colour at its first and last corner into another at the two between.</summary>
    public void Add(Vector2 a, Vector2 b, Vector2 c, Vector2 d, in Ink from, in Ink to)
    {
        Add(a, b, c, d, from);
        if (mode == Mode.Mask || from == to)
            return;
        Span<Corner> quad = corners.AsSpan((quadCount - 1) * 4, 4);
        quad[1] = quad[1] with { Colour = to.Packed };
        quad[2] = quad[2] with { Colour = to.Packed };
    }

    /// <summary>Adds a piece of a texture; the corners run around it.</summary>
    internal void Add(Texture2D from, Vector2 a, Vector2 b, Vector2 c, Vector2 d, in Cut cut, in Ink ink)
    {
        if (Shape is { } shape)
            AddCut(shape, from, [new(a, Cut.Unpack(cut.A)), new(b, Cut.Unpack(cut.B)), new(c, Cut.Unpack(cut.C)), new(d, Cut.Unpack(cut.D))], ink);
        else
            Write(from, a, b, c, d, cut, ink);
    }

    private void Write(Texture2D from, Vector2 a, Vector2 b, Vector2 c, Vector2 d, in Cut cut, in Ink ink)
    {
        if (!ReferenceEquals(from, texture))
            StartRun(from);
        if (quadCount * 4 == corners.Length)
            Array.Resize(ref corners, corners.Length * 2);
        Ink used = mode == Mode.Mask ? unionInk : ink;
        uint look = depth | used.Look << 16;
        Span<Corner> quad = corners.AsSpan(quadCount++ * 4, 4);
        quad[0] = new(a, used.Packed, cut.A, look);
        quad[1] = new(b, used.Packed, cut.B, look);
        quad[2] = new(c, used.Packed, cut.C, look);
        quad[3] = new(d, used.Packed, cut.D, look);
    }

    /// <summary>
    /// The quads up to <see cref="EndUnion"/> become one silhouette in one colour: where several lie over each other, a see-through
    /// colour still covers the ground only once.
    /// </summary>
    public void BeginUnion(Colour colour)
    {
        unionInk = Ink.Flat(colour);
        unionStart = quadCount;
        SetMode(Mode.Mask);
    }

    public void EndUnion()
    {
        if (quadCount > unionStart)
        {
            Vector2 min = new(float.MaxValue), max = new(float.MinValue);
            foreach (ref readonly Corner corner in corners.AsSpan(unionStart * 4, (quadCount - unionStart) * 4))
                (min, max) = (Vector2.Min(min, corner.Position), Vector2.Max(max, corner.Position));
            SetMode(Mode.FillMask);
            Add(min, new(max.X, min.Y), max, new(min.X, max.Y), unionInk.Opaque);
        }
        SetMode(Mode.Plain);
    }

    /// <summary>0 = near, 1 = far.</summary>
    internal static float DepthPart(float depth) => Math.Clamp((depth + DeepestDepth) / (2 * DeepestDepth), 0, 1);

    private void SetMode(Mode value)
    {
        if (mode == value)
            return;
        mode = value;
        texture = null;
    }

    private void StartRun(Texture2D from)
    {
        texture = from;
        if (runCount == runs.Length)
            Array.Resize(ref runs, runCount * 2);
        runs[runCount++] = new(from, quadCount, clip, mode);
    }

    /// <summary>What a run of quads does to the picture.</summary>
    private enum Mode : byte
    {
        Plain,
        /// <summary>Hides what is drawn later and stands deeper.</summary>
        Closed,
        /// <summary>Only notes where anything is: the most that any quad covers there.</summary>
        Mask,
        /// <summary>Colours what was noted, and forgets it.</summary>
        FillMask,
        /// <summary>Leaves nothing of what was there.</summary>
        Replace,
    }

    /// <param name="First">The number of its first quad.</param>
    private readonly record struct Run(Texture2D Texture, int First, int Clip, Mode Mode)
    {
        public bool LooksLike(in Run other) => ReferenceEquals(Texture, other.Texture) && Mode == other.Mode && Clip == other.Clip;
    }

    /// <summary>What the graphics card gets for each corner of a quad. There are many, so every byte counts.</summary>
    /// <param name="Place">On the texture, see <see cref="Cut"/>.</param>
    /// <param name="Look">Two shorts: the depth, and the look of the <see cref="Ink"/>.</param>
    internal readonly record struct Corner(Vector2 Position, uint Colour, uint Place, uint Look)
    {
        public static readonly VertexDeclaration Declaration = new(
            new VertexElement(0, VertexElementFormat.Vector2, VertexElementUsage.Position, 0),
            new(8, VertexElementFormat.Color, VertexElementUsage.Color, 0),
            new(12, VertexElementFormat.NormalizedShort2, VertexElementUsage.TextureCoordinate, 0),
            new(16, VertexElementFormat.NormalizedShort2, VertexElementUsage.TextureCoordinate, 1));
    }
}
