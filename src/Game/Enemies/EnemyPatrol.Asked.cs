namespace Velbrand;

// Short answers about a guard for other classes.
public sealed partial class EnemyPatrol
{
    public EnemyState GetCurrentState() => currentState;

    public bool IsEnemyFallDown => enemyFallDown;

    public bool IsEnemyInHalfStandPosition() => deed is Floored { Turns: 1 };

    public bool isDoorHit => deed is Toppling { Wound.By: HitBy.Door };

    public bool barrelExploded => deed is Toppling { Wound.By: HitBy.Barrel };

    public bool isCufflinkMineExploded => deed is Toppling { Wound.By: HitBy.Mine };

    public bool IsCufflinkMineExploded() => isCufflinkMineExploded;

    /// <summary>The guard sleeps from a dart.</summary>
    public bool IsEnemyDisabled() => isCollapsed;

    /// <summary>The guard's kick knocked the hero down, and he is not up yet.</summary>
    public bool IsEnemyKickedPlayer() => enemykickedPlayer;

    public bool isStabButtonEnabled() => stabButton is { Node.IsShown: true };
}
