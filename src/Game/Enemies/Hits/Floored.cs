namespace Velbrand;

/// <summary>
/// The guard has been knocked down. He slides, lies, and rises again after some turns of the fight, or after some seconds if it was a mine.
/// </summary>
internal sealed class Floored(EnemyPatrol guard, Wound wound = default) : Toppling(guard, wound)
{
    private const float StabReach = 25;

    private const float Slide = 8, DashSlide = 10, DoorSlide = 6, HeavyDoorSlide = 4, SlideTime = 0.15f;

    /// <summary>How long the guard sticks to the wall that he was thrown against.</summary>
    private const float WallTime = 0.6f;
    private const float HalfWall = 1;

    public override EnemyState? State => EnemyState.FallDown;

    /// <summary>Turns of the hero until the guard rises.</summary>
    public int Turns { get; set; }

    /// <summary>The guard neither falls nor rises.</summary>
    public bool IsStill { get; set; }

    public bool ByMine => Wound.By == HitBy.Mine;

    /// <summary>The hero's knife has met the guard on the floor, and did not kill him.</summary>
    public bool WasStabbed { get; set; }

    /// <summary>After a knife the guard does not wait for the end of his fall, if the hero has leapt away.</summary>
    public bool RisesEarly { get; set; }

    /// <summary>The boss was shot down.</summary>
    public bool FromAir { get; init; }

    /// <summary>The clip of a fall over an edge, which goes on to the slam. Null: the guard has slid off a floor without one.</summary>
    public string? Clip { get; private set; }

    public override void Begin() => Guard.MoveHealthBar(isDown: true);

    public override void Step()
    {
        if (Falls)
            return;
        StayInPlay();
        if (Guard.player is not { } hero)
            return;
        if (Vector3.Distance(hero.Node.Position, Guard.Node.Position) > StabReach)
            Guard.enemyBehaviour.SetVisibilityStatusForStabButton(false);
        // Whoever lies on the floor himself can strike as soon as he stands.
        Guard.enemyBehaviour.Offered?.Show(!hero.IsPlayerFallDown);
    }

    public void Rise()
    {
        IsStill = WasStabbed = RisesEarly = false;
        Guard.stabIndex = StabIndex.None;
        Guard.enemyBehaviour.SetVisibilityStatusForStabButton(false);
        Guard.ResetAnimationTriggers();
        Guard.animator.Set("GetUpState", Guard.fallDownDirection);
        Guard.Pose(AnimationState.StandBack);
        Guard.EnableOrDisableVisionCone(true);
        Guard.MoveHealthBar(isDown: false);
    }

    /// <summary>How far the hero's blow throws the guard.</summary>
    public float SlideAfter(PlayerControl hero)
    {
        if (WasStabbed)
            return 0;
        if (Wound.By == HitBy.Door)
            return Guard.Kind.IsGiant ? HeavyDoorSlide : DoorSlide;
        return hero.isDashing ? DashSlide : Slide;
    }

    /// <summary>The guard slides against a wall, over an edge, or until the blow has spent itself.</summary>
    /// <param name="way">Negative to the left.</param>
    public void SlideAway(float way)
    {
        Vector3 place = Guard.Node.Position, target = place with { X = place.X + way };
        Guard.falldownPosition = Vector3.Zero;
        if (Wound.By == HitBy.Fist)
        {
            if (Guard.animator.State == "FallDown")
                return;
            Guard.animator.Set("FallDownDirection", Guard.fallDownDirection);
            Guard.enemyBehaviour.SetEnemyAnimationState(AnimationState.FallDown);
            Guard.CheckAndFlipEnemyAtEdges();
            return;
        }
        Node? end = FindEndOfSlide(way);
        if (end?.Layer == Layers.Ground)
            HitWall(end, way);
        else if (end is not null)
            SlideOverEdge(end, way);
        else if (Guard.animator.State != "FallDown")
            Guard.SetDeathAnimation("FallDown", "FallDownDirection", Guard.WithinPatrol(target), Guard.fallDownDirection, SlideTime);
    }

    /// <summary>Where a guard is who was thrown against something: in the middle of a usual wall, and no deeper in a thicker one.</summary>
    /// <param name="way">Negative to the left.</param>
    public static float PlaceAt(in Box wall, float way) => way > 0 ? wall.Min.X + HalfWall : wall.Max.X - HalfWall;

    protected override void End(bool isCutOff)
    {
        base.End(isCutOff);
        Guard.MoveHealthBar(isDown: false);
    }

    private Node? FindEndOfSlide(float way)
    {
        if (way == 0)
            return null;
        float reach = Guard.enemyBehaviour.IsEnemyBazookaType() ? 1.5f : Guard.enemyBehaviour.IsEnemyOslanType() ? 2.5f : 1;
        Vector3 place = Guard.Node.Position;
        float height = Guard.isOnStairCases ? Guard.touchCollider.Bounds.Max.Y : place.Y + EnemyPatrol.Knee;
        return Guard.Look(new(place.X, height), MathF.Sign(way) * Vector2.UnitX, Layers.Ground | Layers.Clinging, MathF.Abs(way) * reach);
    }

    private void HitWall(Node wall, float way)
    {
        float x = wall.Get<Collider>() is { } solid ? PlaceAt(solid.Bounds, way) : wall.Position.X;
        if (Guard.enemyBehaviour.IsEnemyBazookaType())
            x -= MathF.Sign(way) * 1.5f;
        Guard.falldownPosition = Guard.Node.Position with { X = x };
        if (Guard.animator.State == "WallHit")
            return;
        Guard.fallDownDirection = Guard.IsFromBehind(Wound) ? 0 : 1;
        Guard.SetDeathAnimation("WallHit", "WallHitDirection", Guard.falldownPosition, Guard.fallDownDirection, SlideTime);
        Guard.MoveHealthBar(isDown: true, WallTime);
    }

    private void SlideOverEdge(Node edge, float way)
    {
        Guard.falldownPosition = Guard.Node.Position with { X = CentreOf(edge) + MathF.Sign(way) * 2 };
        Clip = Guard.enemyBehaviour.ClipOverEdge;
        Guard.animator.Fire(Clip);
        Guard.StartEnemyFallingInAir();
    }

    private static float CentreOf(Node thing) => thing.Get<Collider>()?.Bounds.Centre.X ?? thing.Position.X;
}
