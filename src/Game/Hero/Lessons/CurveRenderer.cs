namespace Velbrand;

/// <summary>Draws the jump that a lesson wants: an arc from the hero to where he should land.</summary>
public sealed class CurveRenderer : Component
{
    /// <param name="arcHeight">How far the middle of the arc is above the straight line.</param>
    /// <param name="segments">How many points the arc has.</param>
    /// <param name="combat">The end of the arc, after the pause in mid-air, is red.</param>
    /// <returns>The middle of the arc.</returns>
    public Vector2 DrawCurve(Vector3 startPos, Vector3 targetPos, float arcHeight, int segments, bool combat)
    {
        Node.Position = startPos;
        LineRenderer line = Node.GetOrAdd<LineRenderer>();
        line.Clear();
        Vector2 from = Flat(startPos), way = Flat(targetPos) - from;
        for (int i = 1; i <= segments; i++)
        {
            float part = (float)i / segments;
            line.Add(from + way * part + new Vector2(0, 4 * arcHeight * part * (1 - part)));
        }
        line.Dashes = segments;
        (line.StartWidth, line.EndWidth) = (0.75f, 0.25f);
        line.Gradient = new()
        {
            Stepped = true,
            Colours = { new(combat ? 0.67f : 1, Colour.White), new(1, combat ? new(1, 0, 0) : Colour.White) },
            Alphas = { new(0, 0.25f), new(1, 0.25f) },
        };
        return line[segments / 2];
    }

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);
}
