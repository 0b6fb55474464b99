using Microsoft.Xna.Framework.Graphics;
using Matrix = Microsoft.Xna.Framework.Matrix;
using Rectangle = Microsoft.Xna.Framework.Rectangle;

namespace Velbrand.Engine;

// The side of the graphics card.
public sealed partial class QuadBatch : IDisposable
{
    /// <summary>
    /// Pictures carry their colours multiplied by alpha. The picture's own alpha stays 0, free to note what a union covers.
    /// </summary>
    private static readonly BlendState over = new()
    {
        ColorSourceBlend = Blend.One, ColorDestinationBlend = Blend.InverseSourceAlpha,
        AlphaSourceBlend = Blend.One, AlphaDestinationBlend = Blend.InverseSourceAlpha,
        ColorWriteChannels = ColorWriteChannels.Red | ColorWriteChannels.Green | ColorWriteChannels.Blue,
    };

    private static readonly BlendState most = new()
    {
        ColorBlendFunction = BlendFunction.Max, AlphaBlendFunction = BlendFunction.Max,
        ColorSourceBlend = Blend.One, ColorDestinationBlend = Blend.One, AlphaSourceBlend = Blend.One, AlphaDestinationBlend = Blend.One,
        ColorWriteChannels = ColorWriteChannels.Alpha,
    };

    private static readonly BlendState whereNoted = new()
    {
        ColorSourceBlend = Blend.DestinationAlpha, ColorDestinationBlend = Blend.InverseDestinationAlpha,
        AlphaSourceBlend = Blend.Zero, AlphaDestinationBlend = Blend.Zero,
    };

    private static readonly RasterizerState whole = new() { CullMode = CullMode.None },
        cut = new() { CullMode = CullMode.None, ScissorTestEnable = true };

    private static readonly SamplerState smooth = new()
    {
        Filter = TextureFilter.Linear, AddressU = TextureAddressMode.Clamp, AddressV = TextureAddressMode.Clamp, MaxMipLevel = UnpackedPage.SmallerCopies,
    };

    private const int Few = 256;

    private readonly GraphicsDevice device;
    private readonly Textures textures;
    private readonly Effect usual;
    private readonly Buffers few = new(), many = new();
    private int indexCount, partCount;
    private int[] indices = new int[6 * 1024], partStarts = new int[64];
    /// <summary>What is drawn in one call each: a run like it, and its first index.</summary>
    private readonly List<(Run Run, int FirstIndex)> calls = [];
    private Effect effect;
    private Matrix transform;
    private bool hasDepth;

    internal QuadBatch(GraphicsDevice device, Textures textures)
    {
        (this.device, this.textures) = (device, textures);
        letters = new(device);
        effect = usual = GlslEffect.Create(device, "picture", """
            void main()
            {
                vec4 c = texture2D(Picture, place);
                c.rgb = mix(c.rgb, vec3(dot(c.rgb, vec3(0.299, 0.587, 0.114))), max(look, 0.0));
                // A silhouette is that of solid things: the shadows and lights in a picture are half clear, and have none.
                c = mix(c, vec4(max(c.a - 0.4, 0.0) / 0.6), max(-look, 0.0));
                c *= colour;
                // Where a closed picture is clear it must not hide anything.
                if (c.a < 0.03) discard;
                gl_FragColor = c;
            }
            """);
    }

    /// <summary>
    /// Whether pages had to be loaded for what was added: then it must be added again, from <see cref="Begin"/> on.
    /// </summary>
    internal bool MustRepeat() => textures.LoadMissing();

    /// <summary>Between two frames.</summary>
    internal void Tidy() => letters.Tidy();

    /// <summary>Starts a pass that shows a box of the world, or of whatever the quads are measured in.</summary>
    /// <param name="hasDepth">Whether closed quads hide what stands deeper.</param>
    /// <param name="effect">Another shader than the usual one.</param>
    internal void Begin(in Box view, bool hasDepth, Effect? effect = null)
    {
        seen = view;
        Vector2 size = view.Size, centre = view.Centre;
        transform = Matrix.CreateScale(2 / size.X, 2 / size.Y, 1);
        transform.M41 = -centre.X * 2 / size.X;
        transform.M42 = -centre.Y * 2 / size.Y;
        this.effect = effect ?? usual;
        this.hasDepth = hasDepth;
        pixelsPerUnit = new Vector2(device.Viewport.Width, device.Viewport.Height) / size;
        isSharp = pixelsPerUnit == Vector2.One;
        (depth, mode, clip, texture) = (0, effect is null ? Mode.Plain : Mode.Replace, NoClip, null);
        (quadCount, runCount, partCount, indexCount) = (0, 0, 0, 0);
        clips.Clear();
        calls.Clear();
    }

    /// <summary>For this pass more counts as seen than its view shows.</summary>
    internal void LookAround(in Box all) => seen = all;

