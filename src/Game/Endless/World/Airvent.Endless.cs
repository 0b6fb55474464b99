namespace Velbrand;

// A hero who runs automatically crawls through as soon as he reaches the mouth.
public sealed partial class Airvent
{
    private const float AtMouth = 1, BeforeMouth = 1.5f;

    private void Meet(QVPlayerControl runner)
    {
        // The floors of the tower are written at height 0 and attached where they belong.
        Vector2 shift = Node.Place - new Vector2(clingPosL.X + BeforeMouth, clingPosL.Y), mouth = clingPosL + shift, place = runner.Node.Place;
        if (place.X > Node.Place.X || place.X < mouth.X - AtMouth || MathF.Abs(place.Y - mouth.Y) > Step || runner.IsInAirVent || !runner.CanPlayerClimbBox())
            return;
        if (!runner.IsJumping && runner.IsGrounded)
            runner.StartAirVentMovement(new Vector3(endPosL + shift, runner.Node.Position.Z));
        else if (runner.IsJumping && runner.PlayerVelocity.Y <= 0)
            runner.TriggerJumpIfPlayerColldierWithAirvent();
    }
}
