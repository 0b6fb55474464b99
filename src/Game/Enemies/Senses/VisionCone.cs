namespace Velbrand;

/// <summary>The cone that shows how far a guard sees. It ends at the walls of the guard's room, or reaches through an open door.</summary>
internal sealed class VisionCone(EnemyPatrol guard)
{
    private const float WallMargin = 2;

    /// <summary>Infinite if there is no wall.</summary>
    public float LeftWall { get; set; }

    public float RightWall { get; set; }

    public TwoPanelDoor? LeftDoor { get; set; }

    public TwoPanelDoor? RightDoor { get; set; }

    public Material? Material { get; private set; }

    /// <summary>Makes the cone as long as the guard sees, and cuts it off at the wall.</summary>
    public void Fill()
    {
        if (Material is not { } material || guard.VisionScopeSprite is not { } cone)
            return;
        float x = guard.Node.Position.X, width = guard.propertiesComponent.secondaryScopeRange;
        cone.Size = cone.Size with { X = width };
        float beyond = guard.IsFacingRight ? x + width - RightWall : LeftWall - (x - width);
        TwoPanelDoor? door = guard.IsFacingRight ? RightDoor : LeftDoor;
        material.Fill = door is { isOpen: true } || beyond <= 0 ? 1 : 1 - beyond / width;
    }

    public void FitIntoRoom()
    {
        LeftWall += WallMargin;
        RightWall -= WallMargin;
        Material = guard.VisionScopeSprite?.Material;
        // A guard who sleeps far from the camera shows his cone as well.
        Fill();
    }

    public void ForgetWalls() => (LeftWall, RightWall) = (float.NegativeInfinity, float.PositiveInfinity);

    /// <summary>Walls at the height of the guard's eyes.</summary>
    /// <returns>The distance between them: the width of the room.</returns>
    public float FindWalls()
    {
        float x = guard.Node.Position.X, room = 0;
        Vector2 eyes = new(x, guard.touchCollider.Bounds.Max.Y);
        Node? left = Wall(guard.Look(eyes, -Vector2.UnitX, EnemyPatrol.ends)), right = Wall(guard.Look(eyes, Vector2.UnitX, EnemyPatrol.ends));
        if (float.IsInfinity(LeftWall) && left is not null)
            LeftWall = left.Position.X;
        if (float.IsInfinity(RightWall) && right is not null)
            RightWall = right.Position.X;
        if (left is not null && left.Tag != Tags.StairCase)
            room += x - left.Position.X;
        if (right is not null && right.Tag != Tags.StairCase)
            room += right.Position.X - x;
        if (!guard.IsDog)
            FitIntoRoom();
        return room;
    }

    private static Node? Wall(Node? met) => met?.Layer == Layers.Ground ? met : null;
}
