namespace Velbrand.Engine;

/// <summary>Three bones that a pose turns one by one ("armF") or brings to a place together ("handF"). Front is near the viewer.</summary>
internal sealed record Limb(int Index, string Turns, string Places, int Upper, int Lower, int End)
{
    public static readonly Limb FootFront = new(0, "legF", "footF", Bone.ThighFront, Bone.ShinFront, Bone.FootFront);
    public static readonly Limb FootBack = new(1, "legB", "footB", Bone.ThighBack, Bone.ShinBack, Bone.FootBack);
    public static readonly Limb HandFront = new(2, "armF", "handF", Bone.UpperArmFront, Bone.ForeArmFront, Bone.HandFront);
    public static readonly Limb HandBack = new(3, "armB", "handB", Bone.UpperArmBack, Bone.ForeArmBack, Bone.HandBack);
    public static readonly Limb[] All = [FootFront, FootBack, HandFront, HandBack];

    public bool IsLeg => Index < 2;

    /// <summary>The same limb on the other side.</summary>
    public Limb Other => All[Index ^ 1];
}

/// <summary>Where a hand grips or a foot stands: ahead of the figure's origin, above the ground, and its own angle.</summary>
internal readonly record struct LimbPlace(float X, float Y, float? Turn);
