namespace Velbrand;

// A current of air carries the hero, and the stick moves him to its sides: in its middle he would never get out.
public sealed partial class PlayerControl
{
    internal const string Floating = "Floating";
    private const float DriftSpeed = 10;

    internal bool IsCarriedByAir => inAirBlowerRoom && !isGrounded;

    public void SetAirBlowerAnimation()
    {
        // The clip of a shot or a blow says when it is over, and a hero who has stopped in mid-air does not float.
        if (isDead || isPaused || deed is Shooting or Blow || animator.State == Floating)
            return;
        animator.Fire(Floating);
    }

    /// <summary>One physics step.</summary>
    internal void Drift()
    {
        animator.Set(Speed, 0);
        if (movementDirection.X == 0)
            return;
        CheckAndFlip(movementDirection.X);
        rigidBody.Velocity = rigidBody.Velocity with { X = movementDirection.X * DriftSpeed };
    }
}
