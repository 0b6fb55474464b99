namespace Velbrand;

// How the boss sets off: in a level dash, or in a jump to another height.
public sealed partial class EnemyPatrol
{
    private const float JumpColliderHeight = 3.2f;

    /// <summary>Towards <see cref="playerPrevPosition"/>.</summary>
    public void StartJump(bool spawned)
    {
        if (isJumping || isDashing || enemyFallDown)
            return;
        // Who sets off again has got over his fall, whatever became of the clip of it.
        DropShot();
        vantrelJumpingAway = midAirAttack = false;
        currentState = EnemyState.MidAirJump;
        TargetHeroCharcter();
        timeManager.RemoveAllTimers(Node);
        DestoryTrajectoryPath();
        rigidBody.Frozen = Axes.Rotation;
        Sound.Play(vantrelPhysicalSource, "sfx_vantrel_dash", Sound.AnyPitch);

        float level = isOnStairCases && player is { OnInclinedPath: true } ? 5 : 2;
        if (MathF.Abs(Node.Position.Y - playerPrevPosition.Y) < level)
            StartLevelDash();
        else if (isPaused)
        {
            isDashing = true;
            boxCollider.Offset = vantrelColliderOffset;
        }
        else
        {
            TakeOff(spawned);
        }
        isPaused = false;
        if (!spawned)
            enemyBehaviour.DisableStatusForButtons(null);
    }

    public void ResetDashParameters()
    {
        isJumping = isDashing = false;
        ResetAnimationTriggers();
        previousDashDist = 0;
        rigidBody.Velocity = Vector2.Zero;
        if (!isOnStairCases)
            rigidBody.Frozen = Axes.All;
    }

    /// <summary>Back on the height of his patrol if he is nearly there.</summary>
    public void CheckAndUpdatePositionOnNormalPath()
    {
        if (!isOnStairCases && MathF.Abs(Node.Position.Y - initialYPosition) <= 2)
            Node.Position = Node.Position with { Y = initialYPosition };
    }

    private void StartLevelDash()
    {
        isDashing = true;
        if (!isPaused)
        {
            enemyBehaviour.SetEnemyAnimationState(AnimationState.Dash);
            playerPrevPosition = Node.Position with { X = playerPrevPosition.X };
            if (!isOnStairCases)
                rigidBody.Frozen = Axes.Rotation | Axes.Y;
        }
        boxCollider.Offset = vantrelColliderOffset;
    }

    private void TakeOff(bool spawned)
    {
        if (spawned)
        {
            isJumping = true;
            animator.Fire("JumpPose");
        }
        else if (isDeathSequenceStarted)
        {
            rigidBody.Frozen = Axes.All;
            animator.Set("JumpState", 3);
            animator.Fire("Jump");
        }
        else
        {
            isJumping = true;
            enemyBehaviour.SetEnemyAnimationState(AnimationState.MidAirJump);
        }
        boxCollider.Offset = boxCollider.Offset with { Y = JumpColliderHeight };
        leapsUp = Node.Position.Y < playerPrevPosition.Y;
        if (leapsUp)
            initialYPosition = Node.Position.Y;
    }
}
