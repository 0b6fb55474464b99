using System.Runtime.InteropServices;

namespace Velbrand.Engine;

/// <summary>What the system says about the display, and about the game's window on it.</summary>
public static class Display
{
    /// <summary>0: unknown.</summary>
    public static float DotsPerInch => Sdl.GetDisplayDpi(0, out float diagonal, out _, out _) == 0 ? diagonal : 0;

    /// <summary>What the bars of the system leave of it for a window; without end where that is unknown.</summary>
    public static Vector2 Room => Sdl.GetDisplayUsableBounds(0, out Sdl.Rectangle room) == 0 ? new(room.Width, room.Height) : new(float.PositiveInfinity);

    /// <summary>Without a display the library uses an off-screen driver, as it does on request.</summary>
    public static bool IsMissing => Marshal.PtrToStringUTF8(Sdl.GetCurrentVideoDriver()) is null or "offscreen" or "dummy";

    /// <summary>Says something in a box of the system and waits until it is read. For what comes before the game's own window.</summary>
    public static void Tell(string title, string message) => Sdl.ShowSimpleMessageBox(Sdl.ErrorBox, title, message, 0);

    /// <summary>The system lists the signs that an input method offers: the game has no list of its own. To be called before the window is shown.</summary>
    public static void ListSigns() => Sdl.SetHint("SDL_IME_SHOW_UI", "1");

    /// <summary>Whether the display turns dark when nobody touches the computer. The framework forbids it from the start on.</summary>
    public static void LetSleep(bool may)
    {
        if (may)
            Sdl.EnableScreenSaver();
        else
            Sdl.DisableScreenSaver();
    }

    /// <param name="window">The handle that the framework gives for its window.</param>
    public static bool IsMinimised(nint window) => (Sdl.GetWindowFlags(window) & (Sdl.Hidden | Sdl.Minimised)) != 0;

    /// <summary>Whether the player's keys go to this window.</summary>
    public static bool HasFocus(nint window) => (Sdl.GetWindowFlags(window) & Sdl.Focused) != 0;

    public static bool IsMaximised(nint window) => (Sdl.GetWindowFlags(window) & Sdl.Maximised) != 0;

    /// <summary>How many pictures the display with this window shows in a second; 60 where that is unknown.</summary>
    public static int Rate(nint window) =>
        Sdl.GetCurrentDisplayMode(Sdl.GetWindowDisplayIndex(window), out Sdl.DisplayMode mode) == 0 && mode.Rate > 0 ? mode.Rate : 60;

    public static void Show(nint window) => Sdl.ShowWindow(window);

    public static void Maximise(nint window) => Sdl.MaximiseWindow(window);

    public static void KeepAtLeast(nint window, Vector2 size) => Sdl.SetWindowMinimumSize(window, (int)size.X, (int)size.Y);
}
