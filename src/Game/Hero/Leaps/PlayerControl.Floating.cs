namespace Velbrand;

// A current of air carries the hero, and the stick moves him to its sides: in its middle he would never get out.
public sealed partial class PlayerControl
{
    internal const string Floating = "Floating";
    private const float DriftSpeed = 10;

    internal bool IsCarriedByAir => inAirBlowerRoom && !isGrounded;

    public void SetAirBlowerAnimation()
    {
        // Whatever else the hero does beside the column, such as climbing over an edge, has clips of its own.
        if (deed is OnFoot or Leaping or Falling or Lying && animator.State != Floating)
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
