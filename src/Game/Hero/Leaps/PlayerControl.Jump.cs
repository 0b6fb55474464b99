namespace Velbrand;

// A leap along the aimed curve: request, launch, flight. Its pause and its landing have files of their own.
public sealed partial class PlayerControl
{
    private const string JumpStart = "JumpStart", JumpAscending = "JumpAscending", JumpVelocity = "JumpVelocity";

    /// <summary>Time in which the last shots of the others are still due after he left.</summary>
    private const float HandOverDelay = 0.2f;

    public Vector2? prevJumpVector;

    /// <summary>He flies, or is about to. Setting it to false always ends his turn.</summary>
    public bool IsJumping
    {
        get => isJumping || jumpStarted;
        set
        {
            bool wasUnderWay = IsJumping;
            isJumping = value;
            Mission?.enemyController.CanEnemiesTargetPlayer();
            isEnemyCollided = false;
            if (value)
            {
                Mission?.enemyController.DisableStealthKillStabButton();
                TellJumpStart();
                return;
            }
            JumpStartPosition = Vector3.Zero;
            jumpStarted = false;
            // A dash has spent its turn before it lands.
            if (wasUnderWay)
                HandlePlayersTurnCompletion();
            jumpFinalPosition = jumpStartPosition = Vector2.Zero;
            zuvekHitEnemy = playerKickedEnemy = false;
            LearnAfterLeap();
        }
    }

    /// <summary>Sets the flag alone.</summary>
    public void Jump(bool jumping) => isJumping = jumping;

    /// <param name="direction">The aimed velocity.</param>
    /// <param name="finalJumpPosition">Where the aimed curve ends.</param>
    /// <param name="pausePointThreshold">Way after which a fight makes him stop in mid-air.</param>
    /// <param name="totalMagnitude">Length of the curve.</param>
    public void StartJump(Vector2 direction, Vector2 finalJumpPosition, float? pausePointThreshold, float totalMagnitude, float delay)
    {
        if (fallDown || isDead)
            return;
        LeaveForLeap();
        animator.Reset(GoToIdle);
        if (isInLadder || isRopeWalk)
            rigidBody.Frozen = Axes.X | Axes.Y;
        else if (isGrounded)
            animator.Fire(JumpStart);
        jumpStarted = true;
        DismissJumpTutorial();
        Mission?.enemyController.DisableTutorialArrow();
        StartRoutine(SetJumpParameters(direction, finalJumpPosition, pausePointThreshold, totalMagnitude, isTurnAction ? 0 : delay));
        showJumpLoopStep = true;
    }

    /// <summary>Waits for the take-off, then launches him.</summary>
    public IEnumerator<Wait> SetJumpParameters(Vector2 direction, Vector2 finalJumpPosition, float? pausePointThreshold, float totalMagnitude,
        float delay)
    {
        PlayerObstacleCollider?.Node.Active = true;
        if (delay > 0)
            yield return delay;
        if (inClingEffect || isDead || isShooting || jumpFromAirVentExit || !isActive)
        {
            DropLaunch();
            yield break;
        }
        IsJumping = true;
        jumpMagnitude = totalMagnitude;
        if (isInLadder || isRopeWalk)
            LetGoOfLadder();
        inTrajectoryAnticipation = false;
        EndPauseState(jumpCall: true);
        rigidBody.Frozen = Axes.Rotation;
        fallingFromAirAfterPause = isPaused = false;

        jumpVector = prevJumpVector = direction + Boost(direction);
        jumpFinalPosition = finalJumpPosition;
        jumpStartPosition = Node.Place;
        TakeLine(direction, finalJumpPosition, isAimed: totalMagnitude > 0);
        pausedPositionThreshold = pausePointThreshold;
        jumpDistanceCovered = 0;
        HandOverAtLaunch(jumpVector.Value.X);
        JumpStartPosition = Node.Position;
        DisablePlayerTurnIndicator();
        PlayBodySound("sfx_hero_jump");
        if (fallFromVantrelAttack)
            StrikeDown();
        stopPlayerTween();
    }

