namespace Velbrand.Engine;

// The picture of the figure.
public sealed partial class FigureRenderer
{
    private const float Unit = 1 / PictureRenderer.UnitsPerWorld;

    /// <summary>A figure that rises or falls faster is in the air, or on stairs.</summary>
    private const float Rising = 2;

    private static readonly Predicate<FigureChain> all = static _ => true, allButArm = static chain => !chain.IsNearArm;

    private readonly FigureBrush brush = new();

    /// <summary>The light on the figure: the edges of its limbs shine in it.</summary>
    public Colour Rim
    {
        get => brush.Rim;
        set => brush.Rim = value;
    }

    /// <summary>The arm that the game turns itself; while it is shown, the figure's own near arm is not drawn.</summary>
    internal FigureArm? Arm { get; set; }

    private bool IsArmLoose => Arm is { IsRunning: true };

    public override Box Bounds => side is null ? new(Node.Place, Node.Place) : side.Stance.Bounds.Through(Sheet(Node));

    protected internal override void Draw(QuadBatch quads)
    {
        if (side is null || Tint.A <= 0)
            return;
        Matrix3x2 sheet = Sheet(Node);
        float unit = Unit * MathF.Abs(Node.WorldScale.Y);
        FigureArm? arm = IsArmLoose ? Arm : null;
        if (Outline is { Amount: > 0, Colour.A: > 0 } outline)
            foreach (Vector2 way in Around)
            {
                brush.DrawFlat(side.Stance, quads, sheet, way * outline.Amount, outline.Colour, arm is null ? all : allButArm);
                arm?.DrawFlat(quads, brush, way * outline.Amount, outline.Colour);
            }
        // Runners leave the ground for a moment, their shadow does not.
        bool walks = animator?.Clip is FigureClip { Speed: not 0, Climbs: false };
        if (MathF.Abs(velocity.Y) < Rising && (walks || side.Stance.Grounded))
            FigureBrush.DrawGroundShadow(side.Stance, quads, sheet, walks);
        brush.Draw(side.Stance, quads, sheet, unit, Ink, withoutArm: arm is not null);
        arm?.Draw(quads, brush, unit, Ink);
    }

    /// <summary>From the figure's drawing, where y points down, to the world.</summary>
    internal static Matrix3x2 Sheet(Node node)
    {
        Matrix3x2 place = node.Matrix;
        return new(place.M11 * Unit, place.M12 * Unit, -place.M21 * Unit, -place.M22 * Unit, place.M31, place.M32);
    }
}
