/*
 * Holds a list of points and lays a band of quads along them, one for each stretch between
 * neighbours or one for each dash. Draw measures the length, then sends the points in order
 * through a Strip, which remembers the last point and its sideways direction and joins them to the
 * next. Neighbouring pieces share the direction that WayAt gives at their common point, so their
 * edges meet in a bend. Width and colour follow from the distance covered divided by the length.
 */
namespace Velbrand.Engine;

/// <summary>A line through points, wider or narrower towards its end.</summary>
public sealed class LineRenderer : Renderer
{
    private readonly List<Vector2> points = [];

    /// <summary>Whether the points are places of the world; else they move and turn with the object.</summary>
    public bool InWorld { get; set; } = true;

    public float StartWidth { get; set; } = 0.2f;

    public float EndWidth { get; set; } = 0.2f;

    /// <summary>Into how many dashes the line is cut; 0 = it is whole.</summary>
    public float Dashes { get; set; }

    /// <summary>Colours along the line, times the renderer's own; null = the same all along.</summary>
    public Gradient? Gradient { get; set; }

    public int Count => points.Count;

    public Vector2 this[int index]
    {
        get => points[index];
        set => points[index] = value;
    }

    /// <summary>
    /// With no points it is an empty box at the object's place. Points of the object are boxed
    /// first and then put through its matrix; half the greater width is added last, because widths
    /// are not scaled with the object.
    /// </summary>
    public override Box Bounds
    {
        get
        {
            if (points.Count == 0)
                return new(Node.Place, Node.Place);
            Vector2 min = points[0], max = min;
            foreach (Vector2 point in points)
                (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
            var bounds = new Box(min, max);
            return (InWorld ? bounds : bounds.Through(Node.Matrix)).Grown(MathF.Max(StartWidth, EndWidth) / 2);
        }
    }

    public void Set(params ReadOnlySpan<Vector2> places)
    {
        points.Clear();
        points.AddRange(places);
    }

    public void Add(Vector2 point) => points.Add(point);

    public void Clear() => points.Clear();

    protected internal override void Draw(QuadBatch quads)
    {
        float length = 0;
        for (int i = 1; i < points.Count; i++)
            length += Vector2.Distance(points[i - 1], points[i]);
        // No points, a single one or several on one spot give length 0, by which Strip would
        // divide.
        if (length <= 0 || Tint.A <= 0)
            return;
        var strip = new Strip(quads, this, length);
        for (int i = 0; i < points.Count; i++)
            strip.GoTo(PlaceOf(i), WayAt(i));
    }

    private Vector2 PlaceOf(int index) => InWorld ? points[index] : Node.ToWorld(points[index]);

    /// <summary>The direction at a point: in a bend the middle between both sides.</summary>
    private Vector2 WayAt(int index)
    {
        Vector2 here = PlaceOf(index);
        Vector2 before = index > 0 ? Unit(here - PlaceOf(index - 1)) : default;
        Vector2 after = index + 1 < points.Count ? Unit(PlaceOf(index + 1) - here) : default;
        Vector2 sum = before + after;
        // Two unit vectors that nearly cancel, where the line doubles back, have no usable middle,
        // so the way onwards counts. At either end one of them is zero and the other decides
        // alone.
        return sum.LengthSquared() > 1e-4f ? Unit(sum) : after;
    }

    /// <summary>
    /// Normalising a zero vector would give NaN, so points that coincide yield no direction
    /// instead.
    /// </summary>
    private static Vector2 Unit(Vector2 way) => way.LengthSquared() > 1e-12f ? Vector2.Normalize(way) : default;

    /// <summary>Draws the line piece by piece, cut at every end of a dash.</summary>
    private ref struct Strip(QuadBatch quads, LineRenderer line, float length)
    {
        private readonly Colour tint = line.Tint;
        private Vector2 last, lastSide;
        private float gone;
        private bool hasBegun;

        /// <summary>
        /// Must be called in the order of the points. The first call only remembers where the line
        /// begins; a repeated point draws nothing, but its side replaces the last one.
        /// </summary>
        public void GoTo(Vector2 point, Vector2 way)
        {
            // The way turned a quarter to the left: (1, 0) becomes (0, 1).
            Vector2 side = new(-way.Y, way.X);
            float piece = hasBegun ? Vector2.Distance(last, point) : 0;
            if (piece > 0)
                DrawPiece(point, side, gone / length, (gone + piece) / length);
            (last, lastSide, hasBegun) = (point, side, true);
            gone += piece;
        }

        private readonly void DrawPiece(Vector2 point, Vector2 side, float from, float to)
        {
            if (line.Dashes <= 0)
            {
                DrawPart(point, side, from, to, from, to);
                return;
            }
            // The first half of each dash's room is drawn, the other left free.
            for (int dash = (int)(from * line.Dashes); dash < to * line.Dashes; dash++)
            {
                // With 4 dashes, a piece from 0.2 to 0.6 tries dashes 0 to 2: the first ended at
                // 0.125 and is skipped, the others give 0.25 to 0.375 and 0.5 to 0.6.
                float start = MathF.Max(from, dash / line.Dashes), end = MathF.Min(to, (dash + 0.5f) / line.Dashes);
                if (start < end)
                    DrawPart(point, side, from, to, start, end);
            }
        }

        private readonly void DrawPart(Vector2 point, Vector2 side, float from, float to, float start, float end)
        {
            (float a, float b) = ((start - from) / (to - from), (end - from) / (to - from));
            // Here a and b count within the piece: from 0.2 to 0.6, a start of 0.3 gives a = 0.25.
            Vector2 first = Vector2.Lerp(last, point, a), second = Vector2.Lerp(last, point, b);
            Vector2 firstSide = Vector2.Lerp(lastSide, side, a) * WidthAt(start), secondSide = Vector2.Lerp(lastSide, side, b) * WidthAt(end);
            quads.Add(first + firstSide, second + secondSide, second - secondSide, first - firstSide, InkAt(start), InkAt(end));
        }

        /// <summary>
        /// Half the width, as it is laid off to both sides of the middle.
        /// </summary>
        private readonly float WidthAt(float place) => float.Lerp(line.StartWidth, line.EndWidth, place) / 2;

        private readonly Ink InkAt(float place)
        {
            if (line.Gradient is not { } gradient)
                return new(tint);
            Colour own = gradient.At(place);
            return new(new(own.R * tint.R, own.G * tint.G, own.B * tint.B, own.A * tint.A));
        }
    }
}
