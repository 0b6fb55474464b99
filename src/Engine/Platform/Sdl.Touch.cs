using System.Runtime.InteropServices;

namespace Velbrand.Engine;

// Fingers, the mouse and keys.
internal static unsafe partial class Sdl
{
    public const uint KeyDown = 0x300, KeyUp = 0x301, TextEditing = 0x302, TextInput = 0x303;
    public const uint MouseMotion = 0x400, MouseDown = 0x401, MouseUp = 0x402, MouseWheel = 0x403;
    public const uint FingerDown = 0x700, FingerUp = 0x701, FingerMotion = 0x702;
    /// <summary>F11 is the key for the whole screen.</summary>
    public const int EscapeKey = 41, WholeScreenKey = 68, BackKey = 270, PlaceOfV = 25;

    /// <summary>Control, alt and the key of the system: what is pressed with them is not for the game.</summary>
    public const int Modifiers = 0xFC0;

    /// <summary>What is held to copy and paste.</summary>
    public static readonly int Shortcut = OperatingSystem.IsMacOS() ? 0xC00 : 0xC0;

    [StructLayout(LayoutKind.Sequential)]
    public struct FingerEvent
    {
        public uint Type, Timestamp;
        public long Device, Finger;
        /// <summary>From 0 to 1 over the window, y down.</summary>
        public float X, Y, DeltaX, DeltaY, Pressure;
        public uint Window;
    }

    /// <summary>A moved mouse, or a pressed or released button; <see cref="Button"/> means something in the latter two only.</summary>
    [StructLayout(LayoutKind.Sequential)]
    public struct MouseEvent
    {
        public uint Type, Timestamp, Window, Device;
        public byte Button, State, Clicks, Padding;
        public int X, Y;
    }

    [StructLayout(LayoutKind.Sequential)]
    public struct WheelEvent
    {
        public uint Type, Timestamp, Window, Device;
        /// <summary>Notches to the right and away from the player.</summary>
        public int X, Y;
    }

    [StructLayout(LayoutKind.Sequential)]
    public struct KeyEvent
    {
        public uint Type, Timestamp, Window;
        public byte State, Repeat, Padding1, Padding2;
        /// <summary>The place on the keyboard, and what is printed there.</summary>
        public int Key, Letter;
        public ushort Modifiers;
    }

    /// <summary>What an input method has put together so far; empty when it is done.</summary>
    [StructLayout(LayoutKind.Sequential)]
    public struct EditingEvent
    {
        public uint Type, Timestamp, Window;
        public fixed byte Text[32];
        public int Start, Length;
    }

    /// <summary>The union of all events is 56 bytes long.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 56)]
    public struct Event
    {
        [FieldOffset(0)] public uint Type;
        [FieldOffset(0)] public FingerEvent Finger;
        [FieldOffset(0)] public MouseEvent Mouse;
        [FieldOffset(0)] public WheelEvent Wheel;
        [FieldOffset(0)] public KeyEvent Key;
        [FieldOffset(0)] public EditingEvent Editing;
    }

    [LibraryImport(Library, EntryPoint = "SDL_AddEventWatch")]
    public static partial void AddEventWatch(delegate* unmanaged[Cdecl]<nint, Event*, int> filter, nint userData);

    [LibraryImport(Library, EntryPoint = "SDL_DelEventWatch")]
    public static partial void DelEventWatch(delegate* unmanaged[Cdecl]<nint, Event*, int> filter, nint userData);

    [LibraryImport(Library, EntryPoint = "SDL_PushEvent")]
    public static partial int PushEvent(Event* e);

    /// <summary>Takes over what the system reports, at the main thread only.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_PumpEvents")]
    public static partial void PumpEvents();

    [LibraryImport(Library, EntryPoint = "SDL_HasEvent")]
    public static partial int HasEvent(uint type);

    /// <summary>Forgets what waits, from one type to the other.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_FlushEvents")]
    public static partial void FlushEvents(uint first, uint last);

    [LibraryImport(Library, EntryPoint = "SDL_GetKeyFromScancode")]
    public static partial int GetKeyFromScancode(int place);

    /// <summary>The name stays the library's.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetKeyName")]
    public static partial nint GetKeyName(int letter);

    [LibraryImport(Library, EntryPoint = "SDL_GetTouchDeviceType")]
    public static partial int GetTouchDeviceType(long device);

    /// <summary>The text belongs to the caller, who frees it.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetClipboardText")]
    public static partial nint GetClipboardText();

    [LibraryImport(Library, EntryPoint = "SDL_SetClipboardText", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int SetClipboardText(string text);

    [LibraryImport(Library, EntryPoint = "SDL_free")]
    public static partial void Free(nint memory);
}
