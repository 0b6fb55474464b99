namespace Velbrand;

/// <summary>What a guard's back or his fall invites the hero to.</summary>
internal static class StabIndex
{
    public const int None = 0;

    /// <summary>He lies on the floor.</summary>
    public const int OnFloor = 1;

    /// <summary>He knows nothing of the hero behind him.</summary>
    public const int FromBehind = 2;
}
