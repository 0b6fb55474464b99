namespace Velbrand.Engine;

/// <summary>
/// Plays one recording at a time. Its properties may change at any moment and are heard at the next block.
/// A voice that cannot be heard still runs, so that it ends when it should.
/// </summary>
internal sealed class Voice
{
    /// <summary>How far the volume of what lies behind the others moves in a block: from full to nothing in half a second.</summary>
    private const float Softly = Mixer.Block / (0.5f * Mixer.Rate);

    private Recording? sound;
    private Unpacker? unpacker;
    private double position, wait;
    private double? held;
    private float level, left, right;
    private long number;

    /// <summary>1 = as recorded, 2 = an octave higher and twice as fast.</summary>
    public float Pitch { get; set; } = 1;

    public float Volume { get; set; } = 1;

    /// <summary>-1 = left, 1 = right.</summary>
    public float Pan { get; set; }

    public bool Mute { get; set; }

    public bool Loop { get; set; }

    public bool Paused { get; set; }

    /// <summary>
    /// Lies behind the others and gets softer while one of them is heard: music, and the air of a place. It goes softly, whether it is
    /// stopped, held or turned down.
    /// </summary>
    public bool Behind { get; set; }

    /// <summary>When too many play at once, the highest numbers are not heard.</summary>
    public int Priority { get; set; } = 128;

    /// <summary>From the start, or the booking of a delayed one, to the end. A paused sound counts.</summary>
    public bool IsPlaying => Volatile.Read(ref sound) is not null;

    /// <summary>Frames since the beginning of the recording.</summary>
    public double Position => position;

    /// <summary>The order in which voices are heard: audible ones first, then important ones, then older ones.</summary>
    internal long Rank { get; private set; }

    internal void UpdateRank() =>
        Rank = number + ((long)Math.Clamp(Priority, 0, 255) << 48) + (Mute || Paused || wait > 0 || Volume <= 0 ? 1L << 60 : 0);

    internal void Begin(Recording what, double delay, long number)
    {
        this.number = number;
        (position, wait, Paused, held) = (0, delay, false, null);
        level = left = right = float.NaN; // the first block starts at full volume
        sound = what;
    }

    internal void End() => sound = null;

    /// <summary>Whether anything of it is to be heard right now.</summary>
    internal bool Sounds => sound is not null && wait <= 0 && level > 0;

    /// <summary>Where what it played before fades away, when it lies behind the others.</summary>
    internal Voice Last => field ??= new() { Behind = true };

    /// <summary>Hands over what it plays.</summary>
    internal void LeaveToLast()
    {
        Voice last = Last;
        (last.sound, last.position, last.wait, last.level, last.left, last.right) = (sound, position, wait, level, left, right);
        (last.Pitch, last.Pan, last.Loop, last.Volume) = (Pitch, Pan, Loop, 0);
        (last.unpacker, unpacker) = (unpacker, last.unpacker);
    }

    /// <summary>What was stopped a moment ago and comes back goes on as if nothing had been.</summary>
    internal bool GoesOnFromLast()
    {
        Voice last = Last;
        if (!last.Sounds || last.sound != sound || wait > 0)
            return false;
        (position, level, left, right) = (last.position, last.level, last.left, last.right);
        (last.unpacker, unpacker) = (unpacker, last.unpacker);
        last.End();
        return true;
    }

    /// <summary>Goes on from another frame, from silence.</summary>
    internal void GoTo(double frame)
    {
        (position, wait, held) = (frame, 0, null);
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
        float wanted = Paused || Mute ? 0 : Volume;
        level = Behind && !float.IsNaN(level) ? Math.Clamp(wanted, level - Softly, level + Softly) : wanted;
        float volume = level * gain;
        float toLeft = volume * Math.Min(1, 1 - Pan), toRight = volume * Math.Min(1, 1 + Pan);
        if (float.IsNaN(left))
            (left, right) = (toLeft, toRight);
        if (left == 0 && right == 0 && volume == 0)
        {
            Skip(frames);
            return;
        }
        held = Paused ? held ?? position : null;

        int at = (int)Math.Min(frames, Math.Ceiling(wait));
        wait = Math.Max(0, wait - frames);
        float leftStep = (toLeft - left) / frames, rightStep = (toRight - right) / frames;
        while (at < frames && sound is { } playing)
        {
            at += Add(playing, sum[(2 * at)..], leftStep, rightStep);
            Wrap();
        }
        (left, right) = (toLeft, toRight);
        // A pause fades out too; what is heard meanwhile is heard again afterwards.
        if (held is { } pause && level == 0 && sound is not null)
            position = pause;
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
