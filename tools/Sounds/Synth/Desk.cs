namespace Velbrand.Sounds;

/// <summary>Where sounds are mixed: what is heard of them on the left and right, and what goes into the room.</summary>
internal sealed class Desk(int length, bool mono)
{
    public Sound Dry { get; } = new(length, mono);
    public float[] Wet { get; } = new float[length];

    public void Add(float[] samples, int at, double gain, double pan, double share)
    {
        pan = Math.Clamp(pan, -1, 1);
        Sound.Add(Dry.Left, samples, at, gain * (Dry.Mono ? 1 : Math.Sqrt(1 - pan)));
        if (!Dry.Mono)
            Sound.Add(Dry.Right, samples, at, gain * Math.Sqrt(1 + pan));
        Sound.Add(Wet, samples, at, gain * share);
    }

    public void Add(Desk other, int at, double gain)
    {
        Sound.Add(Dry.Left, other.Dry.Left, at, gain);
        if (!Dry.Mono)
            Sound.Add(Dry.Right, other.Dry.Right, at, gain);
        Sound.Add(Wet, other.Wet, at, gain);
    }
}
