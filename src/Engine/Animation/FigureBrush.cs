namespace Velbrand.Engine;

/// <summary>
/// Draws a stance as cut paper in one lamp's light: chain by chain a short shadow, a lit edge, then the limbs themselves. The light
/// stays where it is when a limb turns or the figure looks left.
/// </summary>
internal sealed class FigureBrush
{
    private const float Edge = 2.4f, FarLight = 0.47f, ShadowDepth = 0.43f, OvalDepth = 0.55f;
    private static readonly Colour night = new(6 / 255f, 9 / 255f, 17 / 255f);
    private static readonly Vector2 shadow = new(1.6f, 3);

    /// <summary>The cold light that falls where nothing else shines.</summary>
    public static readonly Colour Moon = new(0.75f, 0.89f, 0.925f);

    private readonly List<FigureQuad> quads = new(16);

    /// <summary>The light that falls on the figure.</summary>
    public Colour Rim { get; set; } = Moon;

    /// <summary>The width of the lit edge against the usual one; smaller where figures are shown large.</summary>
    public float RimSize { get; set; } = 1;

    /// <summary>
    /// For figures shown large: see-through shadows and edges are exactly even where limbs overlap. In play the difference
    /// is not visible, and without it a whole figure is drawn in one go.
    /// </summary>
    public bool IsFine { get; init; }

    /// <summary>Laid over the limbs: white paper for a moment after a hit, darkness on a figure in a dark room.</summary>
    public Colour Veil { get; set; } = Colour.Clear;

    /// <param name="place">Takes units of the drawing, y down, to where they are drawn.</param>
    /// <param name="unit">How large a unit of the drawing is there.</param>
    /// <param name="withoutArm">The near arm is not drawn.</param>
    public void Draw(Stance stance, QuadBatch to, in Matrix3x2 place, float unit, in Ink ink, bool withoutArm = false)
    {
        foreach (FigureChain chain in stance.Figure.Chains)
            if (!withoutArm || !chain.IsNearArm)
                Draw(stance, chain, to, place, unit, ink);
    }

    /// <summary>The near arm alone.</summary>
    public void DrawArm(Stance stance, QuadBatch to, in Matrix3x2 place, float unit, in Ink ink)
    {
        foreach (FigureChain chain in stance.Figure.Chains)
            if (chain.IsNearArm)
                Draw(stance, chain, to, place, unit, ink);
    }

    private void Draw(Stance stance, FigureChain chain, QuadBatch to, in Matrix3x2 place, float unit, in Ink ink)
    {
        quads.Clear();
        stance.AddQuads(chain, quads);
        Vector2 light = new Vector2(-0.75f, -1) * Edge * RimSize;
        if (!chain.IsFar)
            Silhouette(to, place, shadow * unit, night with { A = ShadowDepth * Rim.A });
        Silhouette(to, place, light * unit, chain.IsFar ? Rim with { A = FarLight * Rim.A } : Rim);
        foreach (FigureQuad quad in quads)
            to.Add(quad.Sprite, quad.Place * place, ink);
        if (Veil.A > 0)
            Silhouette(to, place, default, Veil, isEven: true);
    }

    /// <summary>Some limbs in one flat colour, moved in directions of the screen.</summary>
    public void DrawFlat(Stance stance, QuadBatch to, in Matrix3x2 place, Vector2 moved, Colour colour, Predicate<FigureChain> which)
    {
        quads.Clear();
        foreach (FigureChain chain in stance.Figure.Chains)
            if (which(chain))
                stance.AddQuads(chain, quads);
        Silhouette(to, place, moved, colour);
    }

    /// <summary>The flat oval that pins feet to the floor.</summary>
    /// <param name="walks">It stays below the hips, whatever the feet do.</param>
    public static void DrawGroundShadow(Stance stance, QuadBatch to, in Matrix3x2 place, bool walks = false)
    {
        const int slices = 12;
        const float wider = 10, height = 5, below = 2, step = 30;
        float from, until;
        if (walks)
            (from, until) = (stance.Joints[Bone.Pelvis].X - step, stance.Joints[Bone.Pelvis].X + step);
        else if (!stance.TryFootprint(out from, out until))
            return;
        // Painted with a pixel of the figure's own picture, so that no other page comes between.
        FigurePart pelvis = stance.Figure[Bone.Pelvis];
        Sprite cloth = pelvis.Look(null);
        if (cloth.Page is not { } page)
            return;
        Vector2 pixel = (pelvis.Pivot - cloth.Corner) * cloth.Scale + new Vector2(cloth.X, cloth.Y);
        ReadOnlySpan<Vector2> pixels = [pixel, pixel, pixel, pixel];
        Ink ink = Ink.Flat(night with { A = OvalDepth });
        float centre = (from + until) / 2, half = (until - from) / 2 + wider;
        Vector2 lastTop = new(centre - half, below), lastBottom = lastTop;
        for (int i = 1; i <= slices; i++)
        {
            float x = 2f * i / slices - 1, y = MathF.Sqrt(MathF.Max(0, 1 - x * x)) * height;
            Vector2 top = new(centre + x * half, below - y), bottom = new(centre + x * half, below + y);
            to.Add(page, [Vector2.Transform(lastTop, place), Vector2.Transform(top, place), Vector2.Transform(bottom, place),
                Vector2.Transform(lastBottom, place)], pixels, ink);
            (lastTop, lastBottom) = (top, bottom);
        }
    }

    /// <param name="moved">Right and down, as on the sheet; where figures are drawn, y points up.</param>
    private void Silhouette(QuadBatch to, Matrix3x2 place, Vector2 moved, Colour colour, bool isEven = false)
    {
        (place.M31, place.M32) = (place.M31 + moved.X, place.M32 - moved.Y);
        bool isUnion = (IsFine || isEven) && colour.A < 1;
        if (isUnion)
            to.BeginUnion(colour);
        Ink ink = Ink.Flat(colour);
        foreach (FigureQuad quad in quads)
            to.Add(quad.Sprite, quad.Place * place, ink);
        if (isUnion)
            to.EndUnion();
    }
}
