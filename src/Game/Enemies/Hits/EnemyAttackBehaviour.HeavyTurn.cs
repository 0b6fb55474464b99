namespace Velbrand;

// Heavy guards turn round to the hero after his blow, and strike back.
public sealed partial class EnemyAttackBehaviour
{
    private const float TurnReach = 6, TurnStep = 3, TurnStepTime = 0.25f, NearWall = 7, LeapOver = 8, LeapOverTime = 0.2f, Waist = 0.5f;

    private bool wallStealth;

    /// <summary>The guard has felt the blow: he falls, or turns.</summary>
    public void TriggerHadrikEnemyCinematicTurn()
    {
        if (enemyPatrol.isEnemyDied)
            EndStabbed();
        else if (IsEnemyBazookaType())
            StrikeBack("BazookaAttackFallDownEffect");
        else if (IsEnemyHadrikType())
        {
            // This guard's own clip turns him.
            if (!wallStealth)
                animator.Set("TurnReactionState", 0);
        }
        else
        {
            animator.Fire("CinematicTurn");
            TriggerTurnMovement();
        }
    }

    /// <summary>A surviving guard turns; with a wall in front of him he pushes himself off it.</summary>
    public void TriggerWallStealthAnimationForHadrik()
    {
        if (enemyPatrol.isEnemyDied)
            return;
        wallStealth = WayToWall is < NearWall;
        if (wallStealth)
            animator.Set("TurnReactionState", 1);
        animator.Fire("CinematicTurn");
    }

    /// <summary>The guard's step while he turns, as far as there is room.</summary>
    public void TriggerTurnMovement()
    {
        Vector3 from = Node.Position + new Vector3(0, Waist, 0);
        if (enemyPatrol.CheckForGroundOrBalconyLayer(from, from + new Vector3(enemyPatrol.Side * TurnReach, 0, 0), Layers.Clinging))
            return;
        float step = WayToWall is { } way ? way - enemyPatrol.bounds.Size.X : TurnStep;
        Node.MoveTo(Node.Position + new Vector3(enemyPatrol.Side * step, 0, 0), TurnStepTime).Then(LeaveWall);
    }

    /// <summary>The guard jumps over the hero, away from the wall.</summary>
    public void TriggerHadrikEnemyJumpFromPlayerInCinematicNearGround()
    {
        if (player is { } hero)
            Node.MoveTo(Node.Position with { X = hero.Node.Position.X + (hero.IsFacingRight ? -LeapOver : LeapOver) }, LeapOverTime);
    }

    public void OslanStealthKick()
    {
        StrikeBack("OslanAttackFallDownEffect");
        player?.GetAwayFrom(enemyPatrol);
    }

    private void EndStabbed()
    {
        if (IsEnemyBazookaType() && !enemyPatrol.meleeAttackMode)
            return;
        if (enemyPatrol.meleeAttackMode && Kind.IsGiant)
        {
            player?.FinishBlow();
            player?.SetIdleState();
        }
        animator.Fire("CinematicDeath");
    }

    /// <summary>A hero who only used his fists is only punched.</summary>
    private void StrikeBack(string fall)
    {
        if (player is not { } hero)
            return;
        bool isPunch = enemyPatrol.inHandMeeleAttack;
        hero.CheckAndDie(new(propertiesComponent.kickDamage)
        {
            From = Node, Clip = isPunch ? "OslanPunchImpact" : fall, IgnoresArmour = true, ThrowsBack = true,
        });
        if (!enemyPatrol.isEnemyDied)
            enemyPatrol.MovePlayerWhenKicked(isBackwards: true);
    }

    private void LeaveWall()
    {
        if (wallStealth)
            TriggerHadrikEnemyJumpFromPlayerInCinematicNearGround();
    }

    /// <summary>To the middle of a usual wall ahead, or as deep into a thicker one; null when there is none.</summary>
    private float? WayToWall
    {
        get
        {
            Vector2 from = Node.Place + new Vector2(0, Waist);
            return World.Physics.Find(Probe.Line(from, from + new Vector2(enemyPatrol.Side * TurnReach, 0)), Layers.Ground, out Hit wall)
                ? MathF.Abs(Floored.PlaceAt(wall.Collider.Bounds, enemyPatrol.Side) - from.X) : null;
        }
    }
}
