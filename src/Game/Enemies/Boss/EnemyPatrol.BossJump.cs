namespace Velbrand;

// How the boss sets off: in a level dash, or in a jump to another height.
public sealed partial class EnemyPatrol
{
    private const float JumpColliderHeight = 3.2f;

    /// <summary>Starts the jump towards <see cref="playerPrevPosition"/>.</summary>
    public void StartJump(bool spawned)
    {
        if (isJumping || isDashing || enemyFallDown)
            return;
        bool hung = isPaused;
        // A boss who sets off again has got over his fall, whatever became of its clip.
        if (deed is not Fleeing)
            Do(new Flying(this) { Enters = spawned });
        var flight = (Airborne)deed;
        TargetHeroCharcter();
        timeManager.RemoveAllTimers(Node);
        DestoryTrajectoryPath();
        rigidBody.Frozen = Axes.Rotation;
        Sound.Play(vantrelPhysicalSource, "sfx_vantrel_dash", Sound.AnyPitch);

        // The clip in which he hangs and aims has to begin anew where he arrives.
        if (hung)
            animator.Fire("JumpPose");
        float level = isOnStairCases && player is { OnInclinedPath: true } ? 5 : 2;
        if (MathF.Abs(Node.Position.Y - playerPrevPosition.Y) < level)
            StartLevelDash(flight, hung);
        else if (hung)
        {
            flight.IsDashing = true;
            boxCollider.Offset = vantrelColliderOffset;
        }
        else
        {
            TakeOff(flight, spawned);
        }
        if (!spawned)
            enemyBehaviour.DisableStatusForButtons(null);
    }

    public void ResetDashParameters()
    {
        (deed as Airborne)?.Arrive();
        ResetAnimationTriggers();
        rigidBody.Velocity = Vector2.Zero;
        if (!isOnStairCases)
            rigidBody.Frozen = Axes.All;
    }

    /// <summary>Puts the boss back on the height of his patrol if he is nearly there.</summary>
    public void CheckAndUpdatePositionOnNormalPath()
    {
        if (!isOnStairCases && MathF.Abs(Node.Position.Y - initialYPosition) <= 2)
            Node.Position = Node.Position with { Y = initialYPosition };
    }

    private void StartLevelDash(Airborne flight, bool hung)
    {
        flight.IsDashing = true;
        if (!hung)
        {
            enemyBehaviour.SetEnemyAnimationState(AnimationState.Dash);
            playerPrevPosition = Node.Position with { X = playerPrevPosition.X };
            if (!isOnStairCases)
                rigidBody.Frozen = Axes.Rotation | Axes.Y;
        }
        boxCollider.Offset = vantrelColliderOffset;
    }

    private void TakeOff(Airborne flight, bool spawned)
    {
        if (spawned)
        {
            flight.IsJumping = true;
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
            flight.IsJumping = true;
            enemyBehaviour.SetEnemyAnimationState(AnimationState.MidAirJump);
        }
        boxCollider.Offset = boxCollider.Offset with { Y = JumpColliderHeight };
        flight.Rises = Node.Position.Y < playerPrevPosition.Y;
        if (flight.Rises)
            initialYPosition = Node.Position.Y;
    }
}
