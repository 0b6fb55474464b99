namespace Velbrand;

/// <summary>Walls and locked doors, for whoever is moved without touching them.</summary>
internal static class Walls
{
    /// <summary>How far a body gets on a level way: a wall may leave it less room than it wants.</summary>
    /// <param name="way">Negative to the left.</param>
    public static float Stop(Vector2 from, float way, float width)
    {
        // At the height of a head: stairs and slopes are no walls.
        const float head = 5;
        float body = MathF.CopySign(width / 2, way);
        from.Y += head;
        return World.Current.Physics.Find(Probe.Line(from, from + new Vector2(way + body, 0)), Layers.Ground, out Hit wall) && wall.Distance > 0
            ? wall.Point.X - body : from.X + way;
    }
}
