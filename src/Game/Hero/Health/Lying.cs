namespace Velbrand;

/// <summary>The hero is knocked down: he flies back, against a wall or over an edge, lies there, and gets up.</summary>
/// <param name="by">The guard who did it; null: a hit threw the hero down from where he hung.</param>
internal sealed class Lying(PlayerControl hero, EnemyPatrol? by) : Deed(hero)
{
    private const float Fall = 80, DeadlyFall = 140, LastStep = 30, DeepDrop = 60, DeadlyDrop = 90;
    private const int DeepDropDamage = 250;

    /// <summary>Distance from the feet to the head of a lying hero, for each unit of his height.</summary>
    private const float Stretched = 1.2f;

    /// <summary>Height of the health badge over a lying hero.</summary>
    private const float OverBody = 3.8f;

    /// <summary>Time in which the hero has passed the edge, and longest time for which he lies there.</summary>
    private const float Passage = 0.8f, LongestRest = 3;

    private Routine? rising;
    private float start, rest;
    private Vector3 end;

    public EnemyPatrol? By { get; private set; } = by;

    /// <summary>The blow has reached the hero. Until then he only sees it coming.</summary>
    public bool IsStruck { get; private set; }

    /// <summary>The blow that throws a standing hero down draws blood. A kick that he sees coming does not, nor does a bite once he lies.</summary>
    public bool Bleeds { get; set; }

    public bool IsOverEdge { get; private set; }

    public bool GetsUp { get; private set; }

    /// <summary>A dog holds the hero.</summary>
    public bool IsBitten { get; set; }

    /// <summary>The dog is at the hero's throat: now fast taps throw it off.</summary>
    public bool IsAtThroat { get; set; }

    /// <summary>How often the player has tapped since then.</summary>
    public int Taps { get; set; }

    /// <summary>The boss has struck the hero out of the air: he falls on his back, and the height of the fall does not hurt him.</summary>
    public bool IsFromAir { get; init; }

    /// <summary>1: the hero lies on his face, 0: on his back.</summary>
    private float OnFace { get; set; }

    private PhysicsSpace Physics => Hero.World.Physics;

    private float Length => Hero.PlayerBoxCollider.Size.Y;

    /// <param name="goal">Where the blow sends the hero.</param>
    public void Strike(EnemyPatrol enemy, Vector3 goal, int damage)
    {
        (By, IsStruck, OnFace) = (enemy, true, 1);
        bool isAtWall = Hero.wallhit;
        if (Hero.IsFacingRight == enemy.IsFacingRight)
        {
            if (!isAtWall)
                Hero.IsFacingRight = !Hero.IsFacingRight;
            OnFace = 0;
        }
        Hero.Animator.Reset(PlayerControl.GoToIdle);
        Hero.trajectory?.BreakOff();
        Hero.Animator.Set(PlayerControl.Speed, 0);
        Hero.Animator.Fire(isAtWall ? "WallHit" : "FallDown");
        if (isAtWall)
            Hero.Animator.Set("WallHitDirection", OnFace);
        else
            OnFace = 0;
        Hero.Animator.Set(Sneaking.Clip, false);
        Hero.DisablePlayerTurnIndicator();
        Hero.Sounds.PlayAnew("sfx_body_hit_floor");
        LayBadge(isReversed: isAtWall && OnFace == 1);
        if (damage > 0)
            Hero.CheckAndDie(new(damage) { From = enemy.IsBoss ? enemy.Node : null, IgnoresArmour = true });
        Bleeds = false;
        end = goal;
        if (!isAtWall && Hero.deed == this)
            FindFloor(enemy, goal);
        Run(PassEdge());
    }

    /// <summary>The hero loses his hold, and falls from where he is.</summary>
    /// <param name="clip">The clip of the fall.</param>
    /// <param name="delay">Seconds for which the hero still holds on.</param>
    public void Slip(string clip, float delay)
    {
        IsStruck = true;
        Hero.Animator.Fire(clip);
        Hero.rigidBody.Frozen = Axes.Y | Axes.Rotation;
        Run(LetGo());

        IEnumerator<Wait> LetGo()
        {
            if (delay > 0)
                yield return delay;
            Hero.rigidBody.Frozen = Axes.Rotation;
            LayBadge(isReversed: false);
            GoOver(Hero.Node.Place.Y, Hero.Node.Position);
            Run(PassEdge());
        }
    }

