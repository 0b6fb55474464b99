using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Microsoft.Xna.Framework.Input;

namespace Velbrand.Desktop;

/// <summary>The game in a window of any size, or on the whole screen (F11). It stands still while nobody can see it.</summary>
internal sealed class GameWindow : Game
{
    private readonly Options options;
    private readonly Task<GameContent> content;
    private readonly GraphicsDeviceManager graphics;
    private World world = null!;
    private Painter painter = null!;
    private WindowTouches touches = null!;
    private Speaker? speaker;
    private Action draw = null!;
    private bool wasSeen = true, hadFocus = true;

    private GameWindow(Options options, Task<GameContent> content)
    {
        (this.options, this.content) = (options, content);
        graphics = new(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            HardwareModeSwitch = false,
            PreferredBackBufferWidth = (int)(options.Size?.X ?? 1280),
            PreferredBackBufferHeight = (int)(options.Size?.Y ?? 720),
        };
        Window.Title = "Velbrand";
        Window.AllowUserResizing = true;
        Window.KeyDown += OnKeyDown;
        Window.TextInput += (_, letter) => world?.Interface.Type(letter.Character);
        IsMouseVisible = true;
        IsFixedTimeStep = false;
        InactiveSleepTime = TimeSpan.Zero;
    }

    public static void Run(Options options)
    {
        // The content is read while the system opens the window.
        var content = Task.Run(static () => new GameContent(ContentFolder.Find()));
        GameWindow? window = null;
        try
        {
            window = new(options, content);
            window.Run();
        }
        catch (Exception fault) when (window?.painter is null)
        {
            throw new NoGraphicsException(fault);
        }
        finally
        {
            window?.Dispose();
        }
    }

    private System.Numerics.Vector2 PixelSize =>
        new(GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight);

    private bool IsSeen => !Display.IsMinimised(Window.Handle);

    protected override void LoadContent()
    {
        painter = new(GraphicsDevice);
        world = Start.Open(options, content.GetAwaiter().GetResult(), PixelSize);
        draw = () => painter.Paint(world);
        world.Screen.DotsPerInch = Display.DotsPerInch;
        touches = new(world, () => new(Window.ClientBounds.Width, Window.ClientBounds.Height));
    }

    protected override void Update(GameTime time)
    {
        if (world.WantsToQuit || EndSignals.Raised)
            Exit();
        // Some systems need a tenth of a second to find out that they have no sound: the first picture does not wait for it.
        if (world.Time.Frame == 1)
            speaker = Speaker.Open(world.Mixer);
        if (IsSeen != wasSeen)
        {
            wasSeen = !wasSeen;
            speaker?.Paused = !wasSeen;
            world.Tell(wasSeen ? Notice.CameBack : Notice.WentToBackground);
        }
        if (IsActive != hadFocus)
        {
            hadFocus = !hadFocus;
            world.Tell(hadFocus ? Notice.GotFocus : Notice.LostFocus);
            if (!hadFocus)
                world.Touches.CancelAll();
        }
    }

    protected override void Draw(GameTime time)
    {
        if (!wasSeen)
        {
            Thread.Sleep(50);
            return;
        }
        world.Screen.Size = PixelSize;
        world.Frame((float)time.ElapsedGameTime.TotalSeconds, draw);
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            world?.Dispose();
            speaker?.Dispose();
            touches?.Dispose();
            painter?.Dispose();
        }
        base.Dispose(disposing);
    }

    private void OnKeyDown(object? sender, InputKeyEventArgs key)
    {
        if (key.Key == Keys.F11)
            graphics.ToggleFullScreen();
    }
}
