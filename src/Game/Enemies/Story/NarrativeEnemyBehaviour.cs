namespace Velbrand;

/// <summary>
/// A character with a part in the story. He walks or waits until the hero comes near, plays his scene, and ends it by dying or by leaving the
/// screen. What he does is <see cref="CurrentType"/>; how he does it depends on the character.
/// </summary>
public sealed partial class NarrativeEnemyBehaviour : Component, IRemembered, ITappable
{
    private const float Hurry = 20;

    public EffectsManager? effectsManager;
    public BoxCollider boxCollider = null!;
    public Clickable? shootButton, knifeButton;
    /// <summary>The character notices the hero only while the camera shows this room.</summary>
    public BoxCollider? roomSizeCollider;
    /// <summary>The character's number in the level; guards are numbered with him.</summary>
    public int id;
    public ActionType CurrentType;
    public EnemyType currentEnemyType;
    /// <summary>The dialogue that begins when this character sees the hero; negative: none.</summary>
    public int dialogueIndex = -1;
    /// <summary>Units a second, negative to the left.</summary>
    public float speed = 5;
    public float walkSpeed = 5;
    public Animator animator = null!;
    public PlayerControl? player;
    public TimeManager timeManager = null!;
    public SoundSource? audioSource;
    public AudioAttenuation? audioAttenuation;
    /// <summary>Slope in degrees of the stairs under the character.</summary>
    public float groundElevation;
    public bool IsOnStairCases;
    public Vector3 rightPatrolEndPosition, leftPatrolEndPosition;
    public bool isDead;
    /// <summary>The character is frozen until a clip, a move or a dialogue ends.</summary>
    public bool isEnemyPaused;
    /// <summary>The character is on the screen.</summary>
    public bool isVisible;
    public bool isPlayerVisible;
    public float roomWidth;
    /// <summary>How near the hero must come.</summary>
    public float scope = 25;
    /// <summary>The character's scene has begun.</summary>
    public bool isDeathSequenceStarted;
    public FigureRenderer? skeletonAnimator;
    public ActionState currentState = ActionState.NormalWalk;

    /// <summary>Puts a new copy of the character where the level begins with him.</summary>
    internal Action? PlaceAgain;

    /// <summary>The character stands.</summary>
    private bool inIdlePosition;

    public enum ActionState
    {
        None = 0,
        Talk = 1,
        Escape = 2,
        Whistle = 3,
        NormalWalk = 4,
        Struggle = 5,
    }

    public enum AnimationState
    {
        Death = 0,
        Run = 1,
        Whistle = 2,
        Angry = 3,
        Hack = 4,
        Talk = 5,
        Walk = 6,
        Struggle = 7,
        GetUp = 8,
        Idle = 9,
    }

    /// <summary>Turning the character mirrors everything attached to him.</summary>
    public bool IsFacingRight
    {
        get => Node.Scale.X >= 0;
        set => Node.Scale = Node.Scale with { X = value ? MathF.Abs(Node.Scale.X) : -MathF.Abs(Node.Scale.X) };
    }

    private static LevelManager? Mission => LevelManager.Instance;

    private bool IsScientist => currentEnemyType == EnemyType.kSceintist;

    private bool IsVillain => currentEnemyType == EnemyType.kMordecast;

    private bool IsFenwy => currentEnemyType == EnemyType.kFenwy;

    private float Side => IsFacingRight ? 1 : -1;

    public override void Created()
    {
        animator = Node.Get<Animator>()!;
        skeletonAnimator = Node.Get<FigureRenderer>();
        audioSource = Node.Get<SoundSource>();
        audioSource?.PlayAtStart = false;
        audioAttenuation = Node.Get<AudioAttenuation>();
        timeManager = Mission?.timeManager ?? GameManager.Instance.timeManager;
    }

    public override void FirstFrame()
    {
        player = Mission?.playerController;
        CreateIcons();
        if (IsScientist)
        {
            scope = 4;
            audioAttenuation?.On = true;
        }
        else if (IsVillain)
            walkSpeed = Hurry;
        inIdlePosition |= IsScientist || IsVillain;
        if (!IsFacingRight)
            speed = -speed;
    }

    public override void EachFrame()
    {
        if (IsVillain && isDeathSequenceStarted)
            FaceEachOther();
        // The glasses show no people: the character would count as gone, and time would go on.
        if (isEnemyPaused || isDead || GlassesView.IsOn)
            return;
        isPlayerVisible = IsPlayerVisible();
        if (HasLeft())
            return;
        if (IsScientist && !isDeathSequenceStarted && audioSource is { IsPlaying: false })
            Play(audioSource, "sfx_scientist_struggle");
        if (!inIdlePosition)
            UpdateEnemyPatrolPosition();
        if (!IsScientistMissed() && !CanSeePlayerInScope())
            SetVisibilityStatusForShootButton(false);
        else if (isPlayerVisible && !isDeathSequenceStarted)
        {
            if (!IsScientist)
                TargetHeroCharcter();
            HandlePause();
        }
        if (isDeathSequenceStarted && !isEnemyPaused && !IsFenwy && CurrentType == ActionType.Death)
            CheckAndEnablePlayerSelectedWeapon();
    }

    public override void CameIntoView() => isVisible = true;

    public override void LeftView() => isVisible = false;

    public override void Disabled()
    {
        timeManager.RemoveAllTimers(Node);
        timeManager.Resume(this);
    }

    public override void Destroyed()
    {
        shootButton?.OnClick -= OnShootButtonAction;
        knifeButton?.OnClick -= OnClickedKnifeButton;
    }

    /// <summary>Whatever interrupted the scene, the next copy plays it from the beginning.</summary>
    void IRemembered.Undo()
    {
        looseRopes?.Active = false;
        Node.Destroy();
        PlaceAgain?.Invoke();
    }

    public void SetEnemyAnimationState(AnimationState state)
    {
        if (state != AnimationState.Hack)
            animator.Fire(state == AnimationState.Whistle ? "Whistling" : Enum.GetName(state)!);
    }

    private static void Play(SoundSource? source, string sound) => Sound.Play(source, sound, Sound.AnyPitch);

    private static void Cry(string sound) => Sound.Play(sound, Sound.AnyPitch);
}
