using Microsoft.Xna.Framework.Graphics;

namespace Velbrand.Engine;

/// <summary>
/// A graphics device without a window or screen, for tests and tools. It belongs to the thread that made it, and a process may
/// have only one, ever.
/// </summary>
public sealed class OffScreen : IDisposable
{
    private readonly Microsoft.Xna.Framework.Game game;
    private readonly Microsoft.Xna.Framework.GraphicsDeviceManager graphics;

    /// <exception cref="NoGraphicsException">The system lacks something.</exception>
    public OffScreen()
    {
        // A variable set from here would not reach the library.
        if (OperatingSystem.IsLinux())
            Sdl.SetHint("SDL_VIDEODRIVER", "offscreen");
        try
        {
            game = new() { IsFixedTimeStep = false, InactiveSleepTime = TimeSpan.Zero };
            graphics = new(game) { GraphicsProfile = GraphicsProfile.HiDef };
            game.RunOneFrame();
        }
        catch (Exception fault) when (fault is not OutOfMemoryException)
        {
            throw new NoGraphicsException(fault);
        }
        Painter = new(game.GraphicsDevice);
    }

    public Painter Painter { get; }

    internal GraphicsDevice Device => game.GraphicsDevice;

    /// <summary>Draws a world as it stands, in the size of its screen.</summary>
    public Shot Shoot(World world)
    {
        (int width, int height) = ((int)world.Screen.Size.X, (int)world.Screen.Size.Y);
        using var picture = new RenderTarget2D(game.GraphicsDevice, width, height);
        Painter.Paint(world, picture);
        game.GraphicsDevice.SetRenderTarget(null);
        var shot = new Shot(picture);
        // Only here does the device free what was disposed: without it a long film filled the memory.
        game.GraphicsDevice.Present();
        return shot;
    }

    public void Dispose()
    {
        Painter.Dispose();
        graphics.Dispose();
        game.Dispose();
    }
}
