using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Velbrand.Engine;

/// <summary>
/// Feeds a world with the fingers, the mouse and the keys of the window. The framework passes no fingers on and
/// misses clicks that are shorter than a frame, so all of it is taken from the system's events.
/// </summary>
public sealed unsafe class WindowTouches : IDisposable
{
    private const long Mouse = long.MinValue;

    /// <summary>A program has one window.</summary>
    private static WindowTouches? active;

    private readonly World world;
    private readonly Func<Vector2> windowSize;
    private readonly InputMethod inputMethod;
    private Vector2 mouse;

    /// <param name="windowSize">In the units in which the system reports the mouse: less than pixels on dense displays.</param>
    public WindowTouches(World world, Func<Vector2> windowSize)
    {
        (this.world, this.windowSize, inputMethod) = (world, windowSize, new(world));
        // Else the first finger would move the mouse too.
        Sdl.SetHint("SDL_TOUCH_MOUSE_EVENTS", "0");
        active = this;
        Sdl.AddEventWatch(&Watch, 0);
    }

    /// <inheritdoc cref="InputMethod.ShareKeys"/>
    public void ShareKeys() => inputMethod.ShareKeys();

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Watch(nint userData, Sdl.Event* what)
    {
        active?.Take(*what);
        return 1;
    }

    private void Take(in Sdl.Event what)
    {
        switch (what.Type)
        {
            // Types above 0 are pads beside the screen, whose fingers move the mouse already.
            case Sdl.FingerDown or Sdl.FingerUp or Sdl.FingerMotion when Sdl.GetTouchDeviceType(what.Finger.Device) <= 0:
                Feed(what.Finger.Finger, new(what.Finger.X, what.Finger.Y), what.Type == Sdl.FingerDown, what.Type == Sdl.FingerUp);
                break;
            case Sdl.MouseMotion:
            case Sdl.MouseDown or Sdl.MouseUp when what.Mouse.Button == 1:
                mouse = new Vector2(what.Mouse.X, what.Mouse.Y) / windowSize();
                Feed(Mouse, mouse, what.Type == Sdl.MouseDown, what.Type == Sdl.MouseUp);
                break;
            // Touchpads also report movements to the side and those that do not make a notch yet.
            case Sdl.MouseWheel when what.Wheel.Y != 0:
                world.Interface.Wheel(PointOf(mouse), what.Wheel.Y);
                break;
            case Sdl.KeyDown when what.Key.Repeat == 0 && (what.Key.Modifiers & Sdl.Modifiers) == 0:
                Press(what.Key.Key);
                break;
            case Sdl.KeyDown when IsPaste(what.Key):
                Paste();
                break;
            case Sdl.KeyUp:
                world.Keys.Release((Key)what.Key.Key);
                break;
            case Sdl.TextEditing:
                fixed (byte* text = what.Editing.Text)
                    inputMethod.Unfinished = Marshal.PtrToStringUTF8((nint)text) ?? "";
                break;
        }
    }

    private void Press(int key)
    {
        if (key is Sdl.EscapeKey or Sdl.BackKey)
        {
            // The key takes back the word that the input method puts together, and nothing else.
            if (world.Interface.Focus is not { Unfinished.Length: > 0 })
                world.Touches.PressBack();
        }
        else if (key == Sdl.WholeScreenKey)
            world.Screen.IsWhole = !world.Screen.IsWhole;
        else
            world.Keys.Press((Key)key);
        // The framework types a new line for the other enter key only.
        if (key == (int)Key.NumpadEnter)
            world.Interface.Type('\r');
    }

    /// <summary>Keyboards without Latin letters have the V at its usual place.</summary>
    private static bool IsPaste(in Sdl.KeyEvent key) => (key.Letter == 'v' || (key.Letter > 'z' && key.Key == Sdl.PlaceOfV))
        && (key.Modifiers & Sdl.Shortcut) != 0 && (key.Modifiers & Sdl.Modifiers & ~Sdl.Shortcut) == 0;

    private void Paste()
    {
        if (world.Interface.Focus is null)
            return;
        nint text = Sdl.GetClipboardText();
        world.Interface.Paste(Marshal.PtrToStringUTF8(text) ?? "");
        Sdl.Free(text);
    }

    /// <param name="part">From 0 to 1 over the window, y down.</param>
    private void Feed(long source, Vector2 part, bool isDown, bool isUp)
    {
        Vector2 position = PointOf(part);
        if (isDown)
            world.Touches.Down(source, position);
        else if (isUp)
            world.Touches.Up(source, position);
        else
            world.Touches.Move(source, position);
    }

    private Vector2 PointOf(Vector2 part) => new Vector2(part.X, 1 - part.Y) * world.Screen.Size;

    public void Dispose()
    {
        Sdl.DelEventWatch(&Watch, 0);
        active = null;
    }
}
