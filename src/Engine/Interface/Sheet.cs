namespace Velbrand.Engine;

/// <summary>
/// A sprite as the sheet that was drawn, though its page holds only what is not empty. Pieces are cut out of the sheet and laid
/// where they belong.
/// </summary>
internal readonly ref struct Sheet(Sprite sprite, PicturePage page, Matrix3x2 place, Ink ink)
{
    /// <summary>What the page holds of it.</summary>
    private readonly Vector2 heldMin = sprite.Corner + sprite.Origin, heldMax = sprite.Corner + sprite.Origin + sprite.Extent;

    private readonly Matrix3x2 place = place;

    /// <summary>Lays a piece of the sheet into a rectangle.</summary>
    public void DrawPiece(QuadBatch quads, Vector2 min, Vector2 max, Vector2 toMin, Vector2 toMax)
    {
        Vector2 from = Vector2.Max(min, heldMin), to = Vector2.Min(max, heldMax);
        if (from.X >= to.X || from.Y >= to.Y)
            return;
        Vector2 stretch = (toMax - toMin) / (max - min);
        quads.Add(page, toMin + (from - min) * stretch, toMin + (to - min) * stretch, Pixel(from), Pixel(to), place, ink);
    }

    /// <summary>Lays the sheet out as a panel: corners stay as they are drawn, edges grow along themselves, the middle both ways.</summary>
    public void DrawPanel(QuadBatch quads, Vector2 size)
    {
        // A flat sheet may be cut at its sides only.
        Vector2 edge = Vector2.Min(new(sprite.Border), sprite.Size / 2), room = size / (2 * edge);
        Vector2 narrow = edge * MathF.Min(1, MathF.Min(room.X, room.Y));
        for (int y = 0; y < 3; y++)
        {
            Stretch high = new(y, sprite.Size.Y, size.Y, edge.Y, narrow.Y);
            for (int x = 0; x < 3; x++)
            {
                Stretch wide = new(x, sprite.Size.X, size.X, edge.X, narrow.X);
                DrawPiece(quads, new(wide.From, high.From), new(wide.To, high.To), new(wide.Start, high.Start), new(wide.End, high.End));
            }
        }
    }

    /// <summary>One of the three parts of a panel in one direction: from where on the sheet, and to where in the rectangle.</summary>
    private readonly struct Stretch
    {
        public readonly float From, To, Start, End;

        public Stretch(int part, float sheet, float size, float edge, float narrow)
        {
            (From, To, Start, End) = part switch
            {
                0 => (0, edge, 0, narrow),
                2 => (sheet - edge, sheet, size - narrow, size),
                _ => (edge, sheet - edge, narrow, size - narrow),
            };
            if (part != 1 || To - From <= End - Start)
                return;
            // Squeezed together, the lines along the edges would blur: a piece of the middle is enough.
            float middle = (From + To) / 2, half = (End - Start) / 2;
            (From, To) = (middle - half, middle + half);
        }
    }

    /// <summary>Lays the sheet into a rectangle up to a slanted cut, which lies further right at the top.</summary>
    public void DrawSlanted(QuadBatch quads, Vector2 size, float end, float slant)
    {
        Vector2 stretch = size / sprite.Size, min = heldMin * stretch, max = heldMax * stretch;
        Span<Vector2> corners =
        [
            min, new(Cut(min.Y, min.X, max.X), min.Y), new(Cut(max.Y, min.X, max.X), max.Y), new(min.X, max.Y),
        ];
        Add(quads, corners, stretch);

        float Cut(float y, float left, float right) => Math.Clamp(end - slant * y / size.Y, left, right);
    }

    /// <summary>Lays a part of the sheet into a rectangle: what is missing begins at the top and goes clockwise.</summary>
    public void DrawSector(QuadBatch quads, Vector2 size, float part)
    {
        const float eighth = MathF.Tau / 8;
        Vector2 stretch = size / sprite.Size, middle = size / 2;
        Vector2 reach = Vector2.Max(heldMax * stretch - middle, middle - heldMin * stretch);
        for (float angle = (1 - part) * MathF.Tau; angle < MathF.Tau - 1e-4f;)
        {
            // Up to the next corner or middle of an edge, so that every piece has straight sides.
            float next = MathF.Min(MathF.Tau, (MathF.Floor(angle / eighth + 1e-4f) + 1) * eighth);
            Vector2 a = OnEdge(angle), b = OnEdge(next);
            Add(quads, [middle, middle + a, middle + b, middle], stretch);
            angle = next;
        }

        Vector2 OnEdge(float angle)
        {
            Vector2 way = new(MathF.Sin(angle), -MathF.Cos(angle));
            return way * MathF.Min(reach.X / MathF.Max(MathF.Abs(way.X), 1e-6f), reach.Y / MathF.Max(MathF.Abs(way.Y), 1e-6f));
        }
    }

    /// <summary>Lays the sheet into a rectangle without its upper right corner.</summary>
    public void DrawSnipped(QuadBatch quads, Vector2 size, float snip)
    {
        Vector2 stretch = size / sprite.Size, min = heldMin * stretch, max = heldMax * stretch;
        float left = Math.Clamp(size.X - snip, min.X, max.X);
        Span<Vector2> corners = [min, new(left, min.Y), new(left, max.Y), new(min.X, max.Y)];
        Add(quads, corners, stretch);
        corners = [new(left, min.Y), new(max.X, Math.Clamp(snip, min.Y, max.Y)), max, new(left, max.Y)];
        Add(quads, corners, stretch);
    }

    /// <summary>Lays the round middle of the sheet into a rectangle.</summary>
    public void DrawDisc(QuadBatch quads, Vector2 size)
    {
        const int pieces = 32;
        Vector2 stretch = size / sprite.Size, middle = size / 2, a = new(size.X, middle.Y);
        Vector2 min = heldMin * stretch, max = heldMax * stretch;
        Span<Vector2> corners = stackalloc Vector2[4];
        for (int i = 1; i <= pieces; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / pieces);
            Vector2 b = middle + middle * new Vector2(cos, sin);
            // What reaches over the edge of what the page holds is cut off there.
            (corners[0], corners[1], corners[2], corners[3]) = (middle, Vector2.Clamp(a, min, max), Vector2.Clamp(b, min, max), middle);
            Add(quads, corners, stretch);
            a = b;
        }
    }

    private void Add(QuadBatch quads, Span<Vector2> corners, Vector2 stretch)
    {
        Span<Vector2> pixels = stackalloc Vector2[4];
        for (int i = 0; i < 4; i++)
        {
            pixels[i] = Pixel(Vector2.Clamp(corners[i] / stretch, heldMin, heldMax));
            corners[i] = Vector2.Transform(corners[i], place);
        }
        quads.Add(page, corners, pixels, ink);
    }

    private Vector2 Pixel(Vector2 onSheet) => new Vector2(sprite.X, sprite.Y) + (onSheet - heldMin) * sprite.Scale;
}
