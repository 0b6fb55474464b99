namespace Velbrand;

// A guard is knocked down: he slides away from the blow, into a wall or over an edge, or just lies there.
public sealed partial class EnemyPatrol
{
    public void FallDown(Wound wound) => Fall(new(this, wound), wound.Damage);

    /// <summary>The guard has already lost the health, and survived.</summary>
    internal void ThrowDown(Wound wound) => Fall(new(this, wound));

    /// <summary>The knife has hit the guard on the floor, and he survives.</summary>
    internal void LieStabbed(Wound wound)
    {
        BeOnFeet();
        Fall(new(this, wound) { WasStabbed = true, IsStill = true });
    }

    private void Fall(Floored fall, int damage = 0)
    {
        if (!kickingAnimationFinished || isEnemySpawned || IsDog || isEnemyDied || player is not { } hero)
            return;
        DropHeldShot();
        hero.playerJumpedOrDashed = false;
        if (enemyFallDown)
            return;
        FreeAmbusher();
        LoseGround(hero);
        Lessons.GuardLies(this, hero);

        Wound wound = fall.Wound;
        float slide = fall.SlideAfter(hero);
        hero.playerKickedEnemy |= wound.By == HitBy.Kick;
        fall.RisesEarly = wound.By is HitBy.Blade or HitBy.Fist && !fall.WasStabbed;
        fall.Turns = fall.RisesEarly || wound.By == HitBy.Door ? 1 : 2;
        // The guard falls on his face when the blow came from behind.
        fallDownDirection = IsFromBehind(wound) ? 1 : 0;
        Do(fall);
        timeManager.RemoveAllTimers(Node);
        DisableHandsWithDelay(false);
        EnableOrDisableVisionCone(false);
        enemyBehaviour.DisableStatusForButtons(stabButton);
        if (!Survives(wound, damage))
            return;
        if (!fall.ByMine)
            FightHero();
        fall.SlideAway(wound.FromRight ? -slide : slide);
    }

    /// <summary>
    /// Lets the guard fall in a pose; he moves to the end of his fall meanwhile, unless a wall or a heavy gun decides where that is.
    /// </summary>
    public void SetDeathAnimation(string triggerName, string? triggerDirection, Vector3 targetPos, float direction, float duration)
    {
        if (animator.State != triggerName)
        {
            if (triggerDirection is not null)
                animator.Set(triggerDirection, direction);
            animator.Fire(triggerName);
        }
        if (triggerName is not ("WallHit" or DeathClip.BigGun))
            GoToPosition(targetPos, CheckAndFlipEnemyAtEdges, duration);
    }

    public void GoToPosition(Vector3 target, Action? OnTargetReached, float timeDuration)
    {
        StopSliding();
        enemyTween = Node.MoveTo(target, timeDuration);
        if (OnTargetReached is not null)
            enemyTween.Then(OnTargetReached);
    }

    internal void StopSliding() => enemyTween?.Destroy();

    /// <summary>The fall goes on at the wall that the guard was thrown against.</summary>
    public void EnableAnimator(bool status)
    {
        animator.On = status;
        // Without a wall there is nowhere to go.
        if (falldownPosition != Vector3.Zero)
            GoToPosition(falldownPosition, CheckAndFlipEnemyAtEdges, 0.2f);
        else
            CheckAndFlipEnemyAtEdges();
    }

    /// <summary>The slide is over: the guard lies clear of the wall, or has no floor under him.</summary>
    public void CheckAndFlipEnemyAtEdges()
    {
        if (!enemyBehaviour.deadAtBalconyEdge && falldownPosition != Vector3.Zero && !IsDog)
        {
            float room = Kind.IsGiant ? 7 : 5;
            Node.Position = Node.Position with { X = falldownPosition.X + (deed is Toppling { Wound.FromRight: true } ? room : -room) };
        }
        animator.On = true;
        if (CheckForGround() || fallWithDelay)
        {
            if (isEnemyDied && isOnStairCases)
                Node.Angle = groundElevation;
            else if (!isEnemyDied && !isCufflinkMineFalldown)
                FightHero();
        }
        else if (isEnemyDied)
        {
            StartEnemyFallingInAirAfterDeath();
        }
        else
        {
            StartEnemyFallingInAir();
        }
    }

    /// <summary>The guard's fall has ended: he leans on his hands, or lies until his turn.</summary>
    public void EnemyFallDownComplete()
    {
        if (deed is not Floored { ByMine: false } down)
            return;
        if (down.WasStabbed)
        {
            UpdateEnemyTurn();
        }
        else
        {
            animator.Set("HalfStandDirection", fallDownDirection);
            animator.Fire("HalfStand");
        }
        down.IsStill = true;
    }

    /// <summary>Takes back all orders that the animator has not followed yet.</summary>
    public void ResetAnimationTriggers()
    {
        foreach (string trigger in usualOrders)
            animator.Reset(trigger);
        if (IsDog)
            foreach (string trigger in dogOrders)
                animator.Reset(trigger);
        if (IsBoss)
            foreach (string trigger in bossOrders)
                animator.Reset(trigger);
    }

    private static readonly string[] usualOrders =
    [
        "FastWalk", "SuspiciousIdle", "Walk", "PatrolIdle", "IdleWithGun", "ShootNew", "StandBack", "FallDown", "HalfStand", "WallHit",
        "StoopDown", "BulletImpact", "Run",
    ];

    private static readonly string[] dogOrders = ["Idle", "Bark", "AttackHit"], bossOrders = ["Jump", "Attack", "StabAttackJump", "Dash"];

    private void FightHero()
    {
        playerDetected = true;
        enemyController.CanEnemiesTargetPlayer();
    }

    /// <summary>A shot that still waits for the hero's action is dropped.</summary>
    private void DropHeldShot()
    {
        if (!shooted || !timeManager.IsPaused)
            return;
        enemyController.Turn.GoOn();
        ShootingFinished();
        DropShot();
    }

    private void LoseGround(PlayerControl hero)
    {
        LetGoOfHero();
        if (IsBoss)
            ResetDashParameters();
        CheckAndUpdatePositionOnNormalPath();
        DropShot();
        RemoveModeIndicator();
        // The clip in which the guard was startled or leapt away will not end any more.
        animator.On = true;
        timeManager.RemoveAllTimers(Node);
        ResetAnimationTriggers();
        hero.DisablePlayerTurnIndicator();
    }

    /// <summary>False when the blow kills the guard or the boss flees.</summary>
    private bool Survives(Wound wound, int damage)
    {
        UpdateHealth(damage);
        if (enemyBehaviour.CanTriggerVantrelSequence())
            StartEscapeSequenceForVantrel();
        else if (propertiesComponent.lives <= 0)
            Die(wound);
        else
            return true;
        return false;
    }

    internal bool IsFromBehind(Wound wound) => IsFacingRight != wound.FromRight;

    internal Vector3 WithinPatrol(Vector3 target)
    {
        if (target.X <= leftPatrolEndPosition.X)
            target.X = leftPatrolEndPosition.X;
        else if (target.X >= rightPatrolEndPosition.X)
            target.X = rightPatrolEndPosition.X;
        return target;
    }
}
