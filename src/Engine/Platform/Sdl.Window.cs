/*
 * Calls into SDL2 for the window, its display, text input, the screen saver and message boxes. The
 * import generator writes the body of each partial method, and the library name passes through the
 * resolver that FindLibrary registers when the module loads. Results reach the caller just as SDL
 * gives them, so a failure shows only in the returned number and throws nothing.
 */
using System.Runtime.InteropServices;

namespace Velbrand.Engine;

// The window and its display.
internal static unsafe partial class Sdl
{
    [LibraryImport(Library, EntryPoint = "SDL_SetHint", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int SetHint(string name, string value);

    [LibraryImport(Library, EntryPoint = "SDL_EnableScreenSaver")]
    public static partial void EnableScreenSaver();

    [LibraryImport(Library, EntryPoint = "SDL_DisableScreenSaver")]
    public static partial void DisableScreenSaver();

    /// <summary>
    /// Gives 0 on success and a negative number on failure; the three out values count only after a
    /// 0.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetDisplayDPI")]
    public static partial int GetDisplayDpi(int display, out float diagonal, out float horizontal, out float vertical);

    [LibraryImport(Library, EntryPoint = "SDL_IsTextInputActive")]
    public static partial int IsTextInputActive();

    [LibraryImport(Library, EntryPoint = "SDL_StartTextInput")]
    public static partial void StartTextInput();

    [LibraryImport(Library, EntryPoint = "SDL_StopTextInput")]
    public static partial void StopTextInput();

    /// <summary>
    /// Filled by native code, so the order and size of the fields must stay those of SDL_Rect: four
    /// 32-bit integers, 16 bytes.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    public struct Rectangle
    {
        public int X, Y, Width, Height;
    }

    [LibraryImport(Library, EntryPoint = "SDL_GetDisplayUsableBounds")]
    public static partial int GetDisplayUsableBounds(int display, out Rectangle bounds);

    /// <summary>
    /// Mirrors SDL_DisplayMode field by field. The four 32-bit fields take 16 bytes, so the pointer
    /// at the end needs no padding before it.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    public struct DisplayMode
    {
        public uint Format;
        public int Width, Height;
        /// <summary>Pictures in a second; 0: unknown.</summary>
        public int Rate;
        public nint DriverData;
    }

    /// <summary>
    /// Negative on failure, so check it before it goes on to a call that takes a display.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetWindowDisplayIndex")]
    public static partial int GetWindowDisplayIndex(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_GetCurrentDisplayMode")]
    public static partial int GetCurrentDisplayMode(int display, out DisplayMode mode);

    public const uint ErrorBox = 0x10;

    [LibraryImport(Library, EntryPoint = "SDL_ShowSimpleMessageBox", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int ShowSimpleMessageBox(uint kind, string title, string message, nint window);

    /// <summary>
    /// Bits of the number that GetWindowFlags returns, to be tested with &amp;, since several can
    /// be set at once: a maximised window with the focus has at least 0x280.
    /// </summary>
    public const uint Hidden = 0x8, Minimised = 0x40, Maximised = 0x80, Focused = 0x200;

    [LibraryImport(Library, EntryPoint = "SDL_GetWindowFlags")]
    public static partial uint GetWindowFlags(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_ShowWindow")]
    public static partial void ShowWindow(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_MaximizeWindow")]
    public static partial void MaximiseWindow(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowMinimumSize")]
    public static partial void SetWindowMinimumSize(nint window, int width, int height);

    /// <summary>Its name stays the library's.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetCurrentVideoDriver")]
    public static partial nint GetCurrentVideoDriver();
}
