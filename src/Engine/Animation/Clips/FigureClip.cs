namespace Velbrand.Engine;

/// <summary>Key poses of a figure with the times at which they are reached.</summary>
internal sealed record FigureClip : AnimationClip
{
    /// <summary>The loop repeats its keys with near and far limbs exchanged.</summary>
    public bool Steps { get; init; }

    /// <summary>Units a second that the loop covers; 0: it stays where it is.</summary>
    public float Speed { get; init; }

    /// <summary>The speed is upwards.</summary>
    public bool Climbs { get; init; }

    /// <summary>Seconds in which the figure gets here from whatever it did before.</summary>
    public float In { get; init; } = 0.08f;

    /// <summary>The figure does not breathe.</summary>
    public bool Still { get; init; }

    /// <summary>Seen from another side: the figure with this ending of its name is drawn.</summary>
    public string View { get; init; } = "";

    public required IReadOnlyList<PoseKey> Keys { get; init; }

    /// <summary>Lies under all keys: what they leave out.</summary>
    public Pose Under { get; init; } = new();

    /// <summary>Lies over all keys: what they cannot change.</summary>
    public Pose Over { get; init; } = new();

    /// <summary>All poses of a whole turn, finished and in order.</summary>
    public Moment[] Moments { get; private init; } = [];

    public override float Turn => Steps ? Length * 2 : Length;

    /// <summary>A single pose as a clip.</summary>
    public static FigureClip Of(string name, Pose pose) =>
        new FigureClip { Name = name, Length = 0, Keys = [new(0, pose, KeyEase.Cut, [])] }.Ready();

    /// <summary>The clip with all worked out that is played.</summary>
    public FigureClip Ready() => this with { Moments = WorkOutMoments(), Events = [.. WorkOutEvents()] };

    private Moment[] WorkOutMoments()
    {
        var moments = new List<Moment>();
        float rounds = 0;
        void Add(float at, Pose key, KeyEase ease)
        {
            Pose pose = Under.Over(key).Over(Over);
            if (key.Turn is { } turn)
                rounds = MathF.Round(turn / 360) * 360;
            moments.Add(new(at, pose.Finished(), ease, key.Turn is null ? rounds : 0));
        }
        foreach (PoseKey key in Keys)
            if (key.Ease is { } ease)
                Add(key.At, key.Pose, ease);
        if (Steps)
            foreach (PoseKey key in Keys)
                if (key.Ease is { } ease)
                    Add(key.At + Length, key.Pose.Swapped(View != ""), ease);
        rounds = 0;
        if (Loops)
            Add(Turn, Keys[0].Pose, Keys[0].Ease ?? KeyEase.Even);
        return [.. moments];
    }

    private IEnumerable<ClipEvent> WorkOutEvents() =>
        from step in Enumerable.Range(0, Steps ? 2 : 1)
        from key in Keys
        from written in key.Events
        select ClipEvent.Read(key.At + step * Length, written);
}

/// <summary>A line of a clip as people write it. Without an ease it moves nothing.</summary>
internal sealed record PoseKey(float At, Pose Pose, KeyEase? Ease, string[] Events);

/// <summary>A finished pose that is reached at a time of a clip.</summary>
/// <param name="Rounds">Degrees turned in earlier somersaults, so that the figure does not turn back.</param>
internal sealed record Moment(float At, Pose Pose, KeyEase Ease, float Rounds);
