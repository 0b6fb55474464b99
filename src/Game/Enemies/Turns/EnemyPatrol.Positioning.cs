namespace Velbrand;

// Where a guard goes to shoot: near enough, not too steep, and not on a comrade's spot.
public sealed partial class EnemyPatrol
{
    private const float Steepest = 0.93f, LevelEnough = 2.5f, AfterKickHurry = 1.5f;

    /// <summary>No wall or edge between the guard and his shooting distance from the hero.</summary>
    public bool CanEnemyMoveInForwardDirection()
    {
        float reach = player is { } hero ? Vector2.Distance(hero.Node.Place, Node.Place) : 0;
        return reach <= 0 || Look(Node.Place + new Vector2(0, 0.2f), Side * Vector2.UnitX, Layers.Ground | Layers.Clinging, reach) is null;
    }

    /// <summary>The guard takes some steps if the hero is far away, otherwise the fight begins.</summary>
    public void MoveEnemyToNearPlayerForShooting()
    {
        const float ahead = 12, hurry = 1.2f;
        if (!isPaused && player is { } hero && MathF.Abs(hero.Node.Position.Y - Node.Position.Y) < 1.5f && !CanSeePlayerInSecondaryScope())
        {
            speed = Side * hurry * propertiesComponent.walkSpeed;
            Vector3 place = Node.Position + new Vector3(Side * ahead, 0, 0);
            if (Vector3.Distance(place, hero.Node.Position) > propertiesComponent.secondaryScopeRange
                && place.X >= leftPatrolEndPosition.X && place.X <= rightPatrolEndPosition.X)
            {
                MoveEnemyPositionToTargetPlayerForValidAngle(place);
                return;
            }
        }
        SetEnemyState(EnemyState.Alert);
    }

    /// <summary>No guard shoots straight up, and the heavy kinds do not shoot straight down.</summary>
    public bool CheckEnemyAndPlayerAreAtValidAngle(Vector3 enemyPosition, Vector3 playerPosition)
    {
        if (MathF.Abs(enemyPosition.Y - playerPosition.Y) <= LevelEnough || (IsBoss && isPaused) || player is { IsJumping: true })
            return true;
        float down = Vector3.Normalize(enemyPosition - playerPosition).Y;
        return down >= -Steepest && (down <= Steepest || IsBoss || enemyBehaviour.IsNormalEnemyType());
    }

    /// <summary>The guard steps aside when his shot would be too steep, away from the hero if there is room.</summary>
    /// <returns>Whether he keeps the hero in sight.</returns>
    public bool CheckAndAdjustEnemyPositionIfNotAtValidAngleWithPlayer(Vector3 fromPosition, Vector3 toPosition)
    {
        if (player is not { } hero || (IsBoss && hero.isPaused) || deed is not OnDuty or MakingRoom || IsDog
            || CheckEnemyAndPlayerAreAtValidAngle(fromPosition, toPosition))
            return true;
        bool isHeld = shooting || isDashing;
        if (isHeld || !(hero.isPaused || (hero.InClingEffect && isVisible && playerDetected)))
            return isHeld;
        float way = propertiesComponent.walkSpeed * (Beat.Length < Beat.Short ? Between(1.3f, 1.6f) : Between(1.9f, 2.5f));
        float x = Node.Position.X, away = x > hero.Node.Position.X ? 1 : -1;
        bool canGoAway = IsWithinPatrol(x + away * way), canGoNear = IsWithinPatrol(x - away * way);
        speed = canGoAway || !canGoNear ? away * way : -away * way;
        SetOff(new TakingPlace(this) { ForAngle = true, IsCornered = !canGoAway && !canGoNear });
        enemyController.CanMoveEnemiesAtSamePositionDuringPlayerPause(this, speed < 0, true);
        return true;
    }

    /// <summary>The guard sets off. The angle, not the place, decides where he stops.</summary>
    public void MoveEnemyPositionToTargetPlayerForValidAngle(Vector3 endPosition) => SetOff(new TakingPlace(this));

    private void SetOff(TakingPlace way)
    {
        animator.Reset("IdleWithGun");
        animator.Reset("StoopDown");
        animator.On = true;
        DisableHandsWithDelay(false);
        Do(way);
        if (!isDashing && !isJumping)
            enemyBehaviour.SetEnemyAnimationState(AnimationState.Walk);
        DropShot();
    }

    /// <summary>The guard moves out of a comrade's way.</summary>
    public void MoveEnemyWhenOverlappedWithOtherEnemy(Vector3 endPosition)
    {
        TargetHeroCharcter();
        speed = endPosition.X >= Node.Position.X ? propertiesComponent.walkSpeed : -propertiesComponent.walkSpeed;
        SetOff(new MakingRoom(this, endPosition.X));
    }

    public void UpdateEnemyPositionDuringEnemiesOverlapInCombat()
    {
        if (deed is MakingRoom aside && player is { } hero)
            aside.StepAside(hero);
    }

    /// <summary>After his kick the guard goes after the hero, to where he lands.</summary>
    public void UpdateEnemyPositionToEnd(bool fromEnemyKick)
    {
        if (isEnemyDied || player is not { } hero)
            return;
        if (CheckPlayerAndEnemyAreInSameRoom() || fromEnemyKick)
        {
            float target = hero.jumpFinalPosition != Vector2.Zero ? hero.jumpFinalPosition.X : hero.Node.Position.X;
            Head((int)target >= (int)Node.Position.X, AfterKickHurry);
            int x = (int)Node.Position.X;
            if (IsFacingRight ? x < (int)rightPatrolEndPosition.X : x > (int)leftPatrolEndPosition.X)
            {
                ResetAnimationTriggers();
                Pose(AnimationState.Walk);
                return;
            }
        }
        OnForceWalkCompletion();
    }
}
