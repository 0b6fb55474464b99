/*
 * Collects a frame in an off-screen picture and puts it through full-screen shaders before it goes
 * out. Start binds and clears that picture, Apply bends, greys or ages what has been drawn so far
 * as a camera asks, and Finish copies the result to the output. Change and Pass swap between two
 * render targets, since a shader cannot read the one it writes. Apply leaves the result in the
 * first, and Start and Finish rely on that.
 */
using Microsoft.Xna.Framework.Graphics;

namespace Velbrand.Engine;

/// <summary>Holds the picture while it is drawn, and changes all of it at once: grey, an old film, a fisheye. What is off costs nothing.</summary>
internal sealed class ScreenEffects : IDisposable
{
    private readonly GraphicsDevice device;
    private readonly QuadBatch quads;
    private readonly Effect copy, keep, grey, fisheye, film;
    private RenderTarget2D? picture, changed;
    /// <summary>
    /// Tells which of the two holds the newest state; Apply brings it back to false before it
    /// returns.
    /// </summary>
    private bool isInChanged;

    public ScreenEffects(GraphicsDevice device, QuadBatch quads)
    {
        (this.device, this.quads) = (device, quads);
        // Its alpha of 1 makes the output opaque, while the other shaders write 0, the alpha that
        // Start clears to.
        copy = GlslEffect.Create(device, "copy", "void main() { gl_FragColor = vec4(texture2D(Picture, place).rgb, 1.0); }");
        keep = GlslEffect.Create(device, "keep", "void main() { gl_FragColor = vec4(texture2D(Picture, place).rgb, 0.0); }");
        // The weights add up to 1, so white stays white; pure red at Amount 1 becomes a grey of
        // 0.299.
        grey = GlslEffect.Create(device, "grey", """
            void main()
            {
                vec3 c = texture2D(Picture, place).rgb;
                gl_FragColor = vec4(mix(c, vec3(dot(c, vec3(0.299, 0.587, 0.114))), Amount), 0.0);
            }
            """, new Uniform("Amount", 1));
        // The rim counts from 0 halfway to a corner up to 1 in it. At Amount 1 a corner reads from
        // 1.1, outside the picture, and so comes out black.
        fisheye = GlslEffect.Create(device, "fisheye", """
            void main()
            {
                // Only the rim is bent, as by thick glasses. Camera.ThroughFisheye does the same for taps.
                vec2 size = vec2(Aspect, 1.0), p = (place * 2.0 - 1.0) * size;
                float rim = max(length(p) / length(size) - 0.5, 0.0) * 2.0;
                vec2 from = p * (1.0 + 0.2 * Amount * rim * rim) / size * 0.5 + 0.5;
                vec2 inside = step(vec2(0.0), from) * step(from, vec2(1.0));
                gl_FragColor = vec4(texture2D(Picture, from).rgb * inside.x * inside.y * (1.0 - 0.5 * Amount * rim * rim), 0.0);
            }
            """, new Uniform("Amount", 1), new Uniform("Aspect", 1));
        // The noise changes 24 times per unit of Time, and the mod keeps the seeds small, where
        // floats are still exact enough. Grain lies in squares of two pixels.
        film = GlslEffect.Create(device, "film", """
            float random(vec2 p) { return fract(sin(dot(p, vec2(12.9898, 78.233))) * 43758.5453); }
            void main()
            {
                float frame = floor(mod(Time, 100.0) * 24.0);
                float grain = random(floor(place * Size / 2.0) + frame) - 0.5;
                float scratch = 0.0;
                for (int i = 0; i < 4; i++)
                {
                    float seed = frame + float(i) * 17.0;
                    float at = random(vec2(seed, 1.0)) + 0.003 * sin(place.y * 9.0 + seed);
                    scratch += step(0.5, random(vec2(seed, 2.0))) * (1.0 - smoothstep(0.5, 1.5, abs(place.x - at) * Size.x));
                }
                gl_FragColor = vec4(texture2D(Picture, place).rgb + Amount * (grain * 0.07 + scratch * 0.2), 0.0);
            }
            """, new Uniform("Amount", 1), new Uniform("Time", 1), new Uniform("Size", 2));
    }

    /// <summary>Everything is drawn into a picture of this size until <see cref="Finish"/>.</summary>
    public void Start(int width, int height)
    {
        if (picture is null || picture.Width != width || picture.Height != height)
        {
            // Both go together, because Change makes the second in the size of the first.
            picture?.Dispose();
            changed?.Dispose();
            changed = null;
            picture = new(device, width, height, false, SurfaceFormat.Color, DepthFormat.Depth24, 0, RenderTargetUsage.PreserveContents);
        }
        device.SetRenderTarget(picture);
        device.Clear(ClearOptions.Target | ClearOptions.DepthBuffer, default(Microsoft.Xna.Framework.Vector4), 1, 0);
    }

    public void Apply(Camera camera, float time)
    {
        if (camera.Fisheye > 0)
        {
            fisheye.Parameters["Aspect"].SetValue(camera.Aspect);
            Change(fisheye, camera.Fisheye);
        }
        if (camera.Grey > 0)
            Change(grey, camera.Grey);
        // Film comes last, so that its grain and scratches are neither bent nor greyed.
        if (camera.Film > 0)
        {
            film.Parameters["Time"].SetValue(time);
            film.Parameters["Size"].SetValue(new Microsoft.Xna.Framework.Vector2(picture!.Width, picture.Height));
            Change(film, camera.Film);
        }
        // The first picture alone knows the depths, which later cameras may need.
        if (isInChanged)
            Pass(keep);
    }

    /// <param name="output">null = the window.</param>
    public void Finish(RenderTarget2D? output)
    {
        device.SetRenderTarget(output);
        Fill(copy, picture!);
    }

    /// <summary>
    /// Draws at once, so the effect's other uniforms have to be set before. The second picture is
    /// made only when an effect first needs it.
    /// </summary>
    private void Change(Effect effect, float amount)
    {
        changed ??= new(device, picture!.Width, picture.Height, false, SurfaceFormat.Color, DepthFormat.None);
        effect.Parameters["Amount"].SetValue(Math.Min(amount, 1));
        Pass(effect);
    }

    /// <summary>From one of the two pictures to the other.</summary>
    private void Pass(Effect effect)
    {
        device.SetRenderTarget(isInChanged ? picture : changed);
        Fill(effect, isInChanged ? changed! : picture!);
        isInChanged = !isInChanged;
    }

    private void Fill(Effect effect, Texture2D from)
    {
        quads.Begin(new(-Vector2.One, Vector2.One), hasDepth: false, effect);
        quads.Add(from, new(-1, 1), new(1, 1), new(1, -1), new(-1, -1), Cut.Whole, Ink.White);
        quads.End();
    }

    /// <summary>
    /// The device and the batch were handed in and stay alive.
    /// </summary>
    public void Dispose()
    {
        picture?.Dispose();
        changed?.Dispose();
        copy.Dispose();
        keep.Dispose();
        grey.Dispose();
        fisheye.Dispose();
        film.Dispose();
    }
}
