namespace Velbrand;

// A heavy blow throws him to the floor, against a wall, or over an edge.
public sealed partial class PlayerControl
{
    private bool isThrownDown;

    /// <param name="endPosition">Where the blow sends him.</param>
    public void FallDown(EnemyPatrol enemy, Vector3 endPosition, int damage)
    {
        falldownDirection = 1;
        if (IsFacingRight == enemy.IsFacingRight)
        {
            if (!wallhit)
                IsFacingRight = !IsFacingRight;
            falldownDirection = 0;
        }
        if (isPlayerHacking)
            StopHack();
        isInIdleState = false;
        enemyKicked = enemy;
        animator.Reset(GoToIdle);
        animator.Reset("BulletImpact");
        trajectory?.DestroyTrajectory();
        animator.Set(Speed, 0);
        if (wallhit)
        {
            animator.Fire("WallHit");
            animator.Set("WallHitDirection", falldownDirection);
        }
        else
        {
            animator.Fire("FallDown");
            falldownDirection = 0;
        }
        animator.Set("Sneakwalk", false);
        DisablePlayerTurnIndicator();
        SoundManager.Instance.PlaySound(physicalAudio, "sfx_body_hit_floor", false, false, AnyPitch, 1, false);
        LayBadge(isReversed: wallhit && falldownDirection == 1);
        // Whoever falls does not stagger as well: that would cut off the fall.
        isThrownDown = true;
        if (damage > 0)
            CheckAndDie(damage, enemy.id, false, null, enemy.propertiesComponent.currentEnemyType == EnemyType.kMeetVantrel ? enemy.Node : null,
                false, EffectType.kHitBlood, false, ignoreArmor: true, 0, false);
        isThrownDown = false;
        fallDown = true;
        if (wallhit)
            fallEndPosition = endPosition;
        else
            FindFloor(enemy, endPosition);
        Later(Passage, EnableCapsuleCollider);
    }

    public void PunchedByThessinRoboticArm(EnemyPatrol enemy, Vector3 endPosition, int damage)
    {
        bool strikesFromAbove = ClimbingUp || FallingFromHang;
        Do(onFoot);
        isInMeleeAttack = false;
        if (TargtedEnemy == enemy.Node)
            TargtedEnemy = null;
        if (isEnemyStabbed && strikesFromAbove)
            StabbedEnemyWithKnifeFromHang();
        else if (isEnemyStabbed)
            StabbedEnemyWithKnife();
        animator.Reset(GoToIdle);
        int strength = enemy.propertiesComponent.playerDamage;
        if (fallDown)
            CheckAndDie(strength, enemy.id, false, null, null, false, EffectType.kHitBlood, false, false, 0, false);
        else
            FallDown(enemy, endPosition, strength);
    }

    public void GetUpWithDelay(float delay)
    {
        if (!isDead)
            Later(delay, GetUp);
        EnableCapsuleCollider();
    }

    public void GetUp()
    {
        if (!fallDown || isDead)
            return;
        animator.On = true;
        animator.Fire("GetUp");
        animator.Set("GetUpDirection", falldownDirection);
        getUpAnimCalled = true;
        enemyHitAnimationOnlyOnce = false;
    }

    /// <summary>He stands again.</summary>
    public void StoodBack()
    {
        animator.Reset("GetUp");
        fallDown = fallFromVantrelAttack = getUpAnimCalled = wallhit = false;
        BeIdle();
        EnablePlayerTurnIndicator();
        Mission?.inputController.IsEnabled = true;
        enemyKicked?.MeleeKickFinished();
        HealthPointsBg?.LocalPosition = healthBarPosition;
    }

    public void EnableCapsuleCollider() => PlayerCollider.Trigger = false;

    /// <summary>He sticks to the wall until he has slid to where he falls.</summary>
    public void DisableAnimatorAndMoveZuvek()
    {
        animator.On = false;
        Node.MoveTo(fallEndPosition, 0.1f).Then(EnableAnimator);
    }

    public void EnableAnimator() => animator.On = true;

    /// <summary>Beside him while he lies.</summary>
    private void LayBadge(bool isReversed)
    {
        Box box = PlayerBoxCollider.Bounds;
        float side = IsFacingRight != isReversed ? -box.Size.Y : box.Size.Y;
        HealthPointsBg?.Position = new(Node.Place.X + side, box.Max.Y, Node.Position.Z);
    }

    private void FindFloor(EnemyPatrol enemy, Vector3 endPosition)
    {
        fallEndPosition = Node.Position;
        if (isOnStaircases || enemy.isOnStairCases || OnInclinedPath)
            return;
        float away = MathF.Sign(endPosition.X - enemy.Node.Place.X) * PlayerBoxCollider.Bounds.Size.Y;
        var landing = new Vector2(endPosition.X + away, endPosition.Y);
        if (!World.Physics.Find(Probe.Line(landing, landing - new Vector2(0, 0.5f)), Layers.Ground, out _))
        {
            canFallFromBalcony = true;
            PlayerCollider.Trigger = true;
            fallStartyPos = landing.Y;
            fallEndPosition = Node.Position with { X = endPosition.X };
            enemyHitAnimationOnlyOnce = true;
        }
        if (World.Physics.Find(Probe.Line(landing, landing + Vector2.UnitY), Layers.Ground, out _))
            Node.Place = landing;
    }
}
