namespace Velbrand;

// The hero in the air: time slows down from take-off to landing, and one somersault is possible in between.
public sealed partial class QVPlayerControl
{
    private const float SlowMotion = 0.15f;

    // Speeds of the leap and of the somersault
    public float jumpHeight = 45, jumpDistance = 35, doubleJumpHeight = 70, doubleJumpDistance = 45;

    /// <summary>Where the leap began.</summary>
    public Vector3 JumpStartPosition;
    public Vector2 jumpFinalPosition;
    public bool playerKickedEnemy, zuvekHitEnemy, jumpFromAirVentExit;

    private bool isJumping, jumpStarted, canDoubleJump;
    /// <summary>The hero may still knock over a gunman in this leap, and stretch his leg for it.</summary>
    private bool enemyHitAnimationOnlyOnce, playerAttackAnimationOnlyOnce;
    /// <summary>The hero's speed from the next physics step on.</summary>
    private Vector2? jumpVector;
    private Vector2 jumpStartPosition;

    public event Action? OnJumpStart, OnJumpEnd;

    public bool IsJumping
    {
        get => isJumping || jumpStarted;
        set
        {
            isJumping = value;
            if (value)
            {
                OnJumpStart?.Invoke();
                return;
            }
            (JumpStartPosition, jumpFinalPosition, jumpStartPosition) = (Vector3.Zero, Vector2.Zero, Vector2.Zero);
            jumpStarted = playerKickedEnemy = zuvekHitEnemy = false;
        }
    }

    private float Ahead => IsFacingRight ? 1 : -1;

    public void StartJump(Vector2 direction, Vector2 finalJumpPosition, float totalMagnitude, float delay)
    {
        if (fallDown || isDead)
            return;
        stopPlayerTween();
        GameManager.Instance.timeManager.Pace = SlowMotion;
        IsOnStaircases = false;
        ResetAnimationTriggers();
        if (Clips?.Leap is { } leap)
            animator.Fire(leap);
        jumpStarted = true;
        SetJumpParameters(direction, finalJumpPosition, totalMagnitude);
    }

    public void SetJumpParameters(Vector2 direction, Vector2 finalJumpPosition, float totalMagnitude)
    {
        const float low = 15, lowBoost = 7;
        IsJumping = true;
        rigidBody.Frozen = Axes.Rotation;
        jumpVector = Boosted(direction, direction.Y < low ? lowBoost : Boost);
        jumpFinalPosition = finalJumpPosition;
        (jumpStartPosition, JumpStartPosition) = (Node.Place, Node.Position);
        Sound.Play(physicalAudio, "sfx_hero_jump");
    }

    public void UpdateJump()
    {
        if (jumpVector is { } speed)
        {
            rigidBody.Velocity = speed;
            jumpVector = null;
            enemyHitAnimationOnlyOnce = playerAttackAnimationOnlyOnce = true;
        }
        CheckForJumpAttack();
        if (rigidBody.Velocity.Y > 0 || !isGrounded)
            return;
        Sound.Play(physicalAudio, "sfx_hero_land");
        callJumpEnd();
    }

    public void callJumpEnd()
    {
        animator.On = true;
        ResetJumpParameters();
        SetRunState();
        EndShot();
        GameManager.Instance.timeManager.Pace = 1;
    }

    public void ResetJumpParameters()
    {
        canDoubleJump = true;
        rigidBody.Velocity = Vector2.Zero;
        IsJumping = false;
        animator.Set("JumpVelocity", 0);
        OnJumpEnd?.Invoke();
        inJumpEndAnim = false;
    }

    private const float Boost = 2;

    private static Vector2 Boosted(Vector2 speed, float by) => speed + new Vector2(speed.X < 0 ? -by : by, speed.Y < 0 ? -by : by);

    private void SetSomerSaultJumpInAir()
    {
        animator.On = true;
        ResetAnimationTriggers();
        if (Clips?.Somersault is { } somersault)
            animator.Fire(somersault);
        animator.Set("Speed", PaceOf(weaponType, MathF.Abs(jumpFinalPosition.Y - Node.Place.Y)));
        canDoubleJump = false;
        jumpVector = Boosted(new(Ahead * doubleJumpDistance, doubleJumpHeight), Boost);
    }

    /// <summary>The higher the hero is, the slower he turns.</summary>
    private static float PaceOf(QVWeaponType weapon, float height) => weapon switch
    {
        QVWeaponType.Gun or QVWeaponType.UmbrellaGun or QVWeaponType.PoisonDart => height >= 15 ? 0.45f : height >= 10 ? 0.5f : 0.65f,
        QVWeaponType.AutomaticRiffle => height >= 15 ? 0.5f : height >= 10 ? 0.6f : 0.7f,
        _ => 0.5f,
    };
}
