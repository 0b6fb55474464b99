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

    private readonly GraphicsDevice device;
    private readonly Textures textures;
    private readonly Effect usual;
    private DynamicVertexBuffer vertexBuffer = null!;
    private IndexBuffer indexBuffer = null!;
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
                c.rgb = mix(c.rgb, vec3(dot(c.rgb, vec3(0.299, 0.587, 0.114))), look.g);
                c.rgb = mix(c.rgb, vec3(c.a), look.r);
                c *= colour;
                if (c.a < look.b) discard;
                gl_FragColor = c;
            }
            """);
        Grow(corners.Length / 4);
    }

    /// <summary>Between two frames.</summary>
    internal void Tidy() => letters.Tidy();

    /// <summary>How many calls the last pass took.</summary>
    internal int DrawCalls { get; private set; }

    /// <summary>Starts a pass that shows a box of the world, or of whatever the quads are measured in.</summary>
    /// <param name="hasDepth">Whether closed quads hide what stands deeper.</param>
    /// <param name="effect">Another shader than the usual one.</param>
    internal void Begin(in Box view, bool hasDepth, Effect? effect = null)
    {
        Vector2 size = view.Size, centre = view.Centre;
        transform = Matrix.CreateScale(2 / size.X, 2 / size.Y, 1);
        transform.M41 = -centre.X * 2 / size.X;
        transform.M42 = -centre.Y * 2 / size.Y;
        this.effect = effect ?? usual;
        this.hasDepth = hasDepth;
        pixelsPerUnit = new Vector2(device.Viewport.Width, device.Viewport.Height) / size;
        isSharp = pixelsPerUnit == Vector2.One;
        (depth, mode, clip, texture) = (0, effect is null ? Mode.Plain : Mode.Replace, null, null);
        (quadCount, runCount) = (0, 0);
    }

    /// <summary>Draws all that was added.</summary>
    internal void End()
    {
        DrawCalls = runCount;
        if (quadCount == 0)
            return;
        if (indexBuffer.IndexCount < quadCount * 6)
            Grow(corners.Length / 4);
        vertexBuffer.SetData(corners, 0, quadCount * 4, SetDataOptions.Discard);
        device.SetVertexBuffer(vertexBuffer);
        device.Indices = indexBuffer;
        device.SamplerStates[0] = SamplerState.LinearClamp;
        effect.Parameters[0].SetValue(transform);
        effect.CurrentTechnique.Passes[0].Apply();
        for (int i = 0; i < runCount; i++)
            Draw(runs[i], i + 1 < runCount ? runs[i + 1].First : quadCount);
    }

    private void Draw(in Run run, int end)
    {
        device.BlendState = run.Mode switch { Mode.Mask => most, Mode.FillMask => whereNoted, Mode.Replace => BlendState.Opaque, _ => over };
        device.DepthStencilState = !hasDepth ? DepthStencilState.None
            : run.Mode == Mode.Closed ? DepthStencilState.Default : DepthStencilState.DepthRead;
        device.RasterizerState = run.Clip is null ? whole : cut;
        if (run.Clip is { } box)
            device.ScissorRectangle = Pixels(box);
        device.Textures[0] = run.Texture;
        device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, run.First * 6, (end - run.First) * 2);
    }

    /// <summary>The framework counts from the top; what lies outside of the picture is cut off.</summary>
    private Rectangle Pixels(in Box box)
    {
        var size = new Vector2(device.Viewport.Width, device.Viewport.Height);
        Vector2 min = Vector2.Clamp(box.Min, Vector2.Zero, size), max = Vector2.Clamp(box.Max, min, size);
        int left = (int)MathF.Round(min.X), top = (int)MathF.Round(size.Y - max.Y);
        return new(left, top, (int)MathF.Round(max.X) - left, (int)MathF.Round(size.Y - min.Y) - top);
    }

    private void Grow(int quads)
    {
        DisposeBuffers();
        vertexBuffer = new(device, Corner.Declaration, quads * 4, BufferUsage.WriteOnly);
        indexBuffer = new(device, IndexElementSize.ThirtyTwoBits, quads * 6, BufferUsage.WriteOnly);
        var indices = new int[quads * 6];
        for (int i = 0; i < indices.Length; i++)
            indices[i] = i / 6 * 4 + (i % 6) switch { 0 or 3 => 0, 1 => 1, 2 or 4 => 2, _ => 3 };
        indexBuffer.SetData(indices);
    }

    private void DisposeBuffers()
    {
        vertexBuffer?.Dispose();
        indexBuffer?.Dispose();
    }

    public void Dispose()
    {
        DisposeBuffers();
        letters.Dispose();
        usual.Dispose();
    }
}
