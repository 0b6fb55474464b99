/*
 * Draws the panel of a story that is on show at a given time, with what still lies on the page
 * beneath it. Draw picks the panel and, by the way it comes and how long it has been there, goes
 * through Snip, Lay or DrawPage. Each of these reaches DrawPanel, which clips the picture to a
 * crooked frame and draws its sheets from back to front. The batch and the clock sit in fields for
 * the length of one Draw. quads.Shape is the clip they share: a method sets it before it draws,
 * and Draw clears it at the end.
 */
namespace Velbrand.Engine;

/// <summary>Draws a cut-scene as a page of paper panels. Nothing is allocated while it plays.</summary>
internal sealed class StoryPainter(Story story)
{
    private const float LayTime = 0.2f, SnipTime = 0.3f, Width = StoryPanel.Width, Height = StoryPanel.Height;
    private static readonly Box page = new(default, new(Width, Height)), margin = new(new(40, 36), new(1880, 1044));
    private static readonly Colour paper = new(0.957f, 0.922f, 0.851f), night = new(0.024f, 0.035f, 0.067f);

    // How the corners of a panel are cut crooked, by its number: upper left, upper right, lower right, lower left.
    private static readonly Vector2[][] crooked =
    [
        [new(0, 8), new(-4, -6), new(-10, 6), new(8, 0)], [new(4, -4), new(0, 8), new(-4, -8), new(10, 4)],
        [new(-2, 2), new(-8, 10), new(4, -4), new(0, -8)], [new(8, 6), new(2, -4), new(-6, 0), new(-4, 8)],
    ];

    private readonly FigureBrush brush = new() { IsFine = true };
    /// <summary>
    /// Three shapes, because they are needed at once: while halfShape clips a falling half,
    /// panelShape holds the frame of a panel in it and cutShape the corners of a plain sheet.
    /// </summary>
    private readonly PaperShape panelShape = new(), halfShape = new(), cutShape = new();
    private QuadBatch quads = null!;
    private float clock;

    /// <param name="place">Takes the page of 1920 by 1080, y down, to where it is drawn.</param>
    /// <param name="breath">Runs on while the picture is held.</param>
    public void Draw(QuadBatch to, in Matrix3x2 place, float time, float breath)
    {
        (quads, clock) = (to, breath);
        // PanelAt lets a panel begin 0.0001 early, so the time since its start can be a hair below
        // zero.
        StoryPanel panel = story.PanelAt(time);
        float since = time - panel.Start;
        if (panel.By == "snip" && since < SnipTime)
            Snip(panel, since, place);
        else if (panel.By is not ("cut" or "snip") && since < LayTime && panel.Number > 0)
            Lay(panel, since, place);
        else
            DrawPage(panel, since, place, null);
        quads.Shape = null;
    }

    /// <summary>The old page is cut along a slant; its halves fall apart over the new one.</summary>
    private void Snip(StoryPanel panel, float since, in Matrix3x2 place)
    {
        DrawPage(panel, since, place, null);
        // The halves rest for the first fifth, then fall ever faster. At 0.18 the part is 0.6 and
        // the fall 0.5 squared, 0.25: each half is turned by 2 degrees and shifted by 75 and 325.
        float part = since / SnipTime, fall = part < 0.2f ? 0 : (part - 0.2f) / 0.8f;
        fall *= fall;
        Span<Vector2> half = stackalloc Vector2[4];
        for (int side = -1; side <= 1; side += 2)
        {
            Matrix3x2 falling = Matrix3x2.CreateRotation(float.DegreesToRadians(side * 8 * fall), new(Width / 2, Height / 2))
                * Matrix3x2.CreateTranslation(side * 300 * fall, side * 1300 * fall) * place;
            // Side -1 is the half above the slant, side 1 the one below. Both share the edge from
            // (-400, 880) to (2400, 240), and their other corners lie far outside the page.
            float far = side < 0 ? -600 : 1700;
            (half[0], half[1], half[2], half[3]) = (new(-400, far), new(2400, far), new(2400, 240), new(-400, 880));
            // Shape and page take the same matrix, so the cut edge travels with the picture.
            halfShape.Set(half, falling);
            if (panel.Number > 0)
                DrawBefore(panel, falling, halfShape);
            else
                Fill(page, falling, night, halfShape);
        }
        // Fill leaves halfShape in place, and that would clip the light too.
        quads.Shape = null;
        if (part < 0.25f)
            DrawCut(part, place);
    }

