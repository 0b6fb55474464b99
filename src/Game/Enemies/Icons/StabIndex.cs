namespace Velbrand;

/// <summary>What the hero can do to a guard from behind or on the floor.</summary>
internal static class StabIndex
{
    public const int None = 0;

    /// <summary>The guard lies on the floor.</summary>
    public const int OnFloor = 1;

    /// <summary>The guard does not know that the hero is behind him.</summary>
    public const int FromBehind = 2;
}
