namespace Velbrand;

// The end of a leap: his feet reach the floor, then the landing's animation ends, and only then is his turn over.
public sealed partial class PlayerControl
{
    internal const string JumpEnd = "JumpEnd", JumpEndState = "JumpEndState";

    /// <summary>His feet notice the floor from this far above it.</summary>
    private const float FootReach = 0.5f;

    /// <summary>The way of two physics steps: nobody sees it.</summary>
    private const float MostSlide = 2;

    /// <summary>Speed ahead of a roll after a long leap: a quarter of a unit in each step.</summary>
    private const float RollSpeed = 0.25f / Clock.Step;

    /// <summary>He reached ground, or something else ends his flight.</summary>
    public void callJumpEnd()
    {
        disablePlayerObstacleCollider();
        if (dieAtground)
        {
            DieOfFall();
            isJumping = false;
            ResetJumpParameters();
        }
        else if (isFallingFromMidAirShoot)
        {
            isFallingFromMidAirShoot = jumpEndAnimationOnlyOnce = false;
            JumpEndAnimationFinished(canTriggerDeath: true);
        }
        else if (jumpEndAnimationOnlyOnce)
            Land();
        else if (jumpMagnitude > RollHeight)
            RollOn();
    }

    /// <summary>The landing's animation is over.</summary>
    /// <param name="canTriggerDeath">Deep falls hurt.</param>
    public void JumpEndAnimationFinished(bool canTriggerDeath)
    {
        if (isDashing)
            ResetDashParameters();
        else
            FinishJump(canTriggerDeath);

        if (spawnVantrel)
            Mission?.enemyController.SpawnVantrel();
        spawnVantrel = inJumpEndAnim = attackedInMidAir = false;
        RemoveCurveLine();
    }

    public void JumpRollingAnimationFinished()
    {
        if (isFallingFromMidAirShoot)
            return;
        ResetJumpParameters();
        SetIdleState();
    }

    public void ResetJumpParameters()
    {
        rigidBody.Velocity = Vector2.Zero;
        IsJumping = false;
        jumpDistanceCovered = 0;
        isFallingFromMidAirShoot = false;
        animator.Set(JumpVelocity, 0);
        animator.Reset(JumpAnticipation);
        animator.Reset(JumpStart);
        TellJumpEnd();
        inJumpEndAnim = false;
    }

    /// <summary>The last blow after a flying punch has landed.</summary>
    public void SetJumpEnd()
    {
        if (playerPunchedEnemy && enemyToBeStabbed is { } enemy)
        {
            FinishPunched(enemy);
            playerPunchedEnemy = playerKickedEnemy = zuvekHitEnemy = false;
        }
        else
            IsJumping = false;
        SetIdleState();
        isInMeleeAttack = isEnemyStabbed = false;
        enemyToBeStabbed = null;
        HandlePlayersTurnCompletion();
        skeletonRenderer?.Order = 32;
        TellJumpEnd();
        rigidBody.Frozen = Axes.Rotation;
    }

    private void Land()
    {
        jumpEndAnimationOnlyOnce = false;
        animator.Set(JumpVelocity, 0);
        animator.Reset(Floating);
        animator.Fire(JumpEnd);
        if (jumpMagnitude > RollHeight && !isOnMovingPlatform && canPlayerRollAfterJump)
        {
            animator.Set(JumpEndState, 2);
            PlayBodySound("sfx_hero_land_roll");
        }
        else
        {
            animator.Set(JumpEndState, playerKickedEnemy && zuvekHitEnemy ? 1 : 0);
            PlayBodySound("sfx_hero_land");
            rigidBody.Frozen = Axes.X | Axes.Rotation;
        }
        rigidBody.Velocity = Vector2.Zero;
        inJumpEndAnim = true;
        PutFeetDown();
        KickUpDust();
    }

    /// <summary>A fast fall is noticed a little before its end; the rest of the way must not take longer than the fall.</summary>
    private void PutFeetDown()
    {
        Vector2 feet = Node.Place;
        if (mark is { } goal && Vector2.Distance(feet, goal) < MostSlide)
            Node.Place = goal;
        else if (World.Physics.Find(Probe.Line(feet + new Vector2(0, FootReach), feet - new Vector2(0, 2 * FootReach)), Layers.Ground, out Hit floor)
            && floor.Distance > 0)
            Node.Place = feet with { Y = floor.Point.Y };
        mark = null;
        followsLine = false;
    }

    /// <summary>As long as there is floor ahead.</summary>
    private void RollOn()
    {
        animator.Reset(Floating);
        float ahead = IsFacingRight ? 1 : -1;
        bool hasFloor = World.Physics.Find(Probe.Line(Node.Place, Node.Place + new Vector2(0.25f * ahead, -0.5f)), Layers.Ground, out _);
        rigidBody.Velocity = hasFloor ? new(RollSpeed * ahead, 0) : Vector2.Zero;
        inJumpEndAnim = true;
    }

    private void FinishJump(bool canTriggerDeath)
    {
        holdTime = 0;
        LearnAtLanding();
        if (canTriggerDeath && IsJumping)
            HurtByFall(jumpStartPosition.Y - Node.Place.Y);
        ResetJumpParameters();
        if (isDead && canTriggerDeath)
            return;

        if (!inClingEffect && !fallDown)
            BeIdle();
        LeaveAllWays();

        IsSneakWalking = CanSneakWalk();
        rigidBody.Frozen = Axes.Rotation;
        canPlayerRollAfterJump = isActive = true;
        if (Mission is { arTutorialEnabled: false } mission && !(PausedByNarratveEnemy && Chapter == 5))
            mission.inputController.IsEnabled = true;
        if (isOnStaircases)
            SetParametersIfPlayerOnStairs();
        showJumpLoopStep = false;
    }

    private void LeaveAllWays()
    {
        inClingEffect = isHanging = isClinging = canFallFromBalcony = FallingFromHang = false;
        IsPlayerAccessible = true;
    }

    /// <summary>Whatever let him through is solid again.</summary>
    public void disablePlayerObstacleCollider() => PlayerObstacleCollider?.Node.Active = false;

    /// <summary>Obstacles are back two seconds later.</summary>
    public IEnumerator<Wait> reEanableCollider(Hit[] allHit)
    {
        yield return 2f;
        foreach (Hit hit in allHit)
            if (hit.Node.Tag == Tags.Obstacles)
                hit.Collider.On = true;
    }

    private void FinishPunched(EnemyPatrol enemy) =>
        enemy.CheckAndDie("DeadByStab", false, enemy.enemyBehaviour.CheckForBalconyEndForKinfeAttack(false) ? enemy.propertiesComponent.lives : 0, 0);

    private void DisarmLanding()
    {
        if (!jumpEndAnimationOnlyOnce)
            return;
        jumpEndAnimationOnlyOnce = false;
        animator.Reset(JumpAnticipation);
        animator.Reset(JumpStart);
    }

    private void DieOfFall()
    {
        dieAtground = skipHealthDeduction = false;
        FallDamage(lifes + armorPoints);
    }

    private void HurtByFall(float depth)
    {
        int damage = depth >= 85 ? 750 : depth >= 55 ? 300 : 0;
        if (damage > 0)
            FallDamage(damage);
    }

    private void FallDamage(int damage) =>
        CheckAndDie(damage, 0, false, "", null, false, EffectType.kHitBlood, false, ignoreArmor: true, 0, false);
}
