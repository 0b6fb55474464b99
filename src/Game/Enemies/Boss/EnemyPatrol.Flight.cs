namespace Velbrand;

// When the boss flies, and where to. How he flies is in Airborne and its deeds.
public sealed partial class EnemyPatrol
{
    private const float ShortOfVictim = 2;

    /// <summary>Starts the flight towards <see cref="playerPrevPosition"/>.</summary>
    /// <param name="spawned">It is the boss's entrance.</param>
    public void StartJump(bool spawned)
    {
        if (isJumping || isDashing || enemyFallDown || isDeathSequenceStarted)
            return;
        // A boss who sets off again has got over his fall, whatever became of its clip.
        var flight = new Flying(this) { Enters = spawned };
        Do(flight);
        flight.SetOff();
        if (!spawned)
            enemyBehaviour.DisableStatusForButtons(null);
    }

    public void UpdateJump() => (deed as Airborne)?.PhysicsStep();

    /// <param name="playerCollided">The hero was in the boss's way.</param>
    public void OnDashEnd(bool playerCollided) => (deed as Airborne)?.Arrive(playerCollided);

    public void OnJumpEnd()
    {
        if (player is { } hero)
            Node.Position = hero.prevPausePosition with { Z = Node.Position.Z };
        ResetDashParameters();
        VantrelNextStateAfterAttack();
    }

    /// <summary>The boss's feet leave the ground.</summary>
    public void VantrelJumpStartAnimCompleted() => (deed as Fleeing)?.LeaveFloor();

    public void ResetDashParameters()
    {
        (deed as Airborne)?.Stop();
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

    public void VantrelNextStateAfterAttack() => SetEnemyState(playerDetected && isPlayerVisible ? EnemyState.Alert : EnemyState.Search);

    /// <summary>After a hit, a block or a fright the boss kicks if that would kill, otherwise he flies at the hero again.</summary>
    public void TriggerVantrelDashAction()
    {
        if (player is not { } hero || !playerDetected || !isPlayerVisible)
        {
            VantrelNextStateAfterAttack();
            return;
        }
        TargetHeroCharcter();
        if (propertiesComponent.playerDamage >= hero.GetPlayerLifes() && MathF.Abs(hero.Node.Position.X - Node.Position.X) <= hero.MeleeAttackRange
            && !isPaused && hero.IsGrounded)
        {
            KickPlayerInTargetedState();
            return;
        }
        if (dashToMidair)
            dashToMidair = hero.playerJumpedOrDashed = false;
        else
            playerPrevPosition = Before(hero);
        StartJump(false);
    }

    /// <summary>The hero has moved on: the next jump goes to where he is now.</summary>
    public void SetVantrelParametersAfterPlayerAutomaticTurnCompletion()
    {
        if (player is not { } hero)
            return;
        hero.playerJumpedOrDashed = true;
        playerPrevPosition = Before(hero);
    }

    public bool IsVantrelPaused() => isPaused;

    public bool isGrounded => CheckForGroundDuringJump(false);

    public bool IsVantrelGrounded() => !IsBoss || CheckForGroundDuringJump(false);

    public bool CheckForGroundDuringJump(bool fallFromMidAirAttack)
    {
        const float onStairs = 0.5f, onFloor = 2, foot = 0.75f;
        Vector2 place = Node.Place;
        return isOnStairCases
            ? IsFloorBelow(place - new Vector2(foot, 0), onStairs, out _) || IsFloorBelow(place + new Vector2(foot, 0), onStairs, out _)
            : IsFloorBelow(place, onFloor, out Hit floor) && floor.Node.Tag != Tags.Obstacles;

        bool IsFloorBelow(Vector2 from, float reach, out Hit hit) =>
            World.Physics.Find(Probe.Line(from, from - new Vector2(0, reach)), Layers.Ground, out hit);
    }

    private Vector3 Before(PlayerControl hero) => new(hero.Node.Position.X - Side * ShortOfVictim, hero.Node.Position.Y, Node.Position.Z);

    internal void PutBoxBack() => boxCollider.Offset = vantrelColliderOffset;
}
