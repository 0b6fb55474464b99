using System.Diagnostics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Velbrand.Desktop;

/// <summary>The game in a window of any size, or on the whole screen (F11). It stands still while the player is busy with another window.</summary>
internal sealed class GameWindow : Game
{
    /// <summary>Smaller only on a display that has no room for it.</summary>
    private static readonly System.Numerics.Vector2 least = new(960, 540);

    /// <summary>The colour "void" of the palette, which is not read yet when the window opens.</summary>
    private static readonly Color night = new(6, 9, 17);

    /// <summary>Milliseconds of a frame.</summary>
    private const float MostLoading = 5;

    /// <summary>No frame takes so long.</summary>
    private static readonly TimeSpan nap = TimeSpan.FromSeconds(10);

    private readonly Options options;
    private readonly Task<GameContent> content;
    private readonly GraphicsDeviceManager graphics;
    private readonly WindowMemory memory;
    private World world = null!;
    private Painter painter = null!;
    private WindowTouches touches = null!;
    private Speaker? speaker;
    private Action draw = null!;
    private bool wasSeen = true, hasPicture;

    /// <summary>Whether the player is in another window. A window that never had the focus does not pause.</summary>
    private bool isAway, hadFocus;

    /// <summary>By the machine's clock, which goes on while the computer sleeps.</summary>
    private DateTime lastUpdate = DateTime.UtcNow;

    /// <summary>Runs since the last frame began.</summary>
    private readonly Stopwatch frame = Stopwatch.StartNew();

    private GameWindow(Options options, Task<GameContent> content)
    {
        // The memory is read here and not before the framework starts: by now the other thread has loaded the code for it.
        (this.options, this.content, memory) = (options, content, new(Display.Room));
        System.Numerics.Vector2 size = options.Size ?? LastSize;
        graphics = new(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            HardwareModeSwitch = false,
            IsFullScreen = memory.IsWhole && options.Size is null,
            PreferredBackBufferWidth = (int)size.X,
            PreferredBackBufferHeight = (int)size.Y,
        };
        Window.Title = "Velbrand";
        Window.AllowUserResizing = true;
        Display.ListSigns();
        Window.TextInput += (_, letter) => world?.Interface.Type(letter.Character);
        IsMouseVisible = true;
        IsFixedTimeStep = false;
        InactiveSleepTime = TimeSpan.Zero;
    }

    public static void Run(Options options)
    {
        // The content is read while the system opens the window.
        Task<GameContent> content = Task.Run(() => Start.Read(options));
        GameWindow? window = null;
        GameFiles.WriteBeside();
        try
        {
            window = new(options, content);
            if (Display.IsMissing)
                throw new NoDisplayException();
            window.Run();
        }
        catch (Exception fault) when (window?.painter is null && fault is not NoDisplayException)
        {
            throw new NoGraphicsException(fault);
        }
        finally
        {
            window?.Dispose();
            GameFiles.Finish();
        }
    }

    /// <summary>The player may have had a larger display then.</summary>
    private System.Numerics.Vector2 LastSize => System.Numerics.Vector2.Min(memory.Size, Display.Room);

    private System.Numerics.Vector2 PixelSize =>
        new(GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight);

    protected override void LoadContent()
    {
        Display.KeepAtLeast(Window.Handle, System.Numerics.Vector2.Min(least, Display.Room));
        if (memory.IsMaximised && options.Size is null)
            Display.Maximise(Window.Handle);
        ShowNight();
        Device.ShowNotice = SystemNotice.Show;
        painter = new(GraphicsDevice);
        world = Start.Open(options, content.GetAwaiter().GetResult(), PixelSize);
        draw = () => hasPicture = painter.Paint(world);
        world.Screen.DotsPerInch = Display.DotsPerInch;
        world.Screen.IsWhole = graphics.IsFullScreen;
        touches = new(world, () => new(Window.ClientBounds.Width, Window.ClientBounds.Height));
    }

    /// <summary>The player sees at once that the game starts. The framework shows the window only with the first picture.</summary>
    private void ShowNight()
    {
        Display.Show(Window.Handle);
        // The first time, some drivers fill only the size that the window had when it was made.
        for (int i = 0; i < 2; i++)
        {
            GraphicsDevice.Clear(night);
            GraphicsDevice.Present();
        }
    }

    protected override void Update(GameTime time)
    {
        if (world.WantsToQuit || EndSignals.Raised)
            Exit();
        touches.ShareKeys();
        bool hasFocus = !HasSlept() && Display.HasFocus(Window.Handle), isSeen = !Display.IsMinimised(Window.Handle);
        hadFocus |= hasFocus;
        if (isAway == hasFocus && hadFocus)
        {
            isAway = !isAway;
            speaker?.Paused = isAway;
            Display.LetSleep(isAway);
            world.Tell(isAway ? Notice.LostFocus : Notice.GotFocus);
            if (isAway)
                world.Touches.CancelAll();
        }
        if (isSeen != wasSeen)
        {
            wasSeen = isSeen;
            world.Tell(isSeen ? Notice.CameBack : Notice.WentToBackground);
        }
        if (world.Screen.IsWhole != graphics.IsFullScreen)
        {
            // Otherwise the framework restores the size that the window started with.
            (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) = ((int)LastSize.X, (int)LastSize.Y);
            graphics.ToggleFullScreen();
            if (!graphics.IsFullScreen && memory.IsMaximised)
                Display.Maximise(Window.Handle);
        }
    }

    /// <summary>Whoever wakes up his computer comes back as from another window: a mission must not go on before he sees it.</summary>
    private bool HasSlept()
    {
        DateTime before = lastUpdate;
        lastUpdate = DateTime.UtcNow;
        return lastUpdate - before > nap;
    }

    /// <summary>
    /// Waits where the driver does not wait for the display, which would take the whole processor. While the player is away nothing moves:
    /// a picture now and then repairs what other windows have wiped.
    /// </summary>
    protected override bool BeginDraw()
    {
        if (isAway || !wasSeen)
        {
            Thread.Sleep(50);
            return wasSeen && frame.ElapsedMilliseconds > 500;
        }
        // A little less than a picture lasts: a driver that does wait is never made late.
        double rest = 900.0 / Display.Rate(Window.Handle) - frame.Elapsed.TotalMilliseconds;
        if (rest >= 1)
            Thread.Sleep((int)rest);
        return true;
    }

    protected override void Draw(GameTime time)
    {
        frame.Restart();
        if (world.Time.Frame == 1)
        {
            speaker = new(world.Mixer) { Paused = isAway };
            painter.Patience = TimeSpan.FromMilliseconds(MostLoading);
        }
        world.Screen.Size = PixelSize;
        world.Frame(isAway ? 0 : (float)time.ElapsedGameTime.TotalSeconds, draw);
        // The player may just have pressed the switch: until the next update the window still has its old size.
        memory.Note(PixelSize, graphics.IsFullScreen, Display.IsMaximised(Window.Handle));
    }

    /// <summary>Without a new frame the last one stays on the screen.</summary>
    protected override void EndDraw()
    {
        if (hasPicture)
            base.EndDraw();
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            if (options.Size is null)
                memory.Keep();
            world?.Dispose();
            speaker?.Dispose();
            touches?.Dispose();
            painter?.Dispose();
            if (speaker is { Hangs: true })
            {
                // The framework would wait for the device, too, and the window would never close.
                GameFiles.Finish();
                Environment.Exit(0);
            }
        }
        base.Dispose(disposing);
    }
}