    /// <summary>The hero is struck out of the air. With a floor behind him he ends up lying further ahead.</summary>
    public void FallOnBack()
    {
        IsStruck = true;
        Hero.rigidBody.Velocity = new(0, -Fall);
        end = Hero.Node.Position;
        Hero.Animator.Fire("MidAirFallDown");
        var head = new Vector2(end.X - Stretched * Length * Hero.Ahead, Hero.Node.Place.Y);
        if (Physics.Find(Probe.Line(head, head - new Vector2(0, 2)), Layers.Ground, out _))
            Hero.Node.Place += new Vector2(Length * Hero.Ahead, 0);
    }

    public override Allows Allows => Allows.Bite;

    public override void Step()
    {
        if (!IsStruck)
        {
            // The guard no longer strikes.
            if (By is not { deed: StrikingHero })
                Done();
        }
        else if (Hero.rigidBody.Frozen == Axes.Rotation && !Hero.IsCarriedByAir && !(Hero.IsGrounded && (IsFromAir || !IsOverEdge)))
            FallOn();
        else if (!GetsUp && !IsBitten && (rest += Clock.Step) >= LongestRest)
            Rise(0);
    }

    public void Rise(float delay)
    {
        LeaveEdge();
        if (GetsUp)
            return;
        rising?.Stop();
        rising = Hero.StartRoutine(GetUp(delay));
    }

    /// <summary>The hero stands again.</summary>
    public void Stand() => Done();

    /// <summary>The hero sticks to the wall until he has slid to where he falls.</summary>
    public void SlideDownWall()
    {
        Hero.Animator.On = false;
        Take(Hero.Node.MoveTo(end, 0.1f).Then(Hero.EnableAnimator));
    }

    protected override void End(bool isCutOff)
    {
        rising?.Stop();
        LeaveEdge();
        Hero.wallhit = false;
        Hero.Animator.On = true;
        Hero.Animator.Reset("GetUp");
        Hero.HealthPointsBg?.LocalPosition = Hero.Health.BarPlace;
        By?.MeleeKickFinished();
        if (isCutOff)
            return;
        Hero.BeIdle();
        Hero.EnablePlayerTurnIndicator();
        // The hero may have got his turn while he lay there.
        LevelManager.Instance?.enemyController.Turn.Wind();
    }

    private IEnumerator<Wait> GetUp(float delay)
    {
        if (delay > 0)
            yield return delay;
        GetsUp = true;
        IsAtThroat = false;
        Hero.Animator.On = true;
        Play("GetUp");
        Hero.Animator.Set("GetUpDirection", OnFace);
        Hero.enemyHitAnimationOnlyOnce = false;
    }

    private IEnumerator<Wait> PassEdge()
    {
        yield return Passage;
        LeaveEdge();
    }

    private void LeaveEdge() => Hero.PlayerCollider.Trigger = false;

    private void GoOver(float height, Vector3 place)
    {
        (IsOverEdge, start, end) = (true, height, place);
        Hero.PlayerCollider.Trigger = true;
    }

    /// <summary>Moves the health badge to where the hero's body will lie.</summary>
    private void LayBadge(bool isReversed)
    {
        float side = Hero.IsFacingRight != isReversed ? -Length : Length;
        Hero.HealthPointsBg?.Position = new(Hero.Node.Place.X + side, Hero.Node.Place.Y + OverBody, Hero.Node.Position.Z);
    }

