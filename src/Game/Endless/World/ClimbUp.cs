namespace Velbrand;

/// <summary>The left side of a step that is as high as he is: who runs into it climbs it.</summary>
public sealed class ClimbUp : Component
{
    /// <summary>From the foot of the step.</summary>
    public float height = 6;

    private const float Level = 1, Before = 1.6f, OverEdge = 1.5f;

    public override void TouchBegan(in Contact contact) => Meet(contact);

    public override void TouchStayed(in Contact contact) => Meet(contact);

    private void Meet(in Contact contact)
    {
        if (contact.Runner() is not { } runner || !runner.CanPlayerClimbBox() || runner.IsJumping || !runner.IsGrounded
            || MathF.Abs(runner.Node.Place.Y - Node.Place.Y) > Level)
            return;
        (float x, float y, float z) = (Node.Place.X, Node.Place.Y, runner.Node.Position.Z);
        runner.StartAirVentMovement(new(x + OverEdge, y + height, z), new(x - Before, y, z), boxJump: true);
    }
}