    /// <summary>The light between the blades.</summary>
    private void DrawCut(float part, in Matrix3x2 place)
    {
        // The light runs along the same slant as the halves and reaches its far end at part 0.2,
        // just when they begin to fall.
        Vector2 from = new(-400, 880), until = from + new Vector2(2800, -640) * part / 0.2f;
        // (640, 2800) is at right angles to the slant (2800, -640). The light is up to 7 wide and
        // gets thinner.
        Vector2 side = Vector2.Normalize(new(640, 2800)) * 3.5f * (1 - part);
        quads.Add(Vector2.Transform(from - side, place), Vector2.Transform(until - side, place),
            Vector2.Transform(until + side, place), Vector2.Transform(from + side, place), new(paper));
    }

    /// <summary>The new sheet is laid over the old page from one side and stops hard.</summary>
    private void Lay(StoryPanel panel, float since, in Matrix3x2 place)
    {
        DrawBefore(panel, place, null);
        float away = 1 - KeyEase.Rise.At(since / LayTime);
        Vector2 from = panel.By switch { "left" => new(-Width, 0), "right" => new(Width, 0), "above" => new(0, -Height), _ => new(0, Height) };
        // A whole panel brings its paper along; an inset slides in alone over the old page.
        Matrix3x2 coming = Matrix3x2.CreateTranslation(from * away) * place;
        if (panel.Inset is null)
            DrawPage(panel, since, coming, null);
        else
            DrawPanel(panel, since, coming, null);
    }

    /// <summary>
    /// Draws the page as the panel before left it, at the end of its time. The panel must not be
    /// the first one.
    /// </summary>
    private void DrawBefore(StoryPanel panel, in Matrix3x2 place, PaperShape? within)
    {
        StoryPanel before = story.Panels[panel.Number - 1];
        DrawPage(before, before.Length, place, within);
    }

    /// <summary>The last whole panel and the insets laid over it.</summary>
    private void DrawPage(StoryPanel top, float since, in Matrix3x2 place, PaperShape? within)
    {
        Fill(page, place, paper, within);
        // Insets lie on earlier panels. If 3 is whole and 4 and 5 are insets, page 5 needs 3, then
        // 4, then 5. Panel 0 ends the search even if it is an inset.
        int first = top.Number;
        while (first > 0 && story.Panels[first].Inset is not null)
            first--;
        // The panels underneath are over, so they are drawn as they stood at their end.
        for (int i = first; i < top.Number; i++)
            DrawPanel(story.Panels[i], story.Panels[i].Length, place, within);
        DrawPanel(top, since, place, within);
    }

    private void DrawPanel(StoryPanel panel, float time, in Matrix3x2 place, PaperShape? within)
    {
        Box frame = panel.IsFull ? page : panel.Inset ?? margin;
        Vector2[] corners = crooked[panel.Number % crooked.Length];
        Span<Vector2> sheet = stackalloc Vector2[4];
        if (panel.Inset is not null)
        {
            // An inset gets a shadow, then a paper border 14 wide, and both must be there before
            // the picture covers their middle.
            Crooked(sheet, frame, corners, 14, new(12, 14));
            Fill(sheet, place, night with { A = 0.51f }, within);
            Crooked(sheet, frame, corners, 14, default);
            Fill(sheet, place, paper, within);
        }
        Crooked(sheet, frame, panel.IsFull ? [default, default, default, default] : corners, 0, default);
        // The frame is set without the shake, so only the picture trembles behind it. Within a
        // falling half it is also cut to that half.
        panelShape.Set(sheet, place);
        if (within is not null)
            panelShape.CutTo(within);
        quads.Shape = panelShape;

        // For an inset the larger ratio counts, so that no gap stays: a frame of 960 by 270 scales
        // by 0.5, and the frame cuts the picture's 540 down to 270. The shake comes before the
        // scale and shrinks with it.
        Matrix3x2 picture = Matrix3x2.CreateTranslation(panel.ShakeAt(time)) * place;
        if (panel.Inset is { } inset)
            // The whole picture fills the frame.
            picture = Matrix3x2.CreateTranslation(panel.ShakeAt(time) - new Vector2(Width, Height) / 2)
                * Matrix3x2.CreateScale(MathF.Max(inset.Size.X / Width, inset.Size.Y / Height)) * Matrix3x2.CreateTranslation(inset.Centre) * place;
        foreach (StorySheet layer in panel.Sheets)
            DrawSheet(layer, time, panel.ViewAt(time, layer) * picture);
        if (panel.FlashAt(time) is { A: > 0 } flash)
            quads.Fill(panelShape.Corners, new(flash));
        quads.Shape = null;
    }

