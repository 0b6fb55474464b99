using System.Collections.Concurrent;

namespace Velbrand.Engine;

/// <summary>A cut-out figure as drawn: its parts are bones, their order is the order of drawing. All who look like it share it.</summary>
public sealed class Figure
{
    private const float HeroHip = 134, HeadHeight = 44;

    private readonly FigurePart?[] parts = new FigurePart?[Bone.Count];
    private readonly bool[] stands;
    private readonly Func<string, Sprite?> find;
    private readonly Func<string, Figure?> others;
    /// <summary>While it is drawn, cut-scenes are read beside the frames.</summary>
    private readonly ConcurrentDictionary<string, Sprite?> things = [];

    /// <param name="find">What the figure holds when a clip names a thing; null: its hand stays empty.</param>
    /// <param name="others">Finds another figure by its name.</param>
    internal Figure(Sprite drawn, Func<string, Sprite?> find, Func<string, Figure?> others)
    {
        Name = drawn.Name[(drawn.Name.LastIndexOf('/') + 1)..].Split('@')[0];
        (this.find, this.others) = (find, others);
        IsFlat = Name.EndsWith("_back", StringComparison.Ordinal) || Name.EndsWith("_front", StringComparison.Ordinal);
        var chains = new List<(string Chain, FigurePart Part)>();
        foreach (SpritePart part in drawn.Parts)
            if (part.Look == "" && part.Name != "")
                chains.Add((part.Chain == "" ? ChainOf(part.Name) : part.Chain, Add(part)));
        foreach (SpritePart part in drawn.Parts)
            if (part.Look != "")
                this[BoneOf(part)].Add(part.Look, part.Sprite);

        var missing = Bone.Names.Where((_, bone) => parts[bone] is null && bone is not (Bone.Coat or Bone.Tail)).ToList();
        if (missing.Count > 0)
            throw new InvalidDataException($"{drawn.Name} is no figure, it has no {string.Join(", ", missing)}");
        Chains = [.. chains.GroupBy(c => c.Chain, c => c.Part)
            .Select(c => new FigureChain(c.Key, c.Key.EndsWith("Back", StringComparison.Ordinal) && !IsFlat, [.. c]))];
        Ground = [.. chains.SelectMany(c => c.Part.Marks.Where(m => m.Key != "hold").Select(m => (c.Part.Bone, m.Value)))];
        Size = -this[Bone.Pelvis].Pivot.Y / HeroHip;
        stands = [.. Limb.All.Select(l => l.IsLeg || !this[l.End].Marks.ContainsKey("hold"))];
    }

    /// <summary>"Zuvek"; one seen from another side has an ending, "Zuvek_back".</summary>
    public string Name { get; }

    /// <summary>Back to front.</summary>
    internal FigureChain[] Chains { get; }

    /// <summary>Places in poses are written for the hero; a figure with longer legs scales them.</summary>
    internal float Size { get; }

    /// <summary>Seen from behind or from the front: elbows and knees point outwards, and no limb is a far one.</summary>
    internal bool IsFlat { get; }

    /// <summary>The joints as drawn, by bone.</summary>
    internal Vector2[] Pivots { get; } = new Vector2[Bone.Count];

    /// <summary>Points that can touch the ground, with their bones.</summary>
    internal (int Bone, Vector2 Drawn)[] Ground { get; }

    internal FigurePart this[int bone] => parts[bone] ?? throw new InvalidDataException($"{Name} has no {Bone.Names[bone]}");

    /// <summary>Everything that is drawn of it, what it has held so far included.</summary>
    internal IEnumerable<Sprite> Sprites => parts.OfType<FigurePart>().SelectMany(static p => p.Sprites).Concat(things.Values.OfType<Sprite>());

    /// <summary>Coats and tails are not for everybody.</summary>
    internal bool Has(int bone) => parts[bone] is not null;

    /// <summary>Whether a limb ends in something to stand on: feet, and the paws of a dog.</summary>
    internal bool Stands(Limb limb) => stands[limb.Index];

    /// <summary>The same person seen from another side, "_back"; null when there is no such drawing.</summary>
    internal Figure? From(string side) => others(Name + side);

    /// <summary>What it holds when a clip names a thing; null: nothing.</summary>
    internal Sprite? Thing(string name) => things.GetOrAdd(name, find);

    private FigurePart Add(SpritePart drawn)
    {
        int bone = BoneOf(drawn);
        var marks = new Dictionary<string, Vector2>(drawn.Sprite.Marks);
        // The top of the head touches the ground too when the figure rolls.
        if (bone == Bone.Head)
            marks.TryAdd("crown", drawn.Pivot - new Vector2(0, HeadHeight));
        var part = new FigurePart { Bone = bone, Pivot = drawn.Pivot, Marks = marks };
        part.Add("", drawn.Sprite);
        Pivots[bone] = drawn.Pivot;
        return parts[bone] = part;
    }

    private int BoneOf(SpritePart part)
    {
        int bone = Bone.Find(part.Name.Split('-')[0]);
        return bone >= 0 ? bone : throw new InvalidDataException($"no bone of {Name} can be called \"{part.Name}\"");
    }

    private static string ChainOf(string bone)
    {
        string side = bone.EndsWith("Back", StringComparison.Ordinal) ? "Back" : bone.EndsWith("Front", StringComparison.Ordinal) ? "Front" : "";
        bool isLeg = new[] { "thigh", "shin", "foot" }.Any(part => bone.StartsWith(part, StringComparison.Ordinal));
        return side == "" ? "body" : (isLeg ? "leg" : "arm") + side;
    }
}
