namespace Velbrand;

/// <summary>
/// Draws a door that swings. Shut, only its edge is visible; the farther it turns, the more of its face shows, on the side to which it opens.
/// </summary>
public sealed class DoorLeaf : Component
{
    private const float Least = 0.3f;

    /// <summary>The object that turns with the door.</summary>
    public Node panel = null!;
    /// <summary>The two looks of the drawing.</summary>
    public Node shut = null!, open = null!;

    private float shown;

    public override void LateFrame()
    {
        float turn = MathF.Sin(panel.LocalRotation.Y * MathF.PI / 180);
        if (turn == shown)
            return;
        shown = turn;
        bool isOpen = MathF.Abs(turn) > Least;
        shut.Active = !isOpen;
        open.Active = isOpen;
        open.Scale = new Vector3(MathF.Abs(turn), 1, 1);
        Node.Scale = new Vector3(turn > 0 ? -1 : 1, 1, 1);
    }
}
