namespace Velbrand.Engine;

/// <summary>What a state plays: a clip with an aim angle, or a choice by the value of a float (or of a bool, as 0 and 1).</summary>
internal sealed class ClipChoice
{
    private const float Nearly = 0.0001f;

    /// <summary>null: look at the values.</summary>
    public AnimationClip? Clip { get; init; }

    public float Aim { get; init; }

    /// <summary>What follows this clip, if not what follows its state.</summary>
    public string? Then { get; init; }

    /// <summary>The number of the float that decides.</summary>
    public int By { get; init; }

    public (float From, ClipChoice What)[] Values { get; init; } = [];

    /// <summary>The last entry that the value has reached; below all of them the first.</summary>
    public ClipChoice Pick(float[] floats)
    {
        ClipChoice choice = this;
        while (choice.Clip is null)
        {
            int i = choice.Values.Length - 1;
            while (i > 0 && choice.Values[i].From > floats[choice.By] + Nearly)
                i--;
            choice = choice.Values[i].What;
        }
        return choice;
    }

    public IEnumerable<ClipChoice> Leaves => Clip is not null ? [this] : Values.SelectMany(static v => v.What.Leaves);

    public IEnumerable<int> Floats => Clip is not null ? [] : Values.SelectMany(static v => v.What.Floats).Prepend(By).Distinct();
}
