namespace Velbrand;

/// <summary>The boss may be on his way through the air, in a jump or a dash, to <see cref="EnemyPatrol.playerPrevPosition"/>.</summary>
internal abstract class Airborne(EnemyPatrol boss) : GuardDeed(boss)
{
    protected const float Near = 1;
    private const float JumpSpeed = 120, DashSpeed = 90, NoProgress = 0.001f, BoxInJump = 3.2f;

    public override EnemyState? State => EnemyState.MidAirJump;

    public bool IsJumping { get; protected set; }

    /// <summary>The boss is in a dash, or on his way down.</summary>
    public bool IsDashing { get; protected set; }

    /// <summary>The distance left, as of the last step. A flight whose distance no longer shrinks is over.</summary>
    public float Left { get; private set; }

    /// <summary>A step towards the target. Anything that stops the boss ends the flight too.</summary>
    public override void PhysicsStep()
    {
        if (!(IsJumping || IsDashing) || GlassesView.IsOn)
            return;
        Vector2 place = Guard.Node.Place, target = new(Guard.playerPrevPosition.X, Guard.playerPrevPosition.Y);
        float left = Vector2.Distance(place, target), step = (IsJumping ? JumpSpeed : DashSpeed) * Clock.Step;
        if (left < Near || MathF.Abs(left - Left) < NoProgress)
        {
            Arrive(atHero: false);
            return;
        }
        Guard.rigidBody.MoveTo(left <= step ? target : place + (target - place) * (step / left));
        Left = left;
    }

    /// <summary>The boss comes straight down.</summary>
    public virtual void Drop()
    {
        Stop();
        IsDashing = true;
        Guard.PutBoxBack();
        Guard.rigidBody.Frozen = Axes.Rotation;
        Guard.rigidBody.Velocity = Vector2.Zero;
        Guard.playerPrevPosition = Guard.Node.Position with { Y = Guard.initialYPosition };
    }

    /// <summary>The boss is where he wanted to go, or something has stopped him.</summary>
    /// <param name="atHero">The hero was in his way.</param>
    public virtual void Arrive(bool atHero)
    {
        if (!Guard.isPaused)
            Guard.PutBoxBack();
        Vector3 place = Guard.Node.Position, target = Guard.playerPrevPosition;
        Guard.Node.Position = new(atHero ? place.X : target.X, target.Y, place.Z);
        Guard.ResetDashParameters();
    }

    public void Stop()
    {
        IsJumping = IsDashing = false;
        Left = 0;
    }

    /// <summary>Gets the boss ready to fly, whatever he was about to do.</summary>
    protected void TakeOff()
    {
        Guard.TargetHeroCharcter();
        Guard.timeManager.RemoveAllTimers(Guard.Node);
        Guard.DestoryTrajectoryPath();
        Guard.rigidBody.Frozen = Axes.Rotation;
        Sound.Play(Guard.vantrelPhysicalSource, "sfx_vantrel_dash", Sound.AnyPitch);
    }

    protected void RaiseBox() => Guard.boxCollider.Offset = Guard.boxCollider.Offset with { Y = BoxInJump };
}
