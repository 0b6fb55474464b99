namespace Velbrand.Engine;

/// <summary>What a figure has drawn for one bone.</summary>
internal sealed class FigurePart
{
    private readonly List<(string Name, Sprite Sprite)> looks = [];

    public required int Bone { get; init; }

    /// <summary>The joint, as drawn.</summary>
    public required Vector2 Pivot { get; init; }

    /// <summary>Points as drawn: "hold" = where a hand grips, all others can touch the ground.</summary>
    public required IReadOnlyDictionary<string, Vector2> Marks
    {
        get;
        init
        {
            field = value;
            var sole = new Vector2(Pivot.X, 0);
            (Hold, Heel, Toe) = (value.GetValueOrDefault("hold", Pivot), value.GetValueOrDefault("heel", sole), value.GetValueOrDefault("toe", sole));
        }
    }

    /// <summary>Where a hand grips; other bones have their joint there.</summary>
    public Vector2 Hold { get; private init; }

    /// <summary>About what a foot tips.</summary>
    public Vector2 Heel { get; private init; }

    public Vector2 Toe { get; private init; }

    public IEnumerable<Sprite> Sprites => looks.Select(static l => l.Sprite);

    public void Add(string look, Sprite sprite) => looks.Add((look, sprite));

    /// <summary>Its picture in a look; the usual one where that look is not drawn.</summary>
    public Sprite Look(string? name) => looks[Math.Max(0, IndexOf(name))].Sprite;

    public bool Has(string look) => IndexOf(look) >= 0;

    private int IndexOf(string? name)
    {
        if (!string.IsNullOrEmpty(name))
            for (int i = 0; i < looks.Count; i++)
                if (looks[i].Name == name)
                    return i;
        return -1;
    }
}

/// <summary>Parts that are lit as one sheet of paper, back to front. A far one throws no shadow and has a dimmer edge.</summary>
internal sealed record FigureChain(string Name, bool IsFar, FigurePart[] Parts)
{
    public bool IsNearArm { get; } = Name == "armFront";
}
