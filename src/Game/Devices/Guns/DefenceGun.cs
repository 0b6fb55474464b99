namespace Velbrand;

/// <summary>
/// An automatic gun. It notices the hero, takes aim, gives him a turn to act in, and fires its burst when everybody else does; it aims again as
/// long as he stays. Hacked, it hunts the guards of its room instead.
/// </summary>
public abstract partial class DefenceGun : Component, IHackable, IShooter, IRecorded, ITappable
{
    private const float BelowMiddle = 0.5f;

    public Gun? gunWeapon;
    /// <summary>The barrel.</summary>
    public Node? gun;
    /// <summary>The smoke at the muzzle.</summary>
    public Animator? gunSmokeAnim;
    public Node? HealthProgressBar;
    public Node? destroyEffect;
    /// <summary>The gun's row in the catalogue.</summary>
    public int upgradeLevel = 1;

    public PlayerControl? player;
    public TimeManager? timeManager;
    /// <summary>The hero, or a guard; the gun's bullets hit only their target.</summary>
    public Node? targetObject;
    public Vector3 targetPosition;
    public Clickable? shootIcon, hackIcon;

    /// <summary>The hero is in reach and can be aimed at.</summary>
    public bool playerDetected;
    /// <summary>The gun has taken aim at the hero, and its burst is due.</summary>
    public bool isPlayertargeted;

    protected bool isDead, isHacked, isShooting;

    private SoundSource? voice;
    private Renderer? body;
    private EnemyBar? life;
    private DeviceNumbers? numbers;
    private int lifes = 3;

    // Differences between the two kinds

    /// <summary>"SentryGun": the beginning of the names of its orders and effects.</summary>
    protected abstract string Kind { get; }

    protected abstract string Code { get; }

    /// <summary>Where the gun can be hit.</summary>
    protected abstract BoxCollider Body { get; }

    /// <summary>The turning part, which sweeps while nobody is there.</summary>
    protected abstract Node? Mount { get; }

    protected abstract Node? Muzzle { get; }

    protected abstract Node? Wreck { get; }

    /// <summary>The room that the gun guards.</summary>
    protected abstract BoxCollider? Room { get; }

    protected abstract Vector3 IconPlace { get; }

    protected static LevelManager? Mission => LevelManager.Instance;

    protected static bool IsEndless => GameManager.Instance.isInfiniteLevel;

    Clickable? ITappable.Icon => shootIcon;

    private DeviceNumbers Numbers => numbers ??= DeviceNumbers.Of(Constants.DEFENCE_CATEGORY, Code, upgradeLevel);

    public override void FirstFrame()
    {
        destroyEffect ??= Node.Parent?.Find($"FX_{Kind}Explosion");
        destroyEffect?.Active = false;
        voice = Node.Get<SoundSource>();
        if (voice is null)
            (voice = Node.Add<SoundSource>()).Volume = 0.75f;
        gunWeapon ??= Node.GetOrAdd<Gun>();
        body = Mount?.GetBelow<PictureRenderer>(hidden: true);
        if (GameManager.Instance.hardLevelSelected)
            upgradeLevel = 2;
        if (Mission is not { } mission)
            return;
        (player, timeManager) = (mission.playerController, mission.timeManager);
        SetUp(mission);
        lifes = GetHealth();
        if (HealthProgressBar is { } bar)
            life = EnemyBar.OverDevice(this, bar, lifes);
        SetUpHack();
    }

    public override void EachFrame()
    {
        if (IsEndless)
            WatchRunner();
        if (player is not { } hero || isDead)
            return;
        if (isHacked)
        {
            if (!GlassesView.IsOn && !isShooting && Mission is { missionCompleted: false })
                LookForGuards();
            return;
        }
        if (hero.isDead)
        {
            if ((playerDetected || isPlayertargeted) && !isShooting)
                Forget();
        }
        else if (playerDetected && !isPlayertargeted && !isShooting && hero.HasDone && !CheckForGround(hero.bounds.Centre))
            TargetPlayer(hero);
        shootIcon?.Show(IsVisible() && MayBeShot(hero) && hero.CanShowIcon() && IsWithinShot(hero));
        if (!isHacked && GlassesView.IsTapped(World, out Vector2 place) && IsVisible() && IsHit(place))
            TryHack();
    }

    public override void Destroyed()
    {
        EndHack();
        RemoveLine();
    }

    /// <summary>The gun is on the screen.</summary>
    public bool IsVisible() => body is { IsInView: true };

    /// <summary>Whether a wall or floor is between a place and the gun.</summary>
    public bool CheckForGround(Vector2 fromPosition) =>
        World.Physics.Find(Probe.Line(fromPosition - new Vector2(0, BelowMiddle), Body.Bounds.Centre), Layers.Ground, out _);

    /// <summary>A tap on one of the gun's icons, or the action button while it offers one.</summary>
    public void OnClickedShootButton(Node sender)
    {
        if (GlassesView.IsOn)
        {
            TryHack();
            return;
        }
        if (isHacked || player is not { } hero)
            return;
        LetHeroShoot(hero);
        AlertRoom();
    }

    public int GetHealth() => Numbers.Health;

    public int GetCurrentUpgradeLevel() => DeviceNumbers.LevelOf(upgradeLevel);

    /// <summary>The name of the gun's wreck.</summary>
    public string GetDestroyedVersionName() => $"SM_{Kind}_D_LVL{Invariant.Text(upgradeLevel).PadLeft(2, '0')}";

    /// <summary>Sets up what only one of the kinds has.</summary>
    protected abstract void SetUp(LevelManager mission);

    /// <summary>The hero holds a gun, and no lesson needs the device whole.</summary>
    protected abstract bool MayBeShot(PlayerControl hero);

    /// <summary>A pane is between the hero and the gun. Only some guns shoot through it.</summary>
    protected virtual bool IsBehindGlass(PlayerControl hero) => false;

    protected abstract void LetHeroShoot(PlayerControl hero);

    /// <summary>Marks the gun's reach: as an enemy's, as the hero's, or not at all.</summary>
    protected abstract void ShowRange(bool isShown, bool isHacked);

    protected int Damage => Numbers.Damage;

    /// <summary>Nothing is between the hero and the gun, or only the pane through which it aims at him.</summary>
    private bool IsWithinShot(PlayerControl hero) => !CheckForGround(hero.bounds.Centre) || (isPlayertargeted && IsBehindGlass(hero));

    private void AlertRoom()
    {
        if (Room is { } room)
            Mission?.enemyController.CheckAndAlertAllEnemiesInTheCurrentFloor(room.Node);
    }

    private bool IsHit(Vector2 place)
    {
        Hit hit = default;
        return World.Physics.Tap(place, Body.Node.Layer, new Span<Hit>(ref hit)) > 0 && hit.Collider == Body;
    }
}
