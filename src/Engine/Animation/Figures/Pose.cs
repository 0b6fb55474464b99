namespace Velbrand.Engine;

/// <summary>A posture as people write it; what it leaves out comes by rule. Lists are by bone, places by limb.</summary>
internal sealed partial class Pose
{
    private static readonly int[] body = [Bone.Pelvis, Bone.Torso, Bone.Head];

    /// <summary>Degrees in the world: 0 = as drawn, positive = counter-clockwise.</summary>
    public float?[] Angles { get; init; } = new float?[Bone.Count];

    public LimbPlace?[] Places { get; init; } = new LimbPlace?[Limb.All.Length];

    public string?[] Looks { get; set; } = new string?[Bone.Count];

    /// <summary>Names of held things; "" = an empty hand.</summary>
    public string?[] Holds { get; set; } = new string?[Bone.Count];

    /// <summary>Looks of empty hands: near, far.</summary>
    public string[]? Hands { get; set; }

    /// <summary>The far hand lets go of a thing that is held with both.</summary>
    public bool FreeHand { get; set; }

    /// <summary>The hip, ahead and up from where it is drawn. Without "up" the figure is as tall as its feet allow, or lies on the ground.</summary>
    public float? HipX { get; set; }

    public float? HipY { get; set; }

    /// <summary>Turns the whole figure.</summary>
    public float? Turn { get; set; }

    /// <summary>1 = the near arm follows the aim.</summary>
    public float? Aim { get; set; }

    /// <summary>Moves the whole figure, feet and hands too: ahead, up.</summary>
    public Vector2 Shift { get; set; }

    /// <summary>How far the chest, with all that hangs on it, has come off the hips: ahead, up.</summary>
    public Vector2? Apart { get; set; }

    /// <summary>Whether the figure stands or lies on the ground; null: that follows from its feet.</summary>
    public bool? Grounded { get; set; }

    /// <summary>Forgets all that is said about a limb.</summary>
    public void Free(Limb limb)
    {
        Places[limb.Index] = null;
        Angles[limb.Upper] = Angles[limb.Lower] = Angles[limb.End] = null;
    }

    /// <summary>Lays another pose over this one: limbs, hip and so on that it names replace those here.</summary>
    public Pose Over(Pose top)
    {
        var pose = new Pose
        {
            Angles = [.. Angles],
            Places = [.. Places],
            Looks = Laid(Looks, top.Looks),
            Holds = Laid(Holds, top.Holds),
            Hands = top.Hands ?? Hands,
            FreeHand = top.FreeHand || FreeHand,
            HipX = top.HipX ?? HipX,
            HipY = top.HipX is null ? HipY : top.HipY,
            Apart = top.Apart ?? Apart,
            Turn = top.Turn ?? Turn,
            Aim = top.Aim ?? Aim,
            Shift = top.Shift == default ? Shift : top.Shift,
        };
        foreach (Limb limb in Limb.All)
        {
            if (top.Places[limb.Index] is not null || top.Angles[limb.Upper] is not null || top.Angles[limb.Lower] is not null)
                pose.Free(limb);
            pose.Places[limb.Index] ??= top.Places[limb.Index];
        }
        for (int bone = 0; bone < Bone.Count; bone++)
            pose.Angles[bone] = top.Angles[bone] ?? pose.Angles[bone];
        return pose;
    }

    private static string?[] Laid(string?[] under, string?[] over) => [.. under.Zip(over, static (u, o) => o ?? u)];

    /// <summary>The same pose with near and far limbs exchanged, for the second step of a walk; seen from behind it is mirrored too.</summary>
    public Pose Swapped(bool mirrored)
    {
        int side = mirrored ? -1 : 1;
        var pose = new Pose
        {
            HipX = HipX * side,
            HipY = HipY,
            Apart = Apart,
            Turn = Turn,
            Aim = Aim,
            Shift = new(Shift.X * side, Shift.Y),
            Looks = Looks,
            Holds = Holds,
            Hands = Hands,
            FreeHand = FreeHand,
        };
        foreach (int bone in body.Append(Bone.Coat).Append(Bone.Tail))
            pose.Angles[bone] = Angles[bone] * side;
        foreach (Limb limb in Limb.All)
        {
            Limb other = limb.Other;
            pose.Angles[limb.Upper] = Angles[other.Upper] * side;
            pose.Angles[limb.Lower] = Angles[other.Lower] * side;
            pose.Angles[limb.End] = Angles[other.End] * side;
            if (Places[other.Index] is { } at)
                pose.Places[limb.Index] = new(at.X * side, at.Y, at.Turn * side);
        }
        return pose;
    }

    /// <summary>Fills in what the document leaves out: limbs without a pose, closed hands.</summary>
    public Pose Finished()
    {
        Pose pose = new Pose().Over(this);
        bool IsFree(Limb limb) => pose.Places[limb.Index] is null && pose.Angles[limb.Upper] is null;
        if (IsFree(Limb.HandFront))
            (pose.Angles[Bone.UpperArmFront], pose.Angles[Bone.ForeArmFront]) = (-14, 10);
        if (IsFree(Limb.HandBack))
        {
            // The far arm balances the near one.
            float swing = pose.Places[Limb.HandFront.Index] is not null ? 10 : -0.45f * (pose.Angles[Bone.UpperArmFront] ?? 0);
            (pose.Angles[Bone.UpperArmBack], pose.Angles[Bone.ForeArmBack]) = (swing + 6, swing + 46);
        }
        if (IsFree(Limb.FootFront) && IsFree(Limb.FootBack))
        {
            pose.Places[Limb.FootFront.Index] = new(-14, 0, null);
            pose.Places[Limb.FootBack.Index] = new(16, 0, null);
        }
        pose.CloseHands();
        pose.ShiftAll();
        return pose;
    }

    private void CloseHands()
    {
        foreach (int hand in (int[])[Bone.HandFront, Bone.HandBack])
            if (!string.IsNullOrEmpty(Holds[hand]))
                Looks[hand] = "grip";
            else if (Hands is not null)
                Looks[hand] = hand == Bone.HandFront ? Hands[0] : Hands[^1];
    }

    private void ShiftAll()
    {
        if (Shift == default)
            return;
        foreach (Limb limb in Limb.All)
            if (Places[limb.Index] is { } at)
                Places[limb.Index] = at with { X = at.X + Shift.X, Y = at.Y + Shift.Y };
        (HipX, HipY, Shift) = ((HipX ?? 0) + Shift.X, HipY + Shift.Y, default);
    }
}