    /// <summary>The quads that follow, up to the next part, keep together. Parts have growing numbers; some may be left out.</summary>
    internal void BeginPart(int number)
    {
        if (number + 1 >= partStarts.Length)
            Array.Resize(ref partStarts, (number + 2) * 2);
        while (partCount <= number)
            partStarts[partCount++] = runCount;
        (mode, clip, texture) = (Mode.Plain, NoClip, null);
    }

    /// <summary>Draws all that was added, unless a page of it is late.</summary>
    /// <param name="order">The numbers of the parts, back to front; none = as they were added.</param>
    internal void End(ReadOnlySpan<int> order = default)
    {
        if (quadCount == 0 || textures.IsLate)
            return;
        if (indices.Length < quadCount * 6)
            indices = new int[corners.Length / 4 * 6];
        if (order.IsEmpty)
            Collect(0, runCount);
        partStarts[partCount] = runCount;
        foreach (int part in order)
            if (part < partCount)
                Collect(partStarts[part], partStarts[part + 1]);
        Submit();
    }

    /// <summary>Puts runs into the order of drawing; neighbours that look the same become one call.</summary>
    private void Collect(int firstRun, int endRun)
    {
        for (int i = firstRun; i < endRun; i++)
        {
            ref readonly Run run = ref runs[i];
            if (calls.Count == 0 || !calls[^1].Run.LooksLike(run))
                calls.Add((run, indexCount));
            int end = i + 1 < runCount ? runs[i + 1].First : quadCount;
            for (int corner = run.First * 4; corner < end * 4; corner += 4)
            {
                Span<int> two = indices.AsSpan(indexCount, 6);
                (two[0], two[1], two[2], two[3], two[4], two[5]) = (corner, corner + 1, corner + 2, corner, corner + 2, corner + 3);
                indexCount += 6;
            }
        }
    }

    private void Submit()
    {
        // A single quad does not need the memory that a whole level had.
        (device.Indices, DynamicVertexBuffer vertices) =
            (quadCount < Few ? few : many).Fill(device, corners, quadCount * 4, indices, indexCount);
        device.SetVertexBuffer(vertices);
        device.SamplerStates[0] = smooth;
        effect.Parameters[0].SetValue(transform);
        effect.CurrentTechnique.Passes[0].Apply();
        for (int i = 0; i < calls.Count; i++)
        {
            (Run run, int first) = calls[i];
            Prepare(run);
            device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, first, ((i + 1 < calls.Count ? calls[i + 1].FirstIndex : indexCount) - first) / 3);
        }
    }

    private void Prepare(in Run run)
    {
        device.BlendState = run.Mode switch { Mode.Mask => most, Mode.FillMask => whereNoted, Mode.Replace => BlendState.Opaque, _ => over };
        device.DepthStencilState = !hasDepth ? DepthStencilState.None
            : run.Mode == Mode.Closed ? DepthStencilState.Default : DepthStencilState.DepthRead;
        device.RasterizerState = run.Clip == NoClip ? whole : cut;
        if (run.Clip != NoClip)
            device.ScissorRectangle = Pixels(clips[run.Clip]);
        device.Textures[0] = run.Texture;
    }

    /// <summary>The framework counts from the top; what lies outside of the picture is cut off.</summary>
    private Rectangle Pixels(in Box box)
    {
        var size = new Vector2(device.Viewport.Width, device.Viewport.Height);
        Vector2 min = Vector2.Clamp(box.Min, Vector2.Zero, size), max = Vector2.Clamp(box.Max, min, size);
        int left = (int)MathF.Round(min.X), top = (int)MathF.Round(size.Y - max.Y);
        return new(left, top, (int)MathF.Round(max.X) - left, (int)MathF.Round(size.Y - min.Y) - top);
    }

    public void Dispose()
    {
        few.Dispose();
        many.Dispose();
        letters.Dispose();
        usual.Dispose();
    }

    /// <summary>Memory of the graphics card for one pass.</summary>
    private sealed class Buffers : IDisposable
    {
        private DynamicVertexBuffer? vertices;
        private DynamicIndexBuffer? indices;

        public (DynamicIndexBuffer, DynamicVertexBuffer) Fill(GraphicsDevice device, Corner[] corners, int cornerCount, int[] order, int indexCount)
        {
            if (vertices is null || vertices.VertexCount < cornerCount)
            {
                // The new ones first: if one got an old one's number, the framework would take it for what is bound already.
                (DynamicVertexBuffer? oldVertices, DynamicIndexBuffer? oldIndices) = (vertices, indices);
                int room = (cornerCount / 4 + cornerCount / 32) * 4;
                vertices = new(device, Corner.Declaration, room, BufferUsage.WriteOnly);
                indices = new(device, IndexElementSize.ThirtyTwoBits, room / 4 * 6, BufferUsage.WriteOnly);
                oldVertices?.Dispose();
                oldIndices?.Dispose();
            }
            vertices.SetData(corners, 0, cornerCount, SetDataOptions.Discard);
            indices!.SetData(order, 0, indexCount, SetDataOptions.Discard);
            return (indices, vertices);
        }

        public void Dispose()
        {
            vertices?.Dispose();
            indices?.Dispose();
        }
    }
}
