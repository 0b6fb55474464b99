namespace Velbrand;

/// <summary>The hero.</summary>
public sealed partial class PlayerControl : Component
{
    public bool IsSneakWalking { get; set; }

    /// <summary>Turns are taken: somebody fights him.</summary>
    public bool IsPlayerInCombatMode { get; set; }
}
