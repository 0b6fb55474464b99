using Microsoft.Xna.Framework.Graphics;

namespace Velbrand.Engine;

/// <summary>Draws what the cameras of a world see, then its interface. All of it happens on the thread that opened the window.</summary>
public sealed class Painter : IDisposable
{
    /// <summary>How far it looks ahead, in widths and heights of the view, and in how many frames it has looked at everything.</summary>
    private const float Beside = 0.25f;
    private const int Turns = 16;

    private readonly GraphicsDevice device;
    private readonly Textures textures;
    private readonly QuadBatch quads;
    private readonly ScreenEffects effects;
    private int next;

    public Painter(GraphicsDevice device)
    {
        this.device = device;
        textures = new(device);
        quads = new(device, textures);
        effects = new(device, quads);
    }

    /// <summary>
    /// How much time a frame has for pictures that have come into view and are not on the graphics card yet; usually all that it takes.
    /// </summary>
    public TimeSpan Patience
    {
        set => textures.Patience = value;
    }

    /// <summary>The size in pixels, where that is not the size of the screen.</summary>
    public Vector2? Size { get; set; }

    /// <summary>How many pages of pictures have been loaded so far, and what those that are there take on the graphics card.</summary>
    public (int Count, long Bytes) Pages => (textures.Arrivals, textures.ByteCount);

    /// <summary>Whether pages are on their way.</summary>
    public bool IsLoading => !textures.IsIdle || textures.IsLate;

    /// <param name="output">null = the window.</param>
    /// <returns>Whether there is a picture. When something in view does not come in time, the one before has to stay a little longer.</returns>
    public bool Paint(World world, RenderTarget2D? output = null)
    {
        Screen screen = world.Screen;
        screen.IsPainted = true;
        textures.BeginFrame(screen.IsCovered);
        quads.Tidy();
        Vector2 size = Size ?? screen.Size;
        effects.Start((int)size.X, (int)size.Y);
        ReadOnlySpan<int> order = screen.BackToFront;
        foreach (Camera camera in screen.Cameras)
        {
            if (!camera.IsRunning)
                continue;
            Clear(camera);
            if (!screen.IsCovered)
                PaintWorld(screen.Renderers, order, camera);
            PaintInterface(world, camera);
            if (!textures.IsLate)
                effects.Apply(camera, (float)world.Time.RealNow);
        }
        PaintInterface(world, null);
        foreach (PicturePage page in screen.Expected)
            textures.Foresee(page);
        if (textures.IsLate)
        {
            screen.IsUpToDate = false;
            device.SetRenderTarget(null);
            return false;
        }
        effects.Finish(output);
        LookAhead(world);
        // A program that draws single pictures can wait, and does not draw often enough to load ahead.
        screen.IsUpToDate = textures.IsIdle || textures.Patience == TimeSpan.MaxValue;
        return true;
    }

    /// <summary>
    /// Asks for the pages of what lies just outside the views, and of the whole interface. Each frame looks at some of it: nobody runs
    /// so fast. Behind closed doors there is time for all of it.
    /// </summary>
    private void LookAhead(World world)
    {
        Screen screen = world.Screen;
        textures.Need = Need.Soon;
        ReadOnlySpan<Renderer> renderers = screen.Renderers;
        int step = screen.IsCovered ? 1 : Turns;
        next = (next + 1) % step;
        foreach (Camera camera in screen.Cameras)
        {
            // One that is off gives way to a film, and comes back when that ends.
            Box view = camera.View;
            var around = new Box(view.Min - view.Size * Beside, view.Max + view.Size * Beside);
            quads.Begin(view, hasDepth: false);
            quads.LookAround(around);
            for (int i = next; i < renderers.Length; i += step)
                if (renderers[i].IsNear(camera, around))
                    renderers[i].Draw(quads);
        }
        textures.Need = Need.Perhaps;
        world.Interface.LookAhead(textures, next, step);
        textures.Need = Need.Now;
    }

    /// <summary>Asks all in the order in which they lie in memory, which is much faster than going to and fro.</summary>
    private void PaintWorld(ReadOnlySpan<Renderer> renderers, ReadOnlySpan<int> order, Camera camera)
    {
        do
        {
            quads.Begin(camera.View, hasDepth: true);
            for (int i = 0; i < renderers.Length; i++)
            {
                Renderer renderer = renderers[i];
                if (!renderer.IsSeenBy(camera))
                    continue;
                quads.BeginPart(i);
                quads.Depth = renderer.Node.Position.Z;
                renderer.Draw(quads);
            }
        }
        while (quads.MustRepeat());
        quads.End(order);
    }

    private void PaintInterface(World world, Camera? camera)
    {
        do
        {
            quads.Begin(new(Vector2.Zero, world.Screen.Size), hasDepth: false);
            world.Interface.Draw(quads, camera);
        }
        while (quads.MustRepeat());
        quads.End();
    }

    private void Clear(Camera camera)
    {
        Colour colour = camera.Background;
        if (camera.Clearing == Clearing.Colour)
            device.Clear(ClearOptions.Target | ClearOptions.DepthBuffer, new Microsoft.Xna.Framework.Vector4(colour.R, colour.G, colour.B, 0), 1, 0);
    }

    public void Dispose()
    {
        effects.Dispose();
        quads.Dispose();
        textures.Dispose();
    }
}
