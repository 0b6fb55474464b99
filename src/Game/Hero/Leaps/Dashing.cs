namespace Velbrand;

/// <summary>The hero dashes straight and fast to the aimed point, then drops. From a hold he lets himself fall that way.</summary>
internal sealed class Dashing(PlayerControl hero, Vector2 goal) : Deed(hero)
{
    public const string Clip = "Dash";
    private const float Speed = 150, Arrival = 1;

    /// <summary>The hero's leg needs this distance to come forward.</summary>
    private const float KickRange = 14;

    private float left = float.PositiveInfinity;

    public Vector2 Goal => goal;

    public Vector3 Start { get; private set; }

    public bool IsOutOfHold { get; init; }

    /// <summary>The hero arrives feet first.</summary>
    public bool Kicks { get; private set; }

    public override Allows Allows => Allows.Catch;

    public override void Begin()
    {
        Vector2 way = goal - Hero.Node.Place;
        if (IsOutOfHold)
            Controls.Take(this);
        else
        {
            Hero.Animator.Fire(Clip);
            Hero.Animator.Set("DashState", MathF.Abs(way.Y) > 3 ? 0 : 1);
            Hero.CheckAndFlip(way.X);
        }
        Hero.ReturnToDepth();
        PullUpLegs();
        Start = Hero.Node.Position;
        Hero.playerAttackAnimationOnlyOnce = Hero.enemyHitAnimationOnlyOnce = true;
    }

    public override void Step()
    {
        Vector2 way = goal - Hero.Node.Place;
        float before = left;
        left = way.Length();
        if (left < Arrival || left >= before)
        {
            Stop();
            return;
        }
        ShowKick();
        Hero.rigidBody.Velocity = way / MathF.Max(left / Speed, Clock.Step);
    }

    /// <summary>The hero has arrived, or something stopped him.</summary>
    public void Stop()
    {
        Done(new Falling(Hero) { HasKicked = Kicks });
        Hero.SetParametersIfPlayerOnStairs();
    }

    protected override void End(bool isCutOff)
    {
        Hero.rigidBody.Velocity = Vector2.Zero;
        Hero.disablePlayerObstacleCollider();
        Hero.isEnemyCollided = false;
        Hero.HandlePlayersTurnCompletion();
        if (IsOutOfHold)
            return;
        Hero.LeapIsOver(endsTurn: false);
        Hero.Animator.Reset(PlayerControl.JumpAnticipation);
        Hero.Animator.Reset(Clip);
        if (isCutOff)
            return;
        if (!Kicks && !Hero.isOnStaircases && !Hero.inAirBlowerRoom && !IsFloorBelow(5))
            Hero.ShowFall();
        Lessons.HeroHasDashed(Hero);
    }

    /// <summary>
    /// The player aims from the hero's chest: the edge of a floor that this line clears does not catch his feet. Otherwise a level dash from a low
    /// pontoon would end at the bank, in the acid.
    /// </summary>
    private void PullUpLegs()
    {
        // The pontoon has moved on since the player lifted his finger.
        const float level = 1, aboveFloor = 0.2f, legs = Trajectory.Chest - aboveFloor;
        Vector2 feet = Hero.Node.Place, way = goal - feet;
        if (way.Y < -level)
            return;
        float floor = feet.Y;
        var legsOnTheWay = Probe.Box(feet + new Vector2(way.X / 2, aboveFloor + legs / 2), new(MathF.Abs(way.X), legs));
        foreach (Hit edge in Hero.World.Physics.FindAll(legsOnTheWay, Layers.Ground))
            if (edge.Collider.Bounds.Max.Y is var top && top <= feet.Y + Trajectory.Chest)
                floor = MathF.Max(floor, top);
        if (floor > feet.Y)
            Hero.Node.Place = feet with { Y = goal.Y = floor };
    }

    private void ShowKick()
    {
        if (Kicks || !Hero.enemyHitAnimationOnlyOnce || Hero.Ramming.StandingGuardFrom(Hero.Node.Place) is not { } guard
            || Vector2.Distance(guard.Node.Place, Hero.Node.Place) > KickRange)
            return;
        Kicks = true;
        Hero.Animator.Fire(Hero.HoldsShoeKnife ? "JumpAttackWithShoeKnife" : "JumpAttackWithoutShoeKnife");
        Hero.Animator.Set("JumpAttackState", 0);
    }

    private bool IsFloorBelow(float depth) =>
        Hero.World.Physics.Find(Probe.Line(Hero.Node.Place, Hero.Node.Place - new Vector2(0, depth)), Layers.Ground, out _);
}
