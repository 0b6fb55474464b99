/*
 * Calls into SDL2 that open a sound device and feed it by queue. The sound part is started first,
 * then a device is opened, which begins paused and plays once it is unpaused. Closing the device
 * comes before quitting the sound part.
 */
using System.Runtime.InteropServices;

namespace Velbrand.Engine;

// The sound device.
internal static unsafe partial class Sdl
{
    public const uint InitSound = 0x10;
    public const ushort Float32 = 0x8120;
    public const int Stopped = 0;

    /// <summary>
    /// Mirrors SDL_AudioSpec, so order and sizes must stay. Samples holds the sample format, such
    /// as Float32, while BlockFrames holds a count of frames.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    public struct SoundFormat
    {
        public int Rate;
        public ushort Samples;
        public byte Channels, Silence;
        public ushort BlockFrames, Padding;
        public uint Size;
        public nint Callback, UserData;
    }

    [LibraryImport(Library, EntryPoint = "SDL_InitSubSystem")]
    public static partial int InitSubSystem(uint parts);

    [LibraryImport(Library, EntryPoint = "SDL_QuitSubSystem")]
    public static partial void QuitSubSystem(uint parts);

    /// <summary>
    /// Returns 0 on failure, otherwise the number the other device calls take. Queueing needs a
    /// Callback of 0 in the wanted format.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_OpenAudioDevice")]
    public static partial uint OpenSoundDevice(nint name, int record, in SoundFormat wanted, out SoundFormat got, int mayDiffer);

    [LibraryImport(Library, EntryPoint = "SDL_PauseAudioDevice")]
    public static partial void PauseSoundDevice(uint device, int pause);

    [LibraryImport(Library, EntryPoint = "SDL_GetAudioDeviceStatus")]
    public static partial int GetSoundDeviceStatus(uint device);

    /// <summary>
    /// Counts bytes, not frames: a stereo block of 256 float frames is 2048. SDL copies the data,
    /// so the buffer may be reused afterwards.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_QueueAudio")]
    public static partial int QueueSound(uint device, void* data, uint bytes);

    [LibraryImport(Library, EntryPoint = "SDL_GetQueuedAudioSize")]
    public static partial uint QueuedBytes(uint device);

    [LibraryImport(Library, EntryPoint = "SDL_CloseAudioDevice")]
    public static partial void CloseSoundDevice(uint device);
}
