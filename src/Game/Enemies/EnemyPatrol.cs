namespace Velbrand;

/// <summary>A guard.</summary>
public sealed partial class EnemyPatrol : Component;
