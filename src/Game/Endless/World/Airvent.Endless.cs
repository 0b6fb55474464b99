namespace Velbrand;

// Who runs by himself crawls through as soon as he reaches the mouth.
public sealed partial class Airvent
{
    private const float AtMouth = 1;

    private void Meet(QVPlayerControl runner)
    {
        Vector2 place = runner.Node.Place;
        if (place.X > Node.Place.X || runner.IsInAirVent || !runner.CanPlayerClimbBox())
            return;
        if (runner.IsJumping)
        {
            if (MathF.Abs(place.Y - clingPosL.Y) <= Step && place.X >= clingPosL.X - AtMouth && runner.PlayerVelocity.Y <= 0)
                runner.TriggerJumpIfPlayerColldierWithAirvent();
            return;
        }
        if (runner.IsGrounded && MathF.Abs(place.Y - clingPosL.Y) <= Step && place.X >= clingPosL.X - AtMouth)
            runner.StartAirVentMovement(new Vector3(endPosL, runner.Node.Position.Z), Vector3.Zero, false, false);
    }
}
