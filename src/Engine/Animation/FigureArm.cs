namespace Velbrand.Engine;

/// <summary>
/// The near arm of the figure above, straight and with its weapon, for the game to turn about the shoulder. At 0 degrees it hangs
/// down. While it is shown, the figure draws it in place of its own near arm.
/// </summary>
public sealed class FigureArm : Component
{
    private FigureRenderer? figure;
    private Stance? arm;

    /// <summary>What it holds if the figure has nothing in its near hand at the moment.</summary>
    public string Holds { get; set; } = "pistol";

    /// <summary>How far it is raised at 0 degrees: 90 = level.</summary>
    public float Raised { get; set; }

    public override void Created()
    {
        figure = Node.GetAbove<FigureRenderer>();
        if (figure is null)
            return;
        figure.Arm = this;
    }

    public override void Enabled()
    {
        if (figure?.Stance is { } body)
            Follow(body, figure.Node);
    }

    /// <summary>The drawing with the shoulder as its origin.</summary>
    private Matrix3x2 Sheet => Matrix3x2.CreateTranslation(-Shoulder) * FigureRenderer.Sheet(Node);

    private Vector2 Shoulder => arm!.Joints[Bone.UpperArmFront];

    /// <summary>Hangs the arm on the shoulder.</summary>
    internal void Follow(Stance stance, Node body)
    {
        Vector2 shoulder = stance.Joints[Bone.UpperArmFront] / PictureRenderer.UnitsPerWorld;
        Node.Place = body.ToWorld(new Vector2(shoulder.X, -shoulder.Y));
    }

    internal void Draw(QuadBatch quads, FigureBrush brush, float unit, in Ink ink)
    {
        if (Updated() is { } stance)
            brush.DrawArm(stance, quads, Sheet, unit, ink);
    }

    internal void DrawFlat(QuadBatch quads, FigureBrush brush, Vector2 moved, Colour colour)
    {
        if (Updated() is { } stance)
            brush.DrawFlat(stance, quads, Sheet, moved, colour, static chain => chain.IsNearArm);
    }

    /// <summary>Where a point of the weapon lies, from the shoulder.</summary>
    internal (Vector2 At, float Angle) Point(string name)
    {
        if (Updated() is not { } stance)
            return default;
        (Vector2 at, float angle) = stance.Point(name);
        return (at - Shoulder, angle);
    }

    private Stance? Updated()
    {
        if (figure?.Stance is not { } body)
            return null;
        if (!ReferenceEquals(arm?.Figure, body.Figure))
            arm = new(body.Figure);
        arm.StretchArm(Raised, body.Held[Bone.HandFront] ?? body.Figure.Thing(Holds));
        return arm;
    }
}
