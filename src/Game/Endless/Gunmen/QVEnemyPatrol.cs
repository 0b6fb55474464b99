namespace Velbrand;

/// <summary>
/// A gunman of the endless mode. He holds his post with his gun raised, shoots a hero who runs towards him, and kicks one who comes too near. He
/// never hits a hero in the air.
/// </summary>
public sealed partial class QVEnemyPatrol : Component
{
    public QVEnemyProperties propertiesComponent = null!;
    public EffectsManager? effectsManager;
    public BoxCollider boxCollider = null!;
    public Node? HealthPointsBg, damageTakenBar;
    public PictureRenderer? HealthProgressBar;
    public Gun? gun;
    /// <summary>Where the gunman's shots leave: low, level and high, or the one muzzle that turns with his aim.</summary>
    public Node[] GunPointObjects = [];

    public Box bounds;
    /// <summary>The hero has shot at the gunman.</summary>
    public bool attackedByGun;
    public bool bulletHit;
    /// <summary>A blast has killed the gunman.</summary>
    public bool barrelExploded => deed is Killed { Wound.Clip: DeathClip.Mine };

    private Animator animator = null!;
    private Body body = null!;
    private Renderer figure = null!;
    private LifeBar? badge;

    private static LevelManager? Mission => LevelManager.Instance;

    private static QVPlayerControl? Hero => Mission?.qvPlayerController;

    public bool IsFacingRight
    {
        get => Node.Scale.X >= 0;
        set => Facing.Turn(Node, value, HealthPointsBg);
    }

    private bool IsNormalEnemyType => propertiesComponent.currentEnemyType is >= QVEnemyType.kNormal1 and <= QVEnemyType.kNormal4;

    private bool IsEnemyHadrikType => propertiesComponent.currentEnemyType is QVEnemyType.kHadrik or QVEnemyType.kTamsk;

    private bool IsEnemyBazookaType => propertiesComponent.currentEnemyType is QVEnemyType.kGrennick1 or QVEnemyType.kGrennick2;

    /// <summary>The gunman is on the screen.</summary>
    public bool IsVisible() => figure.IsInView;

    public override void Created()
    {
        animator = Node.Get<Animator>()!;
        body = Node.Get<Body>()!;
        figure = Node.Get<FigureRenderer>()!;
        body.Frozen = Axes.All;
    }

    public override void Enabled()
    {
        Mission?.timeManager.OnPause += HandlePause;
        Mission?.timeManager.OnResume += HandleResume;
    }

    public override void Disabled()
    {
        Mission?.timeManager.OnPause -= HandlePause;
        Mission?.timeManager.OnResume -= HandleResume;
    }

    public override void FirstFrame()
    {
        propertiesComponent ??= Node.Add<QVEnemyProperties>();
        propertiesComponent.GetEnemyInfo();
        if (HealthPointsBg is { } frame && HealthProgressBar is { } fill)
        {
            badge = new LifeBar(this, fill, damageTakenBar, propertiesComponent.lives) { Usual = new(1, 0.82f, 0.15f) };
            badge.Show(propertiesComponent.lives);
            Mission?.PartitionHealthBar(propertiesComponent.lives, frame, 36);
        }
        IsFacingRight = IsFacingRight;
        bounds = boxCollider.Bounds;
        combatDelayTimer = FirstShot;
        Mission?.enemyController.qvEnemiesList.Add(this);
    }

    public override void EachFrame()
    {
        bounds = boxCollider.Bounds;
        if (deed is Killed or Asleep or Toppling { Falls: true } || !IsVisible() || Mission is { missionCompleted: true })
            return;
        isPlayerVisible = IsPlayerVisible();
        FollowWithArm();
        if (!isPlayerVisible || !IsUp)
            return;
        combatDelayTimer -= World.Time.Delta;
        if (combatDelayTimer <= 0)
            Shoot();
    }

    public override void PhysicsStep() => deed.Step();

    /// <summary>The gunman goes back to his post.</summary>
    public void ResumeEnemy()
    {
        animator.On = true;
        if (deed is not (Floored or Asleep or Killed) && animator.State != Post)
            animator.Fire(Post);
    }

    /// <summary>The hero is dead.</summary>
    public void CheckAndMoveEnemyToNormalState() => ResumeEnemy();

    private const string Post = "IdleWithGun";

    /// <summary>Another gunman shoots: this one holds still.</summary>
    private void HandlePause()
    {
        if (deed is HoldingPost)
            animator.On = false;
    }

    private void HandleResume() => animator.On = true;
}
