namespace Velbrand;

// One physics step on foot: over floors and slopes, up ladders, along ropes, through vents.
public sealed partial class PlayerControl
{
    internal const string Speed = "Speed";
    private const float Walking = 1.5f, OnStairs = 1.2f, Sneaking = 0.7f;
    /// <summary>Who walks over an edge is pulled down at once, so that short steps do not become leaps.</summary>
    private const float PullDown = -80;
    /// <summary>Physics steps until his measured speed can be trusted.</summary>
    private const int SettingOff = 4;

    private int stepsWalked;

    /// <summary>He is busy with something else, or in a fight, where nobody walks.</summary>
    private bool IsWalkBlocked =>
        inCombatMode || !isActive || !IsPlayerAccessible || isDashing || IsJumping || inBulletImpact || fallDown || isShooting || isInMeleeAttack
        || isEnemyStabbed || InDogAttack || inClingEffect || FallingFromHang || fallingFromAir || fallingFromAirAfterPause || fallFromVantrelAttack
        || !isCufflinkMinePlaced || inAirVentJump || IsPlayerHidden || playerInHideAttack || isOpeningDoor || isPlayerHacking || PausedByNarratveEnemy;

    public void UpdateWalk()
    {
        if (inAirBlowerRoom && !isGrounded)
        {
            animator.Set(Speed, 0);
            return;
        }
        if (isDead && canFallFromBalcony)
        {
            FallDead();
            return;
        }
        if (IsWalkBlocked)
        {
            stepsWalked = 0;
            if (inCombatMode && !playerPunchedEnemy)
                animator.Set(Speed, 0);
            if (isGrounded)
                EndDrop();
            CheckAndUpdatePlayerWhenFallingFromMidAir();
            return;
        }
        if (Chapter == 1 && Teacher is { displaying: true, currentDialogueIndex: 18 })
        {
            StandStill();
            return;
        }

        if (isMovingToPlaceMine && !isCufflinkMinePlaced)
            movementDirection = new(IsFacingRight ? 1 : -1, 0.2f);
        Vector2 way = WantedWay();
        CheckAndFlip(way.X);
        if (!inRollState && !Animate(ref way))
            return;
        if (way.X != 0)
            UpdateSneaking();
        Move(way);
        PullToGround();
        if (isInLadder && !isRopeWalk && currentLadderStop is { } stop)
            Node.Place = Node.Place with { X = stop.Node.Place.X };
    }

    private Vector2 WantedWay()
    {
        Vector2 stick = movementDirection;
        if (isRopeWalk)
            return new(stick.X, 0);
        climbsByItself &= stick == Vector2.Zero;
        if (climbsByItself)
            return Vector2.UnitY;
        if (isInLadder)
            return new(0, stick.Y < 0 && IsLadderLesson ? 0 : stick.Y);
        return new(playerMovingInLadder ? 0 : stick.X, 0);
    }

    /// <summary>The lesson about lasers keeps him from climbing back down.</summary>
    private static bool IsLadderLesson => Teacher is { laserLadderTutorialOn: true };

    private bool IsStickSideways => joyStickDirection is JoyStickDirection.Left or JoyStickDirection.Right;

    /// <summary>Shows how he moves. False when he leaves the way that he was on.</summary>
    private bool Animate(ref Vector2 way)
    {
        bool isPushed = movementDirection != Vector2.Zero || climbsByItself;
        if (inAirVent)
            return AnimateInVent(isPushed, ref way);
        if (isRopeWalk)
            return AnimateOnRope(isPushed, ref way);
        AnimateOnFoot(isPushed);
        return true;
    }

    private bool AnimateInVent(bool isPushed, ref Vector2 way)
    {
        if (!isPushed || !IsStickSideways)
            Freeze(ref way);
        else if (isGrounded)
        {
            animator.Set("CrouchWalk", true);
            animator.On = true;
        }
        else
        {
            EndAirVentMovement();
            return false;
        }
        return true;
    }

    private bool AnimateOnRope(bool isPushed, ref Vector2 way)
    {
        if (isPushed && IsStickSideways)
            animator.On = true;
        else if (isPushed && joyStickDirection == JoyStickDirection.Down)
        {
            ClimbPlayerDownFromRopeWalk();
            return false;
        }
        else
            Freeze(ref way);
        return true;
    }

    private void AnimateOnFoot(bool isPushed)
    {
        if (isPushed)
        {
            if (stepsWalked == 0 && animator.State == StepDown)
                animator.Fire(GoToIdle);
            animator.Set("RunState", onFire ? 1 : 0);
            float measured = MathF.Abs(isInLadder ? velocity.Y : velocity.X);
            animator.Set(Speed, stepsWalked++ < SettingOff ? maxSpeed : measured);
        }
        else
        {
            stepsWalked = 0;
            animator.Set(Speed, 0);
            if (onFire)
                animator.Set("IdleState", 1);
        }
        standingOnBox &= isGrounded;
    }

    /// <summary>He holds on where he is, in the middle of the movement.</summary>
    private void Freeze(ref Vector2 way)
    {
        if (!inTrajectoryAnticipation || inAirVent)
            animator.On = false;
        way = rigidBody.Velocity = Vector2.Zero;
    }

    private void Move(Vector2 way)
    {
        if (isOnStaircases)
        {
            if (way == Vector2.Zero)
            {
                SetParametersIfPlayerOnStairs();
                return;
            }
            rigidBody.GravityScale = inAirBlowerRoom ? rigidBody.GravityScale : StairsGravity;
            rigidBody.Velocity = AlongGround(way.X) * maxSpeed * (isSneakWalking ? Sneaking : OnStairs);
            return;
        }
        float speed = maxSpeed * (isSneakWalking ? Sneaking : Walking);
        if (MathF.Abs(way.X) >= MathF.Abs(way.Y))
            rigidBody.Velocity = way.X == 0 ? Foothold() : AlongGround(way.X) * speed;
        else
            rigidBody.Velocity = isPlayerTargeted ? Vector2.Zero : new(0, MathF.Sign(way.Y) * speed);
    }

    private Vector2 AlongGround(float direction) => Uphill() * MathF.Sign(direction);

    /// <summary>Standing on a slope, he does not slide: this is what gravity will take in the next step.</summary>
    private Vector2 Foothold()
    {
        if (groundElevation == 0 || !isGrounded)
            return Vector2.Zero;
        Vector2 uphill = Uphill();
        return uphill * (uphill.Y * -World.Physics.Gravity.Y * rigidBody.GravityScale * Clock.Step);
    }

    private Vector2 Uphill()
    {
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(groundElevation));
        return new(cos, sin);
    }

    private void PullToGround()
    {
        if (isGrounded || isInLadder || isOnStaircases || isRopeWalk)
        {
            EndDrop();
            return;
        }
        ShowDrop();
        rigidBody.Velocity = rigidBody.Velocity with { Y = PullDown };
        if (dieAtground)
            DieOfFall();
    }
}