    public void UpdateJump()
    {
        if (jumpVector is not null)
            ApplyJumpVelocity();
        else if (followsLine)
            FollowLine();
        if (!isFallingFromMidAirShoot && jumpEndAnimationOnlyOnce && !isDead && !inAirBlowerRoom)
            animator.Set(JumpVelocity, rigidBody.Velocity.Y);
        if (inCombatMode && pausedPositionThreshold is not null && !playerKickedEnemy && !jumpFromAirVentExit)
            pausePlayer();
        if (isJumping && rigidBody.Velocity.Y <= 0)
        {
            // Between two frames he falls further than his feet reach.
            CheckForGround();
            if (isGrounded)
                callJumpEnd();
        }
        CheckForJumpAttack();
    }

    public void ApplyJumpVelocity()
    {
        if (jumpVector is not { } launch)
            return;
        rigidBody.Velocity = launch;
        jumpVector = null;
        jumpEndAnimationOnlyOnce = playerAttackAnimationOnlyOnce = true;
        enemyHitAnimationOnlyOnce = false;
    }

    /// <summary>Flies at the end of the frame.</summary>
    public IEnumerator<Wait> setJump()
    {
        yield return Wait.EndOfFrame;
        IsJumping = true;
    }

    /// <summary>The end of the take-off leads into the flight.</summary>
    public void TriggerJumpAscendingAnimation() => animator.Fire(isDead && deathTriggerName is { Length: > 0 } death ? death : JumpAscending);

    /// <summary>What a jump and a dash begin with.</summary>
    private void LeaveForLeap()
    {
        LeaveStealthPose();
        StopSneakWalk();
        holdTime = 0;
        if (isOnStaircases)
            IsOnStaircases = false;
        StopSneakMusic();
        animator.Set(JumpVelocity, 0);
        isInIdleState = isEnemyCollided = false;
        playerJumpedOrDashed = true;
    }

    /// <summary>He sets off faster than he aimed, the more so the flatter he leaps.</summary>
    private static Vector2 Boost(Vector2 direction)
    {
        float boost = direction.Y < 15 ? 7 : 2;
        return new(direction.X < 0 ? -boost : boost, direction.Y < 0 ? -boost : boost);
    }

    /// <summary>The launch came too late. Whoever still aims at him gets his shot all the same.</summary>
    private void DropLaunch()
    {
        jumpStarted = false;
        disablePlayerObstacleCollider();
        if (!inClingEffect && !isDead && isActive && rigidBody.Frozen != Axes.Rotation)
        {
            // He floated, or held a ladder.
            rigidBody.Frozen = Axes.Rotation;
            fallingFromAirAfterPause = !isInLadder && !isGrounded;
        }
        if (jumpFromAirVentExit)
            Later(HandOverDelay, TriggerEnemyShoot);
        else
            ReleaseOwedShot();
    }

    private void HandOverAtLaunch(float direction)
    {
        if (pauseEndFromNonCombat)
        {
            CheckAndFlip(direction);
            ReleaseOwedShot();
        }
        else if (!isFallingFromMidAirShoot && !isTurnAction)
        {
            CheckAndFlip(direction);
            Later(HandOverDelay, TriggerEnemyShoot);
        }
    }

    /// <summary>The fight ended during the pause, while somebody had him in his sights.</summary>
    private void ReleaseOwedShot()
    {
        if (pauseEndFromNonCombat && callEnemyShootFromPauseEnd)
            Later(HandOverDelay, TriggerEnemyShoot);
        pauseEndFromNonCombat = callEnemyShootFromPauseEnd = false;
    }

    private void LetGoOfLadder()
    {
        animator.Reset(JumpAnticipation);
        TriggerJumpAscendingAnimation();
        jumpMagnitude = RollHeight;
        Do(onFoot);
    }

    /// <summary>The boss knocks him out of the air before he has left.</summary>
    private void StrikeDown()
    {
        prevJumpVector = jumpVector = null;
        jumpFinalPosition = jumpStartPosition = Vector2.Zero;
        rigidBody.Velocity = new(0, -80);
        IsJumping = false;
        IsPlayerFallDown = true;
        Later(0.8f, EnableCapsuleCollider);
        fallEndPosition = Node.Position;
        animator.Fire("MidAirFallDown");

        // He falls on his back. With a floor behind him he comes to lie further ahead.
        float height = PlayerBoxCollider.Bounds.Size.Y, ahead = IsFacingRight ? 1 : -1;
        var head = new Vector2(fallEndPosition.X - 1.2f * height * ahead, Node.Place.Y);
        if (World.Physics.Find(Probe.Line(head, head - new Vector2(0, 2)), Layers.Ground, out _))
            Node.Place += new Vector2(height * ahead, 0);
    }
}
