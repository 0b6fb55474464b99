using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Velbrand.Engine;

/// <summary>The sound system of Linux. On a machine without a sound device it writes eight lines to the terminal, though nothing is wrong.</summary>
internal static unsafe class Alsa
{
    public static void KeepQuiet()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out nint library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out nint setHandler))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)setHandler)(&Ignore);
    }

    /// <summary>Takes the place of a handler that prints the message. Its arguments are not read.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore()
    {
    }
}
