namespace Velbrand;

// A ledge or a wall catches him, and he holds on to it: he hangs by his hands or clings to the wall.
public sealed partial class PlayerControl
{
    public bool InClingEffect
    {
        get => inClingEffect;
        set => inClingEffect = value;
    }

    public bool CanPlayerCling() =>
        IsPlayerAccessible && !inClingEffect && !fallDown && !isEnemyStabbed && !isInMeleeAttack && isCufflinkMinePlaced
        && !isInBoxMovingMode && !standingOnBox && !inAirVentJump && !inAirVent && !onFire;

    /// <param name="hangPosition">Where he holds on.</param>
    /// <param name="endPosition">Where he will stand once he has climbed up.</param>
    /// <param name="flip">He looks to the right.</param>
    public void MovePlayerToHangingOrClingingEffect(Vector3 hangPosition, Vector3 endPosition, bool clinging, bool flip)
    {
        if (inClingEffect || ClimbingUp)
            return;
        Mission?.inputController.IsEnabled = false;
        climbUpPosition = endPosition;
        if (fallDown)
            CatchWhileKnockedDown();
        (isClinging, isHanging, canFlipInHang) = (clinging, !clinging, flip);
        inClingEffect = true;
        isFallingFromMidAirShoot = false;
        hangOrClingPosition = hangPosition;
        if (IsJumping || isDashing || fallingFromAirAfterPause || fallingFromAir)
            CatchInFlight();
        else
            ReachUp();
        fallingFromAirAfterPause = isInIdleState = FallingFromHang = false;
    }

    /// <summary>His flight ends here, and with it his turn.</summary>
    public void SetClingOrHangEffectVariablesInJumping()
    {
        disablePlayerObstacleCollider();
        rigidBody.Frozen = Axes.All;
        if (IsJumping)
        {
            IsJumping = false;
            TellJumpEnd();
            DisarmLanding();
            animator.Set(JumpVelocity, 0);
            inJumpEndAnim = false;
        }
        if (!isDashing)
            return;
        isDashing = IsJumping = false;
        ForgetAim();
    }

    /// <summary>He stands below the place and pulls himself up to it.</summary>
    public void MoveVerticallyToHang()
    {
        IsFacingRight = canFlipInHang;
        if (!isOnMovingPlatform)
        {
            GoToPosition(Node.Position with { Y = hangOrClingPosition.Y }, SetHangTrigger, 0.08f, false);
            return;
        }
        bool isRising = balconyObject?.GetAbove<MovingPlatform>() is not { PlatformMovingUp: false };
        Node.Position = Node.Position with { Y = Node.ToWorld(new Vector3(0, isRising ? -5 : -6, 0)).Y };
        SetHangTrigger();
    }

    /// <summary>He has it.</summary>
    public void SetHangTrigger()
    {
        Mission?.inputController.IsEnabled = true;
        if (isEnemyStabbed)
            return;
        animator.Reset("IdleToHangOrCling");
        animator.Fire("Hang");
        animator.Set("ClingOrHangPose", HangOrCling);
        SetVelocityZero();
    }

    /// <summary>Chooses between the two versions of every clip of a hold.</summary>
    private float HangOrCling => isHanging ? 1 : 0;

    private void CatchWhileKnockedDown()
    {
        fallDown = canFallFromBalcony = false;
        enemyKicked?.MeleeKickFinished();
    }

    private void CatchInFlight()
    {
        if (fallingFromAir)
        {
            fallingFromAir = false;
            animator.Set(JumpVelocity, 0);
        }
        SetClingOrHangEffectVariablesInJumping();
        animator.Fire("JumpToHang");
        animator.Set("JumpToClingOrHang", HangOrCling);
        IsPlayerAccessible = false;
        GoToPosition(hangOrClingPosition, SetHangTrigger, isOnMovingPlatform ? 0.1f : 0.3f, false);
        IsFacingRight = canFlipInHang;
    }

    private void ReachUp()
    {
        animator.Set("Speed", 0);
        animator.Fire("IdleToHangOrCling");
        animator.Set("IdleToHangOrClingState", HangOrCling);
        GoToPosition(Node.Position with { X = hangOrClingPosition.X }, MoveVerticallyToHang, isOnMovingPlatform ? 0.1f : 0.08f, false);
        rigidBody.Frozen = Axes.All;
    }
}
