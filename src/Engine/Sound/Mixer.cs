namespace Velbrand.Engine;

/// <summary>
/// Adds up all sounds that play. Without a device the world lets their time pass; with one, a <see cref="Speaker"/> asks for
/// the samples. Tests and tools call <see cref="Mix"/> themselves.
/// </summary>
public sealed class Mixer
{
    /// <summary>Frames a second, each a sample for the left and one for the right.</summary>
    public const int Rate = 48000;

    /// <summary>Frames that are mixed at a time: 5 ms.</summary>
    public const int Block = 256;

    /// <summary>How many sounds are heard at once; the others run on silently.</summary>
    public const int Heard = 48;

    /// <summary>How soft music gets behind a step or a door, and how fast it does and comes back, a block.</summary>
    private const float Behind = 0.6f, Retreat = 0.06f, Return = 0.005f;

    /// <summary>Blocks without a step or a door before the music comes back, so that it does not sway with them.</summary>
    private const int Patience = 60;

    /// <summary>What is softer than this needs no room.</summary>
    private const float Audible = 0.01f;

    private readonly List<Voice> playing = new(256), fading = new(16);
    private readonly float[] tails = new float[2 * Block];
    private readonly Limiter limiter = new();
    private readonly Lock gate = new();
    private bool hasTails;
    private long started;
    private double unspent;
    private float behind = 1;
    private int calm;

    /// <summary>Volume of the whole mix. May be above 1: the limiter holds peaks below full scale.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>Music and the air of a place run on, but are not heard.</summary>
    public bool HidesBackground { get; set; }

    /// <summary>For sounds alone: whatever is heard, the world's own chance stays the same.</summary>
    public Random Random { get; } = new(1);

    /// <summary>A device asks for the samples, so the world must not let time pass here.</summary>
    internal bool IsPulled { get; set; }

    /// <summary>Starts a recording from its beginning.</summary>
    /// <param name="delay">Seconds until it is heard.</param>
    internal void Play(Voice voice, Recording sound, float delay = 0)
    {
        lock (gate)
        {
            if (voice.IsPlaying)
                FadeOut(voice);
            if (!playing.Contains(voice))
                playing.Add(voice);
            voice.Begin(sound, delay * Rate, ++started);
            if (voice.Behind && voice.GoesOnFromLast())
                fading.Remove(voice.Last);
        }
    }

    internal void Stop(Voice voice)
    {
        lock (gate)
        {
            if (!voice.IsPlaying)
                return;
            FadeOut(voice);
            voice.End();
            playing.Remove(voice);
        }
    }

    internal void GoTo(Voice voice, double seconds)
    {
        lock (gate)
        {
            if (!voice.IsPlaying)
                return;
            FadeOut(voice);
            voice.GoTo(seconds * Rate);
        }
    }

    /// <summary>Fills whole blocks with what is heard next.</summary>
    public void Mix(Span<float> stereo)
    {
        if (stereo.Length % (2 * Block) != 0)
            throw new ArgumentException($"sound is mixed in blocks of {Block} frames");
        lock (gate)
            for (int i = 0; i < stereo.Length; i += 2 * Block)
                MixBlock(stereo.Slice(i, 2 * Block));
    }

    /// <summary>Lets time pass without making any samples.</summary>
    public void Skip(double seconds)
    {
        lock (gate)
        {
            unspent += seconds * Rate;
            double frames = Math.Round(unspent);
            unspent -= frames;
            foreach (Voice voice in playing)
                voice.Skip(frames);
            playing.RemoveAll(static v => !v.IsPlaying);
            fading.Clear();
            hasTails = false;
        }
    }

    private void MixBlock(Span<float> block)
    {
        if (hasTails)
            tails.CopyTo(block);
        else
            block.Clear();
        hasTails = false;

        if (playing.Count > Heard)
        {
            foreach (Voice voice in playing)
                voice.UpdateRank();
            playing.Sort(static (a, b) => a.Rank.CompareTo(b.Rank));
        }
        for (int i = 0; i < Math.Min(playing.Count, Heard); i++)
            if (IsEvent(playing[i]))
                playing[i].Mix(block);
        calm = HasAudible(block) ? 0 : calm + 1;
        behind = calm == 0 ? Math.Max(Behind, behind - Retreat) : calm > Patience ? Math.Min(1, behind + Return) : behind;
        for (int i = 0; i < playing.Count; i++)
            if (i >= Heard)
                playing[i].Skip(Block);
            else if (!IsEvent(playing[i]))
                playing[i].Mix(block, !playing[i].Behind ? 1 : HidesBackground ? 0 : behind);
        foreach (Voice voice in fading)
            voice.Mix(block, behind);
        playing.RemoveAll(static v => !v.IsPlaying);
        fading.RemoveAll(static v => !v.Sounds);
        foreach (ref float sample in block)
            sample *= Volume;
        limiter.Run(block);
    }

    /// <summary>Whether the sound marks an event. A continuous sound needs no attention.</summary>
    private static bool IsEvent(Voice voice) => !voice.Behind && !voice.Loop;

    private static bool HasAudible(ReadOnlySpan<float> block)
    {
        foreach (float sample in block)
            if (MathF.Abs(sample) > Audible)
                return true;
        return false;
    }

    /// <summary>Music takes its time; anything else that is cut off fades away within the next block, since a hard end would click.</summary>
    private void FadeOut(Voice voice)
    {
        if (!voice.Behind)
            CutOff(voice);
        else if (voice.Sounds)
        {
            if (fading.Remove(voice.Last))
                CutOff(voice.Last);
            voice.LeaveToLast();
            fading.Add(voice.Last);
        }
    }

    private void CutOff(Voice voice)
    {
        if (!hasTails)
            Array.Clear(tails);
        hasTails = true;
        voice.Mix(tails, 0);
    }
}
