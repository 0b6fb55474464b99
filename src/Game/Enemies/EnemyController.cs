namespace Velbrand;

/// <summary>Knows all guards of a mission.</summary>
public sealed partial class EnemyController : Component;
