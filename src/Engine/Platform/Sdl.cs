using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Velbrand.Engine;

/// <summary>
/// What the game needs of SDL2 beyond the drawing framework's own wrapper. The framework ships the library, so both sides share
/// one copy of it. Each topic declares its calls in a file of its own.
/// </summary>
internal static unsafe partial class Sdl
{
    private const string Library = "SDL2";

#pragma warning disable CA2255 // The library must be found before the first call, wherever that comes from.
    [ModuleInitializer]
    internal static void FindLibrary() => NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, Resolve);
#pragma warning restore CA2255

    private static nint Resolve(string name, Assembly assembly, DllImportSearchPath? path) => name != Library
        ? 0
        : NativeLibrary.Load(OperatingSystem.IsWindows() ? "SDL2.dll"
            : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0", assembly, path);
}