    private void DrawSheet(StorySheet sheet, float time, in Matrix3x2 view)
    {
        DrawScraps(sheet.Scraps, time, view, 1);
        foreach (StoryRole role in sheet.Roles)
            if (role.SeenAt(time) is > 0 and var seen)
                DrawRole(role, time, role.PlaceAt(time) * view, seen);
    }

    private void DrawRole(StoryRole role, float time, in Matrix3x2 place, float seen)
    {
        Colour shade = role.ShadeAt(time);
        // Without a stance it is a thing made of scraps. The clock goes in beside the time, so a
        // figure can still move while the picture is held.
        if (role.StanceAt(time, clock) is not { } stance)
        {
            DrawScraps(role.Scraps, time, place, seen);
            if (shade.A <= 0)
                return;
            // The same scraps are drawn a second time, in the shade and over the first ones.
            quads.BeginUnion(shade);
            DrawScraps(role.Scraps, time, place, seen);
            quads.EndUnion();
            return;
        }
        if (stance.Grounded)
            FigureBrush.DrawGroundShadow(stance, quads, place);
        // All figures share the brush, so rim, veil and rim size must be set anew before each one
        // is drawn.
        brush.Rim = role.RimAt(time);
        brush.Veil = shade;
        // The rim grows more slowly than the figure: size 4 gives 0.5, and sizes below 1 count as
        // 1.
        brush.RimSize = 1 / MathF.Sqrt(MathF.Max(1, role.SizeAt(time)));
        // The mean scale of the matrix; a mirrored one has a negative determinant, hence the
        // absolute value.
        float unit = MathF.Sqrt(MathF.Abs(place.GetDeterminant()));
        brush.Draw(stance, quads, place, unit, new(Colour.White with { A = seen }));
    }

    private void DrawScraps(IReadOnlyList<StoryScrap> scraps, float time, in Matrix3x2 place, float seen)
    {
        // Indexed, because foreach over the interface would allocate an enumerator.
        for (int i = 0; i < scraps.Count; i++)
            if (scraps[i].SeenAt(time) * seen is > 0 and var alpha)
                quads.Add(scraps[i].Sprite, scraps[i].PlaceAt(time) * place, new(Colour.White with { A = alpha }));
    }

    /// <summary>
    /// Fills four corners clockwise from the upper left; grow pushes each outwards. Panel 0 in the
    /// margin gets (40, 44), (1876, 30), (1870, 1050) and (48, 1044).
    /// </summary>
    private static void Crooked(Span<Vector2> sheet, in Box frame, ReadOnlySpan<Vector2> corners, float grow, Vector2 moved)
    {
        sheet[0] = frame.Min + corners[0] + new Vector2(-grow, -grow) + moved;
        sheet[1] = new Vector2(frame.Max.X, frame.Min.Y) + corners[1] + new Vector2(grow, -grow) + moved;
        sheet[2] = frame.Max + corners[2] + new Vector2(grow, grow) + moved;
        sheet[3] = new Vector2(frame.Min.X, frame.Max.Y) + corners[3] + new Vector2(-grow, grow) + moved;
    }

    private void Fill(in Box box, in Matrix3x2 place, Colour colour, PaperShape? within) =>
        Fill([box.Min, new(box.Max.X, box.Min.Y), box.Max, new(box.Min.X, box.Max.Y)], place, colour, within);

    /// <summary>
    /// Leaves quads.Shape at within; whoever draws next must set its own.
    /// </summary>
    private void Fill(ReadOnlySpan<Vector2> sheet, in Matrix3x2 place, Colour colour, PaperShape? within)
    {
        cutShape.Set(sheet, place);
        quads.Shape = within;
        quads.Fill(cutShape.Corners, new(colour));
    }
}
