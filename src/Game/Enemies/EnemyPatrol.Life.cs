namespace Velbrand;

// A guard from his creation to his end, and his sleep while the camera is far away.
public sealed partial class EnemyPatrol
{
    private const string IndicatorTemplate = "Prefabs/Ingame_Prefabs/ModeIndicator", PopUpTemplate = "Prefabs/DevPrefabs/CriticalHitPointsText";
    private const float BossDepth = 11.3f, FirstLessonSight = 40, PopUpHeight = 8;

    public override void Created()
    {
        timeManager = LevelManager.Instance?.timeManager ?? GameManager.Instance.timeManager;
        enemyBehaviour = Node.Get<EnemyAttackBehaviour>()!;
        animator = Node.Get<Animator>()!;
        skeletonAnimator = Node.Get<FigureRenderer>();
        animator.LeftState += LeftClip;
        rigidBody = Node.Get<Body>()!;
        enemyController = LevelManager.Instance?.enemyController!;
        modeIndicator = World.Resources.Load<Template>(IndicatorTemplate)?.Build(parent: Node).Get<EnemyModeIndicator>();
    }

    private void LeftClip(string state) => deed.NoticeClip();

    public override void FirstFrame() => SetUp();

    public override void Enabled()
    {
        timeManager.OnPause += HandlePause;
        timeManager.OnResume += HandleResume;
        if (!pauseTimers)
            return;
        pauseTimers = false;
        timeManager.PauseTimerForGameObject(Node, false);
        CatchUpWithPause();
    }

    /// <summary>A sleeping guard missed the beginning and the end of a pause. An alarm may have given him something else to do since.</summary>
    private void CatchUpWithPause()
    {
        if (timeManager.IsPausedByGame)
            HandlePause();
        else if (waits || !animator.On)
            HandleResume();
    }

    public override void Disabled()
    {
        timeManager.OnPause -= HandlePause;
        timeManager.OnResume -= HandleResume;
        if (pauseTimers)
            timeManager.PauseTimerForGameObject(Node, true);
        else
            timeManager.RemoveAllTimers(Node);
    }

    public override void Destroyed()
    {
        stabButton?.OnClick -= OnStabButtonAction;
        shootButton?.OnClick -= OnShootButtonAction;
        knifeButton?.OnClick -= OnClickedKnifeButton;
        shoeKnifeButton?.OnClick -= OnClickedShoeKnifeButton;
        poisonDartButton?.OnClick -= OnClickedPoisonDart;
        handActionButton?.OnClick -= OnClickedHandActionButton;
        kickActionButton?.OnClick -= OnClickedKickActionButton;
        animator.LeftState -= LeftClip;
        // The arrow of a guard who is out of sight hangs on the interface.
        indicatorArrow?.Parent?.Destroy();
        // The boss may be in the middle of his last words.
        Controls.LetGo(this);
        // When the whole mission closes, no hero has to get up.
        if (player is { Node.IsShown: true })
            LetGoOfHero();
        timeManager.RemoveAllTimers(Node);
    }

    public override void PhysicsStep()
    {
        bounds = boxCollider.Bounds;
        deed.PhysicsStep();
    }

    /// <summary>Puts the guard to sleep or wakes him. A guard who searches, dies, falls, flies or was called stays awake.</summary>
    public void SetEnemyPatrolActive(bool status)
    {
        if (!status)
        {
            // Asleep in a fight, the guard would never notice that the hero is gone, and the fight would not end.
            if (playerDetected || currentState is EnemyState.Search or EnemyState.SearchAware || isDeathSequenceStarted || canFallFromBalcony
                || isJumping || isDashing || deed is WalkingIn or Hurrying)
                return;
            pauseTimers = true;
        }
        On = status;
    }

    /// <summary>Prepares the guard where he stands: on his first frame, and again when a checkpoint brings him back.</summary>
    public void SetUp()
    {
        speed = propertiesComponent.walkSpeed;
        post = (Node.Position, Node.Scale.X);
        player = LevelManager.Instance?.playerController;
        trajectoryLines = [];
        StopBurning();
        SetUpHealthBar();
        capusleCollider = Node.Get<CapsuleCollider>();
        capusleCollider?.On = false;
        rigidBody.Frozen = Axes.All;
        SetUpKind();
        UpdateHealthProgress();
        UpdateFacingDirection();
        TakeFirstPose();
        SetUpPopUp();
        RemoveModeIndicator();
    }

    private void SetUpKind()
    {
        if (enemyBehaviour.IsEnemyHadrikType())
            boxCollider.Size = new(5, 4);
        if (IsBoss)
        {
            Node.Position = Node.Position with { Z = BossDepth };
            vantrelPhysicalSource ??= Node.Add(new SoundSource { Volume = 1, PlaceMix = 0.4f, Priority = 64 }) as SoundSource;
        }
        vantrelColliderOffset = boxCollider.Offset;
        if (Lessons.IsFirstOpponent(this))
            propertiesComponent.primaryScopeRange = propertiesComponent.secondaryScopeRange = FirstLessonSight;
    }

    private void TakeFirstPose()
    {
        if (idleByDefault)
        {
            if (isEnemySpawned)
                Pose(AnimationState.LiftPose);
            else if (IsDog)
                enemyBehaviour.SetEnemyAnimationState(AnimationState.Idle);
            else
                Pose(AnimationState.IdleWithGun);
            ScopeControls();
        }
        else if (isEnemySpawned)
        {
            SetStateForSpawnedEnemy();
        }
    }

    private void SetUpPopUp()
    {
        hitPointsText ??= World.Resources.Load<Template>(PopUpTemplate)?.Build(parent: Node);
        if (hitPointsText is not { } text)
            return;
        text.LocalPosition = new(0, PopUpHeight, 0);
        text.Scale = new(Side, 1, 1);
        text.Active = false;
    }

    internal GuardKind Kind => propertiesComponent.Kind;

    internal bool IsDog => Kind.IsDog;

    internal bool IsBoss => Kind.IsBoss;

    /// <summary>Takes a pose unless the guard already has it: a walk must not restart at every order.</summary>
    internal void Pose(AnimationState state)
    {
        if (animator.State != state.ToString())
            enemyBehaviour.SetEnemyAnimationState(state);
    }

    /// <summary>Says a line of the mission's dialogue, with the interface hidden.</summary>
    private static void Say(int dialogue, DialogueController.Callback? then = null, float delay = 0) =>
        DialogueController.instance?.DisplayDialogue(dialogue, displayDelay: delay, onDialogueEnd: then, disableHUD: true);
}
