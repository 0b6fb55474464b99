namespace Velbrand;

/// <summary>The boss jumps or dashes at the hero, or comes down again.</summary>
internal sealed class Flying(EnemyPatrol boss) : Airborne(boss)
{
    private readonly bool hung = boss.isPaused;

    /// <summary>The jump goes upwards: at its end the boss hangs in the air.</summary>
    private bool rises;

    /// <summary>The boss flies in from outside, as his entrance.</summary>
    public bool Enters { get; init; }

    private bool IsLevel =>
        MathF.Abs(Guard.Node.Position.Y - Guard.playerPrevPosition.Y) < (Guard.isOnStairCases && Guard.player is { OnInclinedPath: true } ? 5 : 2);

    /// <summary>From the floor the boss dashes along it, or jumps to another height. From where he hangs in the air he dashes anywhere.</summary>
    public void SetOff()
    {
        TakeOff();
        if (!Enters)
            StayInRoom();
        if (hung)
            DashThroughAir();
        else if (IsLevel)
            DashAlongFloor();
        else
            Jump();
    }

    public override void Drop()
    {
        base.Drop();
        rises = false;
    }

    public override void Arrive(bool atHero)
    {
        // The boss has met the hero in the air: from there he goes straight down or up to his goal.
        if (atHero && MathF.Abs(Guard.Node.Position.Y - Guard.playerPrevPosition.Y) > Near)
        {
            Guard.playerPrevPosition.X = Guard.Node.Position.X;
            return;
        }
        HangingInAir? hold = rises || EndsInAir() ? new(Guard) : null;
        Done(hold);
        base.Arrive(atHero);
        if (Guard.enemyBehaviour.CanTriggerVantrelSequence())
            Guard.StartEscapeSequenceForVantrel();
        else if (Enters)
        {
            Guard.Do(new Challenging(Guard));
            Guard.animator.Fire("JumpLanding");
        }
        else if (hold is not null && Guard.WasShotDown && Guard.player is { HangsAfterShot: true } hero)
        {
            // Once shot down, the boss does not wait for the next burst.
            hero.PrepareForDuel();
            Guard.AttackPlayerInMidAirAfterZuvekShoot();
        }
        else
            Guard.VantrelNextStateAfterAttack();
    }

    /// <summary>No wall stops the boss in his flight. So his goal is on this side, even if the hero has just let go of the wall.</summary>
    private void StayInRoom()
    {
        Vector3 place = Guard.Node.Position, goal = Guard.playerPrevPosition;
        Guard.playerPrevPosition.X = Walls.Stop(new(place.X, goal.Y), goal.X - place.X, Guard.boxCollider.Size.X);
    }

    private void DashThroughAir()
    {
        IsDashing = true;
        Guard.PutBoxBack();
        // The clip in which he hangs and aims has to begin anew where he arrives.
        Guard.animator.Fire("JumpPose");
    }

    private void DashAlongFloor()
    {
        IsDashing = true;
        Guard.PutBoxBack();
        Guard.enemyBehaviour.SetEnemyAnimationState(AnimationState.Dash);
        Guard.playerPrevPosition = Guard.Node.Position with { X = Guard.playerPrevPosition.X };
        if (!Guard.isOnStairCases)
            Guard.rigidBody.Frozen = Axes.Rotation | Axes.Y;
    }

    private void Jump()
    {
        IsJumping = true;
        if (Enters)
            Guard.animator.Fire("JumpPose");
        else
            Guard.enemyBehaviour.SetEnemyAnimationState(AnimationState.MidAirJump);
        RaiseBox();
        rises = Guard.Node.Position.Y < Guard.playerPrevPosition.Y;
        if (rises)
            Guard.initialYPosition = Guard.Node.Position.Y;
    }

    /// <summary>The boss has flown from one place in the air to another.</summary>
    private bool EndsInAir()
    {
        const float onFloor = 2;
        Vector2 target = new(Guard.playerPrevPosition.X, Guard.playerPrevPosition.Y);
        return !Guard.World.Physics.Find(Probe.Line(target, target - new Vector2(0, onFloor)), Layers.Ground, out _);
    }
}
