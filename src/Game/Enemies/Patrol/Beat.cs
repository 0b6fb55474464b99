namespace Velbrand;

/// <summary>The stretch of floor that a guard walks: between walls, edges, blockers and crates.</summary>
internal sealed class Beat(EnemyPatrol guard)
{
    /// <summary>On a shorter stretch the guard walks slowly.</summary>
    public const float Short = 15;

    private const float WallGap = 9, ThickWallGap = 3, CrateGap = 15, BlockerGap = 5, LeftEdgeGap = 4, RightEdgeGap = 3, ShortWaySpeed = 5;

    private bool isOnStairs;

    public Vector3 Left { get; set; }

    public Vector3 Right { get; set; }

    /// <summary>The width between the walls that the guard sees.</summary>
    public float RoomWidth { get; private set; }

    public bool IsOutside { get; private set; }

    /// <summary>The hero has pushed a crate: from then on crates end the stretch, as walls do.</summary>
    public bool EndsAtCrates { get; set; }

    /// <summary>The floor ends right in front of the guard. One who walks in may get there before his stretch is measured: dogs are fast.</summary>
    public bool IsAtEdge
    {
        get
        {
            Vector3 place = guard.Node.Position;
            return guard.Look(new(place.X, place.Y + EnemyPatrol.Knee), guard.Side * Vector2.UnitX, Layers.Clinging,
                guard.IsFacingRight ? RightEdgeGap : LeftEdgeGap) is not null;
        }
    }

    public float Length => MathF.Abs(Left.X - Right.X);

    /// <summary>The stretch will be measured again.</summary>
    public void Forget()
    {
        Left = Right = Vector3.Zero;
        isOnStairs = false;
    }

    /// <summary>Finds both ends, the room and the doors. Once, until it is forgotten.</summary>
    /// <param name="stairs">0 on a floor, otherwise the height at the top of the stairs that the guard is on.</param>
    /// <returns>Whether there was something to measure.</returns>
    public bool Measure(float stairs)
    {
        bool isKnown = Left != Vector3.Zero && Right != Vector3.Zero;
        if (stairs != 0 ? isOnStairs : isKnown)
            return false;
        Vector3 place = guard.Node.Position;
        Vector3 from = place with { Y = EndsAtCrates ? guard.boxCollider.Bounds.Centre.Y : place.Y + EnemyPatrol.Knee };
        if (stairs != 0)
        {
            from.Y = stairs + EnemyPatrol.Knee;
            isOnStairs = true;
        }
        guard.Cone.ForgetWalls();
        FindLeftEnd(from);
        FindRightEnd(from);
        RoomWidth = guard.Cone.FindWalls();
        if (guard.roomSizeCollider is null)
            guard.GetRoomBounds();
        IsOutside = guard.roomSizeCollider is { } room && room.Node.Tag != Tags.RoomBounds;
        if (!EndsAtCrates)
            EndAtCrates();
        return true;
    }

    public void SlowDownIfShort()
    {
        if (Length < Short)
            guard.propertiesComponent.walkSpeed = ShortWaySpeed;
    }

    /// <summary>A crate that the hero may push ends the stretch too.</summary>
    public void EndAtCrates()
    {
        const float usualReach = 90;
        Vector2 from = new(guard.Node.Position.X, guard.boxCollider.Bounds.Centre.Y);
        float reach = guard.roomSizeCollider?.Bounds.Size.X ?? usualReach;
        Layer layers = Layers.Ground | Layers.WallwithDoor | Layers.EnemyBlocker;
        if (guard.Look(from, -Vector2.UnitX, layers, reach) is { } left && IsCrate(left))
        {
            Left = Left with { X = left.Position.X + CrateGap };
            guard.Cone.LeftWall = left.Position.X;
        }
        if (guard.Look(from, Vector2.UnitX, layers, reach) is { } right && IsCrate(right))
        {
            Right = Right with { X = right.Position.X - CrateGap };
            guard.Cone.RightWall = right.Position.X;
        }
    }

    // The two sides keep different distances: near an edge on the left the guard stops a little earlier, and a wall close to his right leaves him
    // half the way.

    private void FindLeftEnd(Vector3 from)
    {
        Left = from;
        if (!guard.World.Physics.Find(Probe.Ray(new(from.X, from.Y), -Vector2.UnitX, Probe.Unlimited), EnemyPatrol.ends, out Hit hit))
            return;
        Node end = hit.Node;
        float x = end.Position.X;
        if (end.Layer == Layers.Clinging)
            Left = guard.Node.Position with { X = x + LeftEdgeGap };
        else if (end.Layer == Layers.EnemyBlocker)
            Left = guard.Node.Position with { X = x + BlockerGap };
        else
        {
            // The place of a wall is its left side: a boiler or a stack of grates is thicker than the usual gap.
            Left = Left with { X = MathF.Max(x + (EndsAtCrates ? CrateGap : WallGap), hit.Point.X + ThickWallGap) };
            if (end.Tag != Tags.StairCase)
                guard.Cone.LeftWall = x;
        }
        Left = Left with { X = MathF.Min(Left.X, from.X) };
    }

    private void FindRightEnd(Vector3 from)
    {
        Right = from;
        if (guard.Look(new(from.X + 2, from.Y), Vector2.UnitX, EnemyPatrol.ends) is not { } end)
            return;
        float x = end.Position.X;
        if (end.Layer == Layers.Clinging)
            Right = guard.Node.Position with { X = x - RightEdgeGap };
        else if (end.Layer == Layers.EnemyBlocker)
            Right = guard.Node.Position with { X = x - BlockerGap };
        else
        {
            Right = Right with { X = x - (EndsAtCrates ? CrateGap : WallGap) };
            if (end.Tag != Tags.StairCase)
                guard.Cone.RightWall = x;
            if (Right.X < from.X)
                Right = Right with { X = x - (x - from.X) / 2 };
        }
    }

    private static bool IsCrate(Node thing) => thing.Layer == Layers.Ground && thing.Tag == Tags.MovingCrate;
}
