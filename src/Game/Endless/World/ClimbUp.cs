namespace Velbrand;

/// <summary>
/// The left side of a step as high as the hero. When he runs into it he climbs it; when he flies against it he catches its edge, which
/// behind a hole saves him from the floor below.
/// </summary>
public sealed class ClimbUp : Component
{
    /// <summary>Height above the foot of the step.</summary>
    public float height = 6;

    private const float Level = 1, Before = 1.6f, OverEdge = 1.5f;

    /// <summary>The hero catches no edge below his knees, and none before he sinks: a somersault might still take him over it.</summary>
    private const float Knees = 1.5f, Sinks = -12;

    public override void TouchBegan(in Contact contact) => Meet(contact);

    public override void TouchStayed(in Contact contact) => Meet(contact);

    private void Meet(in Contact contact)
    {
        if (contact.Runner() is not { } runner || !runner.CanPlayerClimbBox())
            return;
        (float x, float y, float z) = (Node.Place.X, Node.Place.Y, runner.Node.Position.Z);
        Vector3 top = new(x + OverEdge, y + height, z), foot = new(x - Before, y, z);
        float above = runner.Node.Place.Y - y;
        if (!runner.IsJumping && runner.IsGrounded && MathF.Abs(above) <= Level)
            runner.StartAirVentMovement(top, foot, boxJump: true);
        else if (runner.IsJumping && runner.PlayerVelocity.Y < Sinks && above > 0 && above < height - Knees)
            runner.ClingTo(top, foot);
    }
}
