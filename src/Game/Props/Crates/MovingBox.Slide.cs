namespace Velbrand;

// The crate moves: beside the hero, up to a wall, over an edge.
public sealed partial class MovingBox
{
    private const string Scraping = "sfx_boxsliding_loop";
    private const float FallSpeed = 75;

    /// <summary>The crate may follow the hero.</summary>
    public bool canMove = true;

    private readonly Hit[] zonesAhead = new Hit[16];
    private bool isStoppedNearDoor, isFalling, isScraping;

    public override void PhysicsStep()
    {
        if (GameManager.Instance.isInfiniteLevel || player is not { } hero)
            return;
        if (isFalling)
            Fall();
        else if (!playerHoldingBox)
            return;
        else if (Mission is { missionCompleted: true })
            Drop();
        else if (hero.isInBoxMovingMode)
            Follow(hero);
    }

    /// <summary>Crates do not go up or down stairs, only away from them.</summary>
    public bool CanMoveBoxNearStairs()
    {
        bool goesRight = isPushing == IsHeroLeft;
        return !IsOnStairs || goesRight == IsStairsOnLeft;
    }

    /// <summary>Whether a wall is in the way.</summary>
    public bool CheckForWall()
    {
        var start = new Vector2(isMovingLeft ? boxBounds.Min.X - 0.5f : boxBounds.Max.X + 0.5f, boxBounds.Centre.Y);
        return FindGround(Probe.Ray(start, Ahead, 0.5f), out _);
    }

    /// <summary>Whoever stands beside a crate is offered the crate, not the ladder: it stays away from ladders, so that they can be climbed.</summary>
    public bool IsAtLadder()
    {
        const float distance = 7;
        var side = new Vector2(isMovingLeft ? boxBounds.Min.X : boxBounds.Max.X, boxBounds.Centre.Y);
        int count = World.Physics.Find(Probe.Ray(side, Ahead, distance), Layers.Trigger, zonesAhead);
        for (int i = 0; i < count; i++)
        {
            if (zonesAhead[i].Node.Get<LadderStop>() is not null)
                return true;
        }
        return false;
    }

    /// <summary>Whoever is asleep or stunned does not make way: once he woke inside the crate, he would fight on and no shot could reach him.</summary>
    public bool IsAtGuard()
    {
        const float distance = 2.5f, sameFloor = 2;
        if (!isPushing || Mission is not { enemyController.enemiesList: var guards })
            return false;
        foreach (EnemyPatrol guard in guards)
        {
            if (guard is not { Gone: false, isEnemyDied: false, Node: { IsShown: true, Place: var place } })
                continue;
            float way = isMovingLeft ? boxBounds.Min.X - place.X : place.X - boxBounds.Max.X;
            if (way is > 0 and < distance && MathF.Abs(place.Y - Node.Place.Y) < sameFloor)
                return true;
        }
        return false;
    }

    /// <summary>Stops the crate in front of an obstacle, or lets it go on.</summary>
    /// <param name="status">Nothing is in the way any more.</param>
    /// <param name="doorXpos">The place of the obstacle.</param>
    /// <param name="door">The obstacle is a wall with a door.</param>
    public void CanBoxMove(bool status, float doorXpos, bool door)
    {
        bool isAhead = isMovingLeft ? doorXpos < Node.Place.X : doorXpos >= Node.Place.X;
        canMove = status || !isAhead;
        if (!canMove)
            body.Velocity = Vector2.Zero;
        isStoppedNearDoor = door;
    }

    private Vector2 Ahead => isMovingLeft ? -Vector2.UnitX : Vector2.UnitX;

