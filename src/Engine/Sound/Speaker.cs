namespace Velbrand.Engine;

/// <summary>Plays a mixer on the sound device, from a thread of its own. Without a device it is silent until there is one.</summary>
public sealed unsafe class Speaker : IDisposable
{
    private const int BlockFrames = 2 * Mixer.Block, AheadFrames = 8 * Mixer.Block; // 11 ms and 43 ms
    private const int FrameBytes = 2 * sizeof(float);

    /// <summary>Milliseconds from one look for a device to the next.</summary>
    private const int Patience = 3000;

    /// <summary>Milliseconds that a device has to close.</summary>
    private const int Farewell = 1000;

    private readonly Mixer mixer;
    private readonly Thread thread;
    private readonly ManualResetEventSlim closing = new();
    private volatile bool paused;
    /// <summary>0: there is none. Only the thread deals with it.</summary>
    private uint device;

    public Speaker(Mixer mixer)
    {
        this.mixer = mixer;
        Alsa.KeepQuiet();
        thread = new(Run) { IsBackground = true, Name = "Sound", Priority = ThreadPriority.AboveNormal };
        thread.Start();
    }

    /// <summary>Silent while the game stands still; every sound then goes on where it was.</summary>
    public bool Paused
    {
        get => paused;
        set => paused = value;
    }

    /// <summary>The device does not close. It may never do so, as when another program holds it.</summary>
    public bool Hangs => closing.IsSet && thread.IsAlive;

    public void Dispose()
    {
        closing.Set();
        if (thread.Join(Farewell))
            closing.Dispose();
    }

    private void Run()
    {
        float[] block = new float[2 * BlockFrames];
        while (!closing.IsSet)
        {
            if (device == 0 && !Open())
                closing.Wait(Patience);
            else if (Sdl.GetSoundDeviceStatus(device) == Sdl.Stopped)
            {
                // Somebody has unplugged it: the system takes a moment to choose another one.
                Close();
                closing.Wait(Patience / 10);
            }
            else if (paused || Sdl.QueuedBytes(device) >= AheadFrames * FrameBytes)
                Thread.Sleep(4);
            else
            {
                mixer.Mix(block);
                fixed (float* data = block)
                    if (Sdl.QueueSound(device, data, BlockFrames * FrameBytes) != 0)
                        Thread.Sleep(11); // time passes all the same
            }
        }
        Close();
    }

    private bool Open()
    {
        if (Sdl.InitSubSystem(Sdl.InitSound) != 0)
            return false;
        var wanted = new Sdl.SoundFormat { Rate = Mixer.Rate, Samples = Sdl.Float32, Channels = 2, BlockFrames = BlockFrames };
        device = Sdl.OpenSoundDevice(0, 0, wanted, out _, mayDiffer: 0);
        if (device == 0)
        {
            Sdl.QuitSubSystem(Sdl.InitSound);
            return false;
        }
        Sdl.PauseSoundDevice(device, 0);
        mixer.IsPulled = true;
        return true;
    }

    private void Close()
    {
        if (device == 0)
            return;
        mixer.IsPulled = false;
        Sdl.CloseSoundDevice(device);
        Sdl.QuitSubSystem(Sdl.InitSound);
        device = 0;
    }
}
