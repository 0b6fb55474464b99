using System.Runtime.InteropServices;

namespace Velbrand.Engine;

// The window.
internal static unsafe partial class Sdl
{
    [LibraryImport(Library, EntryPoint = "SDL_SetHint", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int SetHint(string name, string value);
}
