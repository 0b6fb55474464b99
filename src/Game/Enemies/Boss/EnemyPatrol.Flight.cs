namespace Velbrand;

// The boss in flight, and what he does when he arrives.
public sealed partial class EnemyPatrol
{
    private const float JumpSpeed = 120, DashSpeed = 90, Arrived = 1, NoProgress = 0.001f, ShortOfVictim = 2;

    /// <summary>A physics step towards <see cref="playerPrevPosition"/>. Anything that stops the boss ends the flight too.</summary>
    public void UpdateJump()
    {
        if (deed is not Airborne flight)
            return;
        Vector2 place = Node.Place, target = new(playerPrevPosition.X, playerPrevPosition.Y);
        float left = Vector2.Distance(place, target), step = (flight.IsJumping ? JumpSpeed : DashSpeed) * Clock.Step;
        if (left < Arrived || MathF.Abs(left - flight.Left) < NoProgress)
        {
            OnDashEnd(false);
            return;
        }
        rigidBody.MoveTo(left <= step ? target : place + (target - place) * (step / left));
        flight.Left = left;
    }

    /// <param name="playerCollided">The hero was in the boss's way.</param>
    public void OnDashEnd(bool playerCollided)
    {
        bool enters = vantrelSpawned;
        if (deed is Flying flight)
            GoOn(flight, flight is { IsJumping: true, Rises: true } || EndsInAir() ? new HangingInAir(this) : null);
        if (!isPaused)
            boxCollider.Offset = vantrelColliderOffset;
        Node.Position = new(playerCollided ? Node.Position.X : playerPrevPosition.X, playerPrevPosition.Y, Node.Position.Z);
        ResetDashParameters();
        if (isDeathSequenceStarted)
        {
            if (isVisible)
                VantrelDeathSequenceFinished();
            return;
        }
        if (enemyBehaviour.CanTriggerVantrelSequence() && !midAirAttack)
        {
            StartEscapeSequenceForVantrel();
            return;
        }
        if (enters)
        {
            Do(new Challenging(this));
            animator.Fire("JumpLanding");
        }
        else if (midAirAttack)
            animator.On = true;
        else if (isPaused && WasShotDown && player is { HangsAfterShot: true } hero)
        {
            // Once shot down, the boss does not wait for the next burst.
            hero.PrepareForDuel();
            AttackPlayerInMidAirAfterZuvekShoot();
        }
        else
            VantrelNextStateAfterAttack();
    }

    public void OnJumpEnd()
    {
        if (player is { } hero)
            Node.Position = hero.prevPausePosition with { Z = Node.Position.Z };
        ResetDashParameters();
        VantrelNextStateAfterAttack();
    }

    /// <summary>The boss's feet leave the ground.</summary>
    public void VantrelJumpStartAnimCompleted()
    {
        (deed as Airborne)?.IsJumping = true;
        animator.Fire("JumpPose");
        rigidBody.Frozen = Axes.Rotation;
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

    /// <summary>The boss has flown from one place in the air to another.</summary>
    private bool EndsInAir()
    {
        const float onFloor = 2;
        Vector2 target = new(playerPrevPosition.X, playerPrevPosition.Y);
        return !World.Physics.Find(Probe.Line(target, target - new Vector2(0, onFloor)), Layers.Ground, out _);
    }

    private Vector3 Before(PlayerControl hero) => new(hero.Node.Position.X - Side * ShortOfVictim, hero.Node.Position.Y, Node.Position.Z);

    internal void Fly()
    {
        if (isDeathSequenceStarted && !isVisible)
            VantrelDeathSequenceFinished();
        else if (!GlassesView.IsOn)
            UpdateJump();
    }
}
