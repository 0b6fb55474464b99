namespace Velbrand.Engine;

/// <summary>
/// Plays one recording at a time. Its properties may change at any moment and are heard at the next block.
/// A voice that cannot be heard still runs, so that it ends when it should.
/// </summary>
internal sealed class Voice
{
    private Recording? sound;
    private Unpacker? unpacker;
    private double position, wait;
    private float left, right;
    private long number;

    /// <summary>1 = as recorded, 2 = an octave higher and twice as fast.</summary>
    public float Pitch { get; set; } = 1;

    public float Volume { get; set; } = 1;

    /// <summary>-1 = left, 1 = right.</summary>
    public float Pan { get; set; }

    public bool Mute { get; set; }

    public bool Loop { get; set; }

    public bool Paused { get; set; }

    /// <summary>Lies behind the others and gets softer while one of them is heard: music, and the air of a place.</summary>
    public bool Behind { get; set; }

    /// <summary>When too many play at once, the highest numbers are not heard.</summary>
    public int Priority { get; set; } = 128;

    /// <summary>From the start, or the booking of a delayed one, to the end. A paused sound counts.</summary>
    public bool IsPlaying => Volatile.Read(ref sound) is not null;

    /// <summary>Frames since the beginning of the recording.</summary>
    public double Position => position;

    /// <summary>Who is heard first: what makes a sound at all, then the important, then who came first.</summary>
    internal long Rank { get; private set; }

    internal void UpdateRank() =>
        Rank = number + ((long)Math.Clamp(Priority, 0, 255) << 48) + (Mute || Paused || wait > 0 || Volume <= 0 ? 1L << 60 : 0);

    internal void Begin(Recording what, double delay, long number)
    {
        this.number = number;
        (position, wait, Paused) = (0, delay, false);
        left = right = float.NaN; // the first block starts at full volume
        sound = what;
    }

    internal void End() => sound = null;

    /// <summary>Goes on from another frame, from silence.</summary>
    internal void GoTo(double frame)
    {
        (position, wait) = (frame, 0);
        (left, right) = (0, 0);
        Wrap();
    }

    /// <summary>Goes on without being heard.</summary>
    internal void Skip(double frames)
    {
        if (Paused || sound is null)
            return;
        double waited = Math.Min(wait, frames);
        wait -= waited;
        position += (frames - waited) * Pitch;
        (left, right) = (0, 0);
        Wrap();
    }

    /// <summary>Adds the next frames to a sum of both sides.</summary>
    /// <param name="gain">0 lets the sound fade away within these frames.</param>
    internal void Mix(Span<float> sum, float gain = 1)
    {
        int frames = sum.Length / 2;
        float volume = Paused || Mute ? 0 : Volume * gain;
        float toLeft = volume * Math.Min(1, 1 - Pan), toRight = volume * Math.Min(1, 1 + Pan);
        if (float.IsNaN(left))
            (left, right) = (toLeft, toRight);
        if (left == 0 && right == 0 && volume == 0)
        {
            Skip(frames);
            return;
        }
        // A pause fades out too; what is heard meanwhile is heard again afterwards.
        double resume = Paused ? position : -1;

        int at = (int)Math.Min(frames, Math.Ceiling(wait));
        wait = Math.Max(0, wait - frames);
        float leftStep = (toLeft - left) / frames, rightStep = (toRight - right) / frames;
        while (at < frames && sound is { } playing)
        {
            at += Add(playing, sum[(2 * at)..], leftStep, rightStep);
            Wrap();
        }
        (left, right) = (toLeft, toRight);
        if (resume >= 0 && sound is not null)
            position = resume;
    }

    /// <summary>Adds what can be had in one go and answers how many frames that were.</summary>
    private int Add(Recording playing, Span<float> sum, float leftStep, float rightStep)
    {
        short[] samples = playing.Samples!;
        double from = position;
        double end = playing.Frames;
        if (playing.Packets is not null)
        {
            unpacker ??= new();
            int start = unpacker.MoveTo((int)position, playing, Loop);
            samples = unpacker.Window;
            from -= start;
            end = Math.Min(end - start, Recording.PacketFrames);
        }

        double step = Pitch;
        int count = (int)Math.Clamp(Math.Ceiling((end - from) / step), 1, sum.Length / 2);
        int channels = playing.Channels, other = channels - 1;
        float leftGain = left / 32768, rightGain = right / 32768;
        (leftStep, rightStep) = (leftStep / 32768, rightStep / 32768);
        // Beyond the last frame of a plain recording lies its first one.
        int last = playing.Packets is null ? playing.Frames - 1 : int.MaxValue;
        for (int i = 0; i < count; i++)
        {
            int whole = (int)from;
            float part = (float)(from - whole);
            int now = whole * channels, next = whole < last ? now + channels : 0;
            sum[2 * i] += leftGain * (samples[now] + (samples[next] - samples[now]) * part);
            sum[2 * i + 1] += rightGain * (samples[now + other] + (samples[next + other] - samples[now + other]) * part);
            leftGain += leftStep;
            rightGain += rightStep;
            from += step;
        }
        (left, right) = (leftGain * 32768, rightGain * 32768);
        position += count * step;
        return count;
    }

    private void Wrap()
    {
        if (sound is not { } playing || position < playing.Frames)
            return;
        if (Loop)
            position %= playing.Frames;
        else
        {
            position = 0;
            sound = null;
        }
    }
}
