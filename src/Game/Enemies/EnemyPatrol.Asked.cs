namespace Velbrand;

// Short answers for others.
public sealed partial class EnemyPatrol
{
    public EnemyState GetCurrentState() => currentState;

    public bool IsEnemyFallDown => enemyFallDown;

    public bool IsEnemyInHalfStandPosition() => deed is Floored { Turns: 1 };

    public bool IsCufflinkMineExploded() => isCufflinkMineExploded;

    /// <summary>He sleeps from a dart.</summary>
    public bool IsEnemyDisabled() => isCollapsed;

    /// <summary>His kick knocked the hero down, and that is not over.</summary>
    public bool IsEnemyKickedPlayer() => enemykickedPlayer;

    public bool isStabButtonEnabled() => stabButton is { Node.IsShown: true };
}
