global using QVWeaponType = Velbrand.WeaponType;

namespace Velbrand;

/// <summary>
/// The hero of the endless mode. He runs to the right automatically; the player only taps: on the left to leap, on the right to shoot. While he
/// leaps the game is slow.
/// </summary>
public sealed partial class QVPlayerControl : Component
{
    // Parts of the hero
    public CapsuleCollider PlayerCollider = null!;
    /// <summary>The middle of this box is where enemies aim.</summary>
    public BoxCollider PlayerBoxCollider = null!;
    public EffectsManager? effectsManager;
    public Gun? gun;
    public Body rigidBody = null!;
    public Node? HeroParent;
    public Box bounds;
    /// <summary>The depth at which the hero runs.</summary>
    public float playerZvalue;

    /// <summary>The hero can shoot, and be aimed at.</summary>
    public bool isActive = true;

    private Animator animator = null!;

    private static LevelManager? Mission => LevelManager.Instance;

    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    public Animator Animator => animator;

    public bool IsActive
    {
        get => isActive;
        set => isActive = value;
    }

    /// <summary>From the hero's start to his death.</summary>
    public bool IsPlayerInCombatMode
    {
        get;
        set
        {
            if (!value)
                GameManager.Instance.timeManager.Pace = 1;
            field = value;
        }
    }

    public override void Created()
    {
        animator = Node.GetBelow<Animator>(hidden: true)!;
        rigidBody = Node.Get<Body>()!;
        PlayerCollider = Node.Get<CapsuleCollider>()!;
        playerZvalue = Node.LocalPosition.Z;
        SetupAudioSources();
    }

    public override void Enabled() => InputController.OnSingleTap += OnSingleTap;

    public override void Disabled() => InputController.OnSingleTap -= OnSingleTap;

    public override void FirstFrame()
    {
        Mission?.qvPlayerController ??= this;
        HeroParent = Node.Parent;
        World.Time.ShrinksSteps = true;
        SetUpHealth();
        UpadateUsedAmmoCountForLevel();
        UpdateSelectedWeapon(Constants.GUN);
        IsPlayerInCombatMode = true;
        lastPosition = Node.Position;
        SetRunAnimation(trigger: true);
    }

    public override void Destroyed()
    {
        (World.Time.ShrinksSteps, GameManager.Instance.timeManager.Pace) = (false, 1);
        DisableTargetLine();
    }

    public override void EachFrame()
    {
        if (World.Time.Delta > 0)
            velocity = (Node.Position - lastPosition) / World.Time.Delta;
        lastPosition = Node.Position;
        CheckForGround();
        bounds = PlayerBoxCollider.Bounds;
        ShowPose();
        WipeWhatWasRead();
    }

    public override void PhysicsStep()
    {
        if (Mission is { missionCompleted: true })
            return;
        deed.Step();
        if (deed is InLift or Dead)
            return;
        PlaySteps();
        if (!IsJumping)
            TargetObjects();
        DrawLine();
    }

    /// <summary>The hero runs on, with the weapon that he has now, unless something holds him.</summary>
    public void SetRunState()
    {
        if (deed.IsBrief || deed is Running)
            Do(running);
    }

    public void CheckAndSetRunState()
    {
        if (!inBulletImpact)
            SetRunState();
    }

    private void ShowRun()
    {
        animator.On = true;
        animator.Reset("JumpEnd");
        ResetAnimationTriggers();
        SetRunAnimation(trigger: true);
    }

    /// <summary>The hero runs with the weapon drawn.</summary>
    /// <param name="trigger">The run begins. False: it only goes on.</param>
    public void SetRunAnimation(bool trigger)
    {
        (string? pose, string? height) = (Clips?.Run, Clips?.Height);
        if (height is not null)
            animator.Set(height, 0);
        // The umbrella's run has to be requested again and again.
        if (pose is not null && (trigger || height is null))
            animator.Fire(pose);
    }

    public void ResetAnimationTriggers()
    {
        foreach (string order in orders)
            animator.Reset(order);
    }

    private static readonly string[] orders =
        ["BoxMoving", "GoToIdle", "LaserDeath", "FallDown", "RunWithUmbrella", "PoisonDartShoot", "PistolShoot", "RiffleShoot", "Die"];

    /// <summary>The values by which the hero's clips are chosen.</summary>
    private void ShowPose()
    {
        const float stands = 0.5f;
        bool isHeld = IsInLift || Mission is { cameraController.currentCameraState: not CameraController.CameraState.Gameplay };
        animator.Set("Motion", !isGrounded && !isOnStaircases ? 2 : isHeld || MathF.Abs(velocity.X) < stands ? 1 : 0);
        animator.Set("Shooting", isShooting ? 1 : 0);
        animator.Set("Weapon", (float)weaponType);
        animator.Set("RunState", onFire ? 1 : 0);
    }
}