    private void Follow(PlayerControl hero)
    {
        if (hero.GetMovementDirection() == Vector2.Zero || !canMove)
        {
            if (!canMove && !isStoppedNearDoor && CheckGroundForPlayer(hero))
                CanBoxMove(true, hero.Node.Place.X, door: false);
            StopScraping();
            body.Velocity = Vector2.Zero;
            if (canMove && !IsOnStairs)
                KeepToHero(hero);
            return;
        }
        Scrape();
        if (isPushing && !CanMoveBoxNearStairs())
            body.Frozen = Axes.All;
        else if (isPushing && !CheckForGround())
            GoOverEdge(hero);
        else if (!isPushing && !CheckGroundForPlayer(hero))
            StopAtEdge(hero);
        else
        {
            Mission?.enemyController.CheckAndAlertAllEnemiesInTheCurrentFloor(roomSizeCollider?.Node, fromMovingCrate: true);
            body.Frozen = Axes.Y | Axes.Rotation;
            body.Velocity = hero.GetPlayerVelocity();
        }
    }

    private void KeepToHero(PlayerControl hero)
    {
        float x = hero.Node.Place.X + (holdingFromRight ? -(boxXOffset + boxBounds.Size.X) : boxXOffset);
        Node.Position = Node.Position with { X = x };
    }

    /// <summary>Otherwise the hero would pull the crate onto himself as he falls.</summary>
    private void StopAtEdge(PlayerControl hero)
    {
        CanBoxMove(false, hero.Node.Place.X, door: false);
        hero.SetPlayerVelocityZeroInBoxMovingMode();
        body.Velocity = Vector2.Zero;
    }

    private void GoOverEdge(PlayerControl hero)
    {
        Drop();
        isFalling = true;
        SetSolid(false);
        Later(0.15f, EnableCollider);
        body.Frozen = Axes.Rotation;
        body.Velocity = new Vector2(0, -FallSpeed);
        hero.SetVelocityZero();
        Mission?.inputController.CancelTouch();
    }

    private void Fall()
    {
        var foot = new Vector2(boxCollider.Bounds.Centre.X, Node.Place.Y);
        if (!FindGround(Probe.Line(foot, foot - new Vector2(0, Reach)), out Hit hit))
        {
            body.Velocity = new Vector2(0, -FallSpeed);
            fallingKillTrigger?.Active = true;
            return;
        }
        isFalling = false;
        body.Velocity = Vector2.Zero;
        body.Frozen = Axes.All;
        Node.Place = Node.Place with { Y = hit.Collider.Bounds.Max.Y };
        Node.Angle = 0;
        EnableCollider();
        fallingKillTrigger?.Active = false;
        Sound.Play("sfx_box_drop", Sound.PitchWithin(0.1f));
        if (roomSizeCollider is { } room)
            Mission?.enemyController.CheckAndAlertAllEnemiesInTheCurrentFloor(room.Node, fromMovingCrate: true);
    }

    /// <summary>Farther than the crate falls in a step, so that it lands on floors of any height.</summary>
    private static float Reach => FallSpeed * Clock.Step;

    private void EnableCollider() => SetSolid(true);

    private void SetSolid(bool isSolid)
    {
        boxCollider.Trigger = !isSolid;
        standingFloorCollider?.Trigger = !isSolid;
    }

    /// <summary>Whether there is floor under the leading half of the crate.</summary>
    private bool CheckForGround()
    {
        float y = Node.Place.Y - 0.5f;
        var start = new Vector2(boxBounds.Centre.X + (isMovingLeft ? 1 : -1), y);
        return FindGround(Probe.Line(start, new Vector2(isMovingLeft ? boxBounds.Min.X : boxBounds.Max.X, y)), out _);
    }

    /// <summary>Whether there is floor behind the hero, who walks backwards.</summary>
    private bool CheckGroundForPlayer(PlayerControl hero) =>
        FindGround(Probe.Ray(hero.Node.Place + 3.5f * Ahead - new Vector2(0, 0.5f), Ahead, 0.5f), out _);

    private bool FindGround(in Probe probe, out Hit hit) =>
        World.Physics.Find(probe, Layers.Ground, out hit, boxCollider, standingFloorCollider ?? boxCollider);

    private void Scrape()
    {
        if (isScraping)
            return;
        isScraping = true;
        Sound.Loop(Scraping);
    }

    private void StopScraping()
    {
        if (!isScraping)
            return;
        isScraping = false;
        SoundManager.Instance.Stop(Scraping);
    }
}
