namespace Velbrand.Engine;

/// <summary>
/// Many small pictures that fly, turn and fade: dust, sparks, smoke. It begins when its object is shown and starts anew at every
/// showing. Pairs are the least and the most, and each particle draws its own value between them.
/// </summary>
public sealed partial class Particles : Renderer
{
    /// <summary>What flies; null = small squares of paper.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>How many come at once at the beginning of each round.</summary>
    public int Burst { get; set; }

    /// <summary>How many come each second of the round.</summary>
    public float Rate { get; set; }

    /// <summary>Seconds of a round.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>Whether round follows round.</summary>
    public bool Loop { get; set; }

    /// <summary>Whether it waits for <see cref="Play"/> instead of beginning when it is shown.</summary>
    public bool Waits { get; set; }

    /// <summary>Whether the object is hidden when the last particle has gone.</summary>
    public bool HidesObject { get; set; }

    /// <summary>Whether particles stay behind when the object moves on.</summary>
    public bool InWorld { get; set; } = true;

    /// <summary>Seconds.</summary>
    public Vector2 Life { get; set; } = new(0.5f, 1);

    /// <summary>Units a second.</summary>
    public Vector2 Speed { get; set; } = new(2, 5);

    /// <summary>Degrees on the screen, mirrored with the object: 0 = forwards, 90 = up.</summary>
    public Vector2 Direction { get; set; } = new(0, 360);

    /// <summary>Where they come from: a box around the object's place.</summary>
    public Vector2 Area { get; set; }

    /// <summary>Units a second, each second, downwards.</summary>
    public float Gravity { get; set; }

    /// <summary>How far below the object the floor is on which they come to lie; 0 = none.</summary>
    public float Floor { get; set; }

    /// <summary>The part of its speed that a particle loses each second.</summary>
    public float Drag { get; set; }

    /// <summary>Height when a particle begins; pictures keep their proportions.</summary>
    public Vector2 Size { get; set; } = new(0.2f, 0.4f);

    /// <summary>What has become of the size at the end.</summary>
    public float Growth { get; set; } = 1;

    /// <summary>Degrees a second.</summary>
    public Vector2 Spin { get; set; }

    /// <summary>The colour at the end; it begins in the renderer's own.</summary>
    public Colour EndColour { get; set; } = new(1, 1, 1, 0);

    /// <summary>Whether any particle is there or still to come.</summary>
    public bool IsPlaying => isEmitting || count > 0;

    /// <summary>Begins, or goes on after a pause.</summary>
    public void Play()
    {
        if (!isPaused)
            (isEmitting, age, owed) = (true, 0, Burst);
        isPaused = false;
    }

    public void Pause() => isPaused = IsPlaying;

    /// <summary>Ends a pause; what was not playing stays still.</summary>
    public void Resume() => isPaused = false;

    public void Restart()
    {
        Clear();
        Play();
    }

    /// <summary>No more come; those that live fly on to their end.</summary>
    public void Stop() => (isEmitting, isPaused) = (false, false);

    public void Clear()
    {
        count = 0;
        Stop();
    }
}
