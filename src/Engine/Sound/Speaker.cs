namespace Velbrand.Engine;

/// <summary>Plays a mixer on the sound device, from a thread of its own.</summary>
public sealed unsafe class Speaker : IDisposable
{
    private const int BlockFrames = 2 * Mixer.Block, AheadFrames = 8 * Mixer.Block; // 11 ms and 43 ms
    private const int FrameBytes = 2 * sizeof(float);

    private readonly uint device;
    private readonly Mixer mixer;
    private readonly Thread thread;
    private volatile bool closing, paused;

    private Speaker(uint device, Mixer mixer)
    {
        (this.device, this.mixer) = (device, mixer);
        mixer.IsPulled = true;
        thread = new(Run) { IsBackground = true, Name = "Sound", Priority = ThreadPriority.AboveNormal };
        thread.Start();
    }

    /// <summary>Null when the machine has no usable sound device. The game then runs on in silence.</summary>
    public static Speaker? Open(Mixer mixer)
    {
        Alsa.KeepQuiet();
        if (Sdl.InitSubSystem(Sdl.InitSound) != 0)
            return null;
        var wanted = new Sdl.SoundFormat { Rate = Mixer.Rate, Samples = Sdl.Float32, Channels = 2, BlockFrames = BlockFrames };
        uint device = Sdl.OpenSoundDevice(0, 0, wanted, out _, mayDiffer: 0);
        if (device != 0)
            return new(device, mixer);
        Sdl.QuitSubSystem(Sdl.InitSound);
        return null;
    }

    /// <summary>Silent while the game stands still; every sound then goes on where it was.</summary>
    public bool Paused
    {
        get => paused;
        set => paused = value;
    }

    public void Dispose()
    {
        closing = true;
        thread.Join();
        Sdl.CloseSoundDevice(device);
        Sdl.QuitSubSystem(Sdl.InitSound);
        mixer.IsPulled = false;
    }

    private void Run()
    {
        float[] block = new float[2 * BlockFrames];
        Sdl.PauseSoundDevice(device, 0);
        while (!closing)
        {
            if (paused || Sdl.QueuedBytes(device) >= AheadFrames * FrameBytes)
            {
                Thread.Sleep(4);
                continue;
            }
            mixer.Mix(block);
            fixed (float* data = block)
                if (Sdl.QueueSound(device, data, BlockFrames * FrameBytes) != 0)
                    Thread.Sleep(11); // the device has gone: time passes all the same
        }
    }
}
