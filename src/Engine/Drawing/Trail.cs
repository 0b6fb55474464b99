/*
 * Keeps the object's recent places in a ring of points and draws a quad between neighbours.
 * LateFrame drops points that are too old, then adds the current place if it has changed. Draw and
 * Bounds read what remains, from oldest to newest.
 */
namespace Velbrand.Engine;

/// <summary>The way that an object has just come, narrowing and fading towards its old end. Hiding the object wipes it out.</summary>
public sealed class Trail : Renderer
{
    private const int MostPoints = 64;

    private readonly (Vector2 Place, double At)[] points = new (Vector2, double)[MostPoints];
    /// <summary>
    /// Point i lies in slot (first + i) % MostPoints: with first = 60, point 10 is in slot 6.
    /// </summary>
    private int first, count;

    /// <summary>How many seconds of game time the trail stays.</summary>
    public float Seconds { get; set; } = 0.3f;

    public float Width { get; set; } = 0.3f;

    public override Box Bounds
    {
        get
        {
            Vector2 min = Node.Place, max = min;
            for (int i = 0; i < count; i++)
                (min, max) = (Vector2.Min(min, Point(i).Place), Vector2.Max(max, Point(i).Place));
            return new Box(min, max).Grown(Width / 2);
        }
    }

    public override void Enabled() => count = 0;

    public override void LateFrame()
    {
        while (count > 0 && Point(0).At < World.Time.Now - Seconds)
            RemoveOldest();
        // Neighbours must differ: Draw normalizes the step between them, and a zero step would
        // give NaN.
        if (count > 0 && Point(count - 1).Place == Node.Place)
            return;
        // In a full ring the new point would land on the oldest.
        if (count == MostPoints)
            RemoveOldest();
        points[(first + count++) % MostPoints] = (Node.Place, World.Time.Now);
    }

    protected internal override void Draw(QuadBatch quads)
    {
        for (int i = 1; i < count; i++)
        {
            (Vector2 from, Vector2 to) = (Point(i - 1).Place, Point(i).Place);
            Vector2 way = Vector2.Normalize(to - from), side = new Vector2(-way.Y, way.X) * Width / 2;
            (float thin, float thick) = (Freshness(i - 1), Freshness(i));
            quads.Add(from + side * thin, to + side * thick, to - side * thick, from - side * thin, Faded(thin), Faded(thick));
        }
    }

    private ref (Vector2 Place, double At) Point(int index) => ref points[(first + index) % MostPoints];

    private void RemoveOldest()
    {
        first = (first + 1) % MostPoints;
        count--;
    }

    /// <summary>
    /// Falls from 1 to 0 at age Seconds: with 0.3, a point 0.1 s old gives 2/3.
    /// </summary>
    private float Freshness(int index) => Math.Clamp(1 - (float)(World.Time.Now - Point(index).At) / Seconds, 0, 1);

    private Ink Faded(float part) => new(Tint with { A = Tint.A * part });
}
