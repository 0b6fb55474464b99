namespace Velbrand.Engine;

/// <summary>The skeleton that all figures share. A bone is its place in every list by bone; it comes after the one it hangs on.</summary>
internal static class Bone
{
    public const int Pelvis = 0, Torso = 1, Head = 2,
        UpperArmFront = 3, ForeArmFront = 4, HandFront = 5, UpperArmBack = 6, ForeArmBack = 7, HandBack = 8,
        ThighFront = 9, ShinFront = 10, FootFront = 11, ThighBack = 12, ShinBack = 13, FootBack = 14,
        Coat = 15, Tail = 16, Count = 17;

    public static readonly string[] Names =
    [
        "pelvis", "torso", "head",
        "upperArmFront", "foreArmFront", "handFront", "upperArmBack", "foreArmBack", "handBack",
        "thighFront", "shinFront", "footFront", "thighBack", "shinBack", "footBack",
        "coat", "tail",
    ];

    public static readonly int[] Parents =
    [
        -1, Pelvis, Torso,
        Torso, UpperArmFront, ForeArmFront, Torso, UpperArmBack, ForeArmBack,
        Pelvis, ThighFront, ShinFront, Pelvis, ThighBack, ShinBack,
        Pelvis, Pelvis,
    ];

    /// <summary>-1 = there is no bone of that name.</summary>
    public static int Find(string name) => Array.IndexOf(Names, name);
}
