namespace Velbrand;

/// <summary>A zone that brings in guards, or the boss, when the hero enters it. It does so once.</summary>
public sealed partial class EnemySpawner : Component
{
    /// <summary>At least so many, and fewer than the other unless both are equal.</summary>
    public int minEnemies = 1, maxEnemies = 1;
    public bool spawnVantrel;
    public bool triggered;

    public void ResetTrigger() => triggered = false;
}
