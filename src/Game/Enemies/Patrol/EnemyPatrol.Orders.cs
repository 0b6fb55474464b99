namespace Velbrand;

// What other code makes a guard do: go to a mine, go back to his patrol, walk in.
public sealed partial class EnemyPatrol
{
    private const float LureHurry = 1.2f, GuardHurry = 1.5f;

    /// <summary>A ticking mine draws the guard. Asleep, stunned or on his way in, he remembers it.</summary>
    public void MoveTowardsCufflinkMine(Vector3 minePosition)
    {
        if (IsCalm || isCufflinkMineFalldown || shooting || enemyFallDown || playerDetected || isEnemyDied)
            return;
        lure = minePosition;
        if (isCollapsed || isEnemyStunned || spawnEnemyWalking || !kickingAnimationFinished)
            return;
        DestoryTrajectoryPath();
        RemoveModeIndicator();
        Do(new Lured(this));
        isEnemySpawnedAtLift = playerDetected = false;
        ShowModeIndicator(float.PositiveInfinity);
        animator.On = true;
        Head(minePosition.X >= Node.Position.X, LureHurry);
        ResetAnimationTriggers();
        Pose(AnimationState.FastWalk);
    }

    /// <summary>The guard goes on after a pause.</summary>
    public void ResumeEnemy()
    {
        animator.On = true;
        if (enemyFallDown || isEnemyStunned)
            return;
        waits = false;
        if (!IsDog)
            UpdateEnemyState();
    }

    /// <summary>The guard goes back to his patrol, or to his post.</summary>
    public void StartUpdateAgain()
    {
        if (isEnemyDied)
            return;
        BeOnFeet();
        DropShot();
        waits = false;
        UpdateTargetSpeed();
        DisableHandsWithDelay(true);
        if (!idleByDefault)
            Pose(AnimationState.Walk);
        else if (IsDog)
            enemyBehaviour.SetEnemyAnimationState(AnimationState.Idle);
        else if (IsWounded && player is { isDead: false })
            enemyBehaviour.SetEnemyAnimationState(AnimationState.StoopDown);
        else
            Pose(AnimationState.IdleWithGun);
    }

    /// <summary>The guard came through a door or out of a lift and goes for the hero; the boss has an entrance of his own.</summary>
    public void SetStateForSpawnedEnemy()
    {
        player = LevelManager.Instance?.playerController;
        if (shooting || player is not { } hero)
            return;
        if (IsBoss)
        {
            EnterAsBoss(hero);
            return;
        }
        Do(new WalkingIn(this));
        CheckEnemyIsInPlayerRoom(false);
        bool isGuard = enemyBehaviour.IsNormalEnemyType();
        Head((int)Node.Position.X <= (int)hero.Node.Position.X, isGuard ? GuardHurry : World.Current.Random.Next(3, 5));
        ShowModeIndicator(float.PositiveInfinity, forceSearch: true);
        if (!isGuard)
            return;
        animator.Set("RunState", World.Current.Random.Next(1, 10) <= 5 ? 0 : 1);
        animator.Fire("Run");
    }

    public void MoveEnemyFromLiftWithDelay()
    {
        EnableOrDisableVisionCone(false);
        Later(0.3f, MoveEnemyFromLift);
    }

    private void EnterAsBoss(PlayerControl hero)
    {
        isEnemySpawned = false;
        if (GameManager.Instance.currentChapterIndex == 10)
        {
            Do(new Challenging(this));
            CalculateBounds(0);
            // The camera keeps the speaker in the picture.
            LevelManager.Instance?.cameraController?.AddEnemyToCombatantList(Node);
            Later(1, StartTalkAnimation);
            TargetHeroCharcter();
            Say(3, delay: 0.5f);
            DialogueController.instance?.DialogueEndAction += ResetCameraZoom;
            return;
        }
        playerDetected = true;
        playerPrevPosition = new(hero.Node.Position.X + 25, hero.Node.Position.Y, Node.Position.Z);
        StartJump(true);
        hero.PausedByNarratveEnemy = true;
    }
}
