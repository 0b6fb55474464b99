namespace Velbrand;

/// <summary>A guard's side of a fight: the icons over him, his poses, what hits do to him and how he dies.</summary>
public sealed partial class EnemyAttackBehaviour : Component
{
    public EnemyPatrol enemyPatrol = null!;
    public Animator animator = null!;
    public PlayerControl? player;
    public EnemyProperties propertiesComponent = null!;
    /// <summary>This guard's death counts for the hero's awards. The report counts all dead: nobody has to kill whom the story will.</summary>
    public bool playerKill = true;
    /// <summary>An invisible wall that goes with the boss.</summary>
    public BoxCollider? inivisbleGlassCollider;
    public Node? treasureSafeAnimation;
    /// <summary>Where the icons float.</summary>
    public Vector3 weaponIconPosition;

    public event Action? OnDeathAction;

    public override void Created()
    {
        enemyPatrol = Node.Get<EnemyPatrol>()!;
        animator = Node.Get<Animator>()!;
        propertiesComponent = enemyPatrol.propertiesComponent;
        FindIconPosition(enemyPatrol.shootButton?.Node);
    }

    private GuardKind Kind => propertiesComponent.Kind;

    private bool IsDog => Kind.IsDog;

    private bool IsBoss => Kind.IsBoss;

    public bool IsNormalEnemyType() => Kind.Figure == GuardFigure.Soldier;

    public bool IsEnemyHadrikType() => Kind.Figure == GuardFigure.Rifleman;

    public bool IsEnemyOslanType() => Kind.Figure == GuardFigure.Gunner;

    public bool IsEnemyBazookaType() => Kind.Figure == GuardFigure.Rocketeer;
}
