namespace Velbrand;

/// <summary>The boss jumps or dashes at the hero, or comes down again.</summary>
internal sealed class Flying(EnemyPatrol boss) : Airborne(boss)
{
    /// <summary>The boss flies in from outside, as his entrance.</summary>
    public bool Enters { get; init; }
}
