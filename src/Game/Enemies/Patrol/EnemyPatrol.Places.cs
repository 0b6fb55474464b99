namespace Velbrand;

// Where a guard is: on the screen, on stairs, in a lift, in his room.
public sealed partial class EnemyPatrol
{
    public bool IsOnStairCases
    {
        get => isOnStairCases;
        set
        {
            isOnStairCases = value;
            if (capusleCollider is { } feet)
            {
                feet.On = value;
                if (value)
                    rigidBody.Frozen = Axes.Rotation;
                else if (!isJumping && !isDashing)
                    rigidBody.Frozen = Axes.All;
            }
            UpdateTargetSpeed();
        }
    }

    public override void CameIntoView() => isVisible = true;

    public override void LeftView() => isVisible = false;

    /// <summary>The guard steps out onto the floor and goes for the hero.</summary>
    public void MoveEnemyFromLift()
    {
        const float stepTime = 0.3f;
        GoToPosition(Node.Position with { Z = Depths.Guards }, LeftLift, stepTime);
    }

    /// <summary>Checks soon whether the guard has come into his room.</summary>
    public void CheckForBoundsWithDelay(float duration) => Later(duration, CheckBounds);

    public void CheckBounds() => CheckEnemyIsInPlayerRoom(false);

    /// <summary>A guard at a post looks again where the level has him look.</summary>
    public void SetInitialScaleAfterReloadFromCheckpoint()
    {
        if (!idleByDefault)
            return;
        Node.Scale = Node.Scale with { X = post.Scale };
        UpdateFacingDirection();
    }

    public void CheckAndUpdateEnemyProgressBarDirectionInSearchState() => modeIndicator?.Node.Rotation = Readable;

    private void LeftLift()
    {
        // Whoever waited for the guard at the door may have killed him.
        if (isEnemyDied)
            return;
        SetStateForSpawnedEnemy();
        TargetHeroCharcter();
        EnableOrDisableVisionCone(true);
        if (deed is WalkingIn)
            GoOn(deed, new Hurrying(this));
        idleByDefault = isEnemySpawnedAtLift = false;
        if (!shooting && animator.On)
            Pose(AnimationState.Walk);
    }
}
