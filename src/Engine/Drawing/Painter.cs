using Microsoft.Xna.Framework.Graphics;

namespace Velbrand.Engine;

/// <summary>Draws what the cameras of a world see, then its interface. All of it happens on the thread that opened the window.</summary>
public sealed class Painter : IDisposable
{
    private readonly GraphicsDevice device;
    private readonly Textures textures;
    private readonly QuadBatch quads;
    private readonly ScreenEffects effects;

    public Painter(GraphicsDevice device)
    {
        this.device = device;
        textures = new(device);
        quads = new(device, textures);
        effects = new(device, quads);
    }

    /// <param name="output">null = the window.</param>
    public void Paint(World world, RenderTarget2D? output = null)
    {
        Screen screen = world.Screen;
        textures.Tidy();
        quads.Tidy();
        effects.Start((int)screen.Size.X, (int)screen.Size.Y);
        ReadOnlySpan<int> order = screen.BackToFront;
        foreach (Camera camera in screen.Cameras)
        {
            if (!camera.IsRunning)
                continue;
            Clear(camera);
            PaintWorld(screen.Renderers, order, camera);
            PaintInterface(world, camera);
            effects.Apply(camera, (float)world.Time.RealNow);
        }
        PaintInterface(world, null);
        effects.Finish(output);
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
