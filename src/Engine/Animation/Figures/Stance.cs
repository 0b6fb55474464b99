namespace Velbrand.Engine;

/// <summary>One picture of a figure as it lies.</summary>
/// <param name="Place">Takes a point of the drawing there; both count from the figure's origin, y down.</param>
internal readonly record struct FigureQuad(Sprite Sprite, Matrix3x2 Place);

/// <summary>
/// A figure in one posture: an angle and a place for every bone, and what its hands hold. y points down, the ground is 0.
/// It is made once and takes pose after pose; no method here allocates.
/// </summary>
internal sealed partial class Stance(Figure figure)
{
    private readonly Vector2[] turns = new Vector2[Bone.Count];

    public Figure Figure => figure;

    /// <summary>Degrees in the world, by bone.</summary>
    public float[] Angles { get; } = new float[Bone.Count];

    /// <summary>Where the pivots lie, by bone.</summary>
    public Vector2[] Joints { get; } = new Vector2[Bone.Count];

    public string?[] Looks { get; } = new string?[Bone.Count];

    public Sprite?[] Held { get; } = new Sprite?[Bone.Count];

    /// <summary>The hip, ahead and up from where it is drawn.</summary>
    public Vector2 Hip { get; private set; }

    /// <summary>How far the chest has come off the hips.</summary>
    public Vector2 Apart { get; private set; }

    /// <summary>Whether it stands or lies on the ground.</summary>
    public bool Grounded { get; private set; }

    /// <summary>Where a point of a bone, given as drawn, lies now.</summary>
    public Vector2 Find(int bone, Vector2 drawn) => Joints[bone] + Turned(drawn - figure.Pivots[bone], turns[bone]);

    /// <summary>Where a point of a held thing lies now, for example its muzzle. Things are drawn pointing right, hands hang.</summary>
    public Vector2 FindHeld(int hand, Vector2 point) => Find(hand, figure[hand].Hold + new Vector2(-point.Y, point.X));

    /// <summary>Every part that is drawn in this look shows it.</summary>
    public void Wear(string look)
    {
        for (int bone = 0; bone < Bone.Count; bone++)
            if (figure.Has(bone) && figure[bone].Has(look))
                Looks[bone] = look;
    }

    /// <summary>How deep the lowest point lies under the ground; negative = above it.</summary>
    public float Depth()
    {
        float depth = float.MinValue;
        foreach ((int bone, Vector2 point) in figure.Ground)
            depth = Math.Max(depth, Find(bone, point).Y);
        return depth;
    }

    /// <summary>Left and right end of what is near the ground, for the shadow under a figure.</summary>
    public bool TryFootprint(out float from, out float to)
    {
        const float near = -30;
        (from, to) = (float.MaxValue, float.MinValue);
        foreach ((int bone, Vector2 point) in figure.Ground)
            if (Find(bone, point) is { Y: > near } at)
                (from, to) = (Math.Min(from, at.X), Math.Max(to, at.X));
        return from <= to;
    }

    /// <summary>Adds the pictures of one chain, back to front.</summary>
    public void AddQuads(FigureChain chain, List<FigureQuad> into)
    {
        foreach (FigurePart part in chain.Parts)
        {
            Vector2 turn = turns[part.Bone];
            if (Held[part.Bone] is { } thing)
                into.Add(new(thing, Laid(default, FindHeld(part.Bone, default), new(-turn.Y, turn.X))));
            into.Add(new(part.Look(Looks[part.Bone]), Laid(part.Pivot, Joints[part.Bone], turn)));
        }
    }

    /// <summary>
    /// A named point and its angle, in degrees: a mark of what the near hand holds ("muzzle"), a bone ("torso"), a mark of a bone
    /// ("footFront.heel"). Without such a thing it is where the near hand grips.
    /// </summary>
    public (Vector2 At, float Angle) Point(string name)
    {
        if (Held[Bone.HandFront] is { } thing && thing.Marks.TryGetValue(name, out Vector2 mark))
            return (FindHeld(Bone.HandFront, mark), Angles[Bone.HandFront] - 90);
        int dot = name.IndexOf('.');
        for (int bone = 0; bone < Bone.Count; bone++)
            if (figure.Has(bone) && name.AsSpan(0, dot < 0 ? name.Length : dot).SequenceEqual(Bone.Names[bone]))
                return (dot >= 0 && figure[bone].Marks.TryGetValue(name[(dot + 1)..], out mark) ? Find(bone, mark) : Joints[bone], Angles[bone]);
        return (Find(Bone.HandFront, figure[Bone.HandFront].Hold), Angles[Bone.HandFront] - 90);
    }

    /// <summary>What the figure covers at most, from its origin.</summary>
    public Box Bounds
    {
        get
        {
            // The longest thing that reaches beyond a joint is a hand with a rifle.
            const float reach = 60;
            (Vector2 min, Vector2 max) = (Joints[0], Joints[0]);
            for (int bone = 1; bone < Bone.Count; bone++)
                if (figure.Has(bone))
                    (min, max) = (Vector2.Min(min, Joints[bone]), Vector2.Max(max, Joints[bone]));
            return new(min - new Vector2(reach), max + new Vector2(reach));
        }
    }

    public void CopyTo(Stance other)
    {
        Angles.CopyTo(other.Angles, 0);
        Joints.CopyTo(other.Joints, 0);
        turns.CopyTo(other.turns, 0);
        Looks.CopyTo(other.Looks, 0);
        Held.CopyTo(other.Held, 0);
        (other.Hip, other.Apart, other.Grounded) = (Hip, Apart, Grounded);
    }

    /// <summary>Brings a point to a place and turns everything about it.</summary>
    private static Matrix3x2 Laid(Vector2 point, Vector2 at, Vector2 turn)
    {
        Vector2 origin = at - Turned(point, turn);
        return new(turn.X, turn.Y, -turn.Y, turn.X, origin.X, origin.Y);
    }

    private static Vector2 Turned(Vector2 v, Vector2 turn) => new(v.X * turn.X - v.Y * turn.Y, v.X * turn.Y + v.Y * turn.X);
}
