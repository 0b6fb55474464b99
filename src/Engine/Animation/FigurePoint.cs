namespace Velbrand.Engine;

/// <summary>
/// Keeps its object on a point of the figure above it: a muzzle, a hand, the place of a pool of blood. Game code reads where it is.
/// </summary>
public sealed class FigurePoint : Component
{
    /// <summary>The arm that carries it, if the game turns that arm itself.</summary>
    private FigureArm? arm;

    /// <summary>
    /// "muzzle" or another mark of what the near hand holds, a bone such as "torso", or a mark of a bone: "footFront.heel".
    /// </summary>
    public string At { get; set; } = "muzzle";

    /// <summary>The object turns with the bone; a muzzle then looks where the weapon points.</summary>
    public bool Turns { get; set; } = true;

    public override void Created()
    {
        arm = Node.GetAbove<FigureArm>();
        Node.GetAbove<FigureRenderer>()?.Add(this);
    }

    internal void Follow(Stance stance, Node figure)
    {
        (Vector2 at, float angle) = arm is null ? stance.Point(At) : arm.Point(At);
        Node sheet = arm?.Node ?? figure;
        Vector2 place = new Vector2(at.X, -at.Y) / PictureRenderer.UnitsPerWorld;
        if (ReferenceEquals(Node.Parent, sheet))
        {
            Node.LocalPosition = new(place, Node.LocalPosition.Z);
            if (Turns)
                Node.LocalRotation = Node.LocalRotation with { Z = angle };
            return;
        }
        Node.Place = sheet.ToWorld(place);
        if (Turns)
            Node.Angle = sheet.WorldScale.X < 0 ? sheet.Angle - angle : sheet.Angle + angle;
    }
}