    private void FindFloor(EnemyPatrol enemy, Vector3 goal)
    {
        end = Hero.Node.Position;
        if (Hero.isOnStaircases || enemy.isOnStairCases || Hero.OnInclinedPath)
            return;
        if (Hero.Raft?.Node.Get<BoxCollider>() is { } raft)
        {
            LieDownOn(raft.Bounds, MathF.Sign(goal.X - enemy.Node.Place.X));
            return;
        }
        // A dog throws the hero nowhere, but holds him where he is.
        if (enemy.IsDog)
            return;
        float away = MathF.Sign(goal.X - enemy.Node.Place.X) * Hero.PlayerBoxCollider.Bounds.Size.Y;
        var landing = new Vector2(goal.X + away, goal.Y);
        // The floor may end behind a wall, but the hero does not get there.
        var overSteps = new Vector2(0, 1.5f);
        if (Physics.Find(Probe.Line(new Vector2(goal.X, goal.Y) + overSteps, landing + overSteps), Layers.Ground, out _))
            return;
        // A hero whose feet are still on the floor stays there: only his head hangs over its edge.
        if (!IsFloorAt(landing) && !IsFloorAt(new(goal.X, goal.Y)))
        {
            GoOver(landing.Y, Hero.Node.Position with { X = goal.X });
            Hero.enemyHitAnimationOnlyOnce = true;
        }
        if (Physics.Find(Probe.Line(landing, landing + Vector2.UnitY), Layers.Ground, out _))
            Hero.Node.Place = landing;
    }

    private bool IsFloorAt(Vector2 place) => Physics.Find(Probe.Line(place, place - new Vector2(0, 0.5f)), Layers.Ground, out _);

    /// <summary>A raft is hardly longer than the hero, and below it may be acid: he ends up lying on it, wherever he stood.</summary>
    private void LieDownOn(Box raft, float side)
    {
        const float margin = 0.5f, slide = 0.1f;
        float body = side * Stretched * Length, least = raft.Min.X + margin, most = raft.Max.X - margin;
        float feet = side > 0 ? MathF.Min(end.X, most - body) : MathF.Max(end.X, least - body);
        end = end with { X = Math.Clamp(feet, least, most) };
        Take(Hero.Node.MoveTo(new Vector2(end.X, Hero.Node.Place.Y), slide));
    }

    /// <summary>The hero lies stretched out behind his feet, so the floor under his head counts.</summary>
    private void FallOn()
    {
        Vector2 feet = Hero.Node.Place, head = new(end.X + HeadSide() * Length, feet.Y);
        // Once the hero has passed the edge that he fell from, the floor under his feet is as good: his head may be in a wall.
        bool isPastEdge = start - feet.Y > Length;
        if (!FindFloorUnder(head, out Hit floor) && !(isPastEdge && FindFloorUnder(feet, out floor)))
        {
            Drop(Hero.dieAtground && !IsFromAir ? DeadlyFall : Fall);
            return;
        }
        IsOverEdge = false;
        // Otherwise the hero's feet would go through the floor under his head.
        LeaveEdge();
        if (!IsFromAir)
            HurtBy(start - floor.Point.Y);
        start = floor.Point.Y;
        if (Hero.deed != this)
            return;
        // The hero's feet may still have a little way to go.
        Drop(LastStep);
        if (rising is null)
            Rise(1);
    }

    private void HurtBy(float depth)
    {
        if (Hero.dieAtground)
            Hero.DieOfFall();
        else if (depth >= DeadlyDrop)
            Hero.FallDamage(Hero.GetPlayerLifes());
        else if (depth >= DeepDrop)
            Hero.FallDamage(DeepDropDamage);
    }

    private bool FindFloorUnder(Vector2 place, out Hit floor) =>
        Physics.Find(Probe.Line(place, place - new Vector2(0, Footing.Reach)), Layers.Ground, out floor);

    private float HeadSide()
    {
        if (IsFromAir)
            return Hero.IsFacingRight ? -Stretched : Stretched;
        if (By is { Gone: false } guard)
            return guard.Node.Place.X < end.X ? Stretched : -Stretched;
        return Hero.IsFacingRight ? -1 : 1;
    }

    private void Drop(float speed) => Hero.rigidBody.Velocity = new(0, -speed);
}
