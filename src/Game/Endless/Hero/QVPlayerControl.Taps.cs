namespace Velbrand;

// One thumb for leaps, one for shots.
public sealed partial class QVPlayerControl
{
    private bool leapsWhenUp;

    /// <param name="tappedPosition">In pixels. The middle of the screen belongs to the left thumb.</param>
    public void OnSingleTap(Vector2 tappedPosition)
    {
        if (tappedPosition.X <= (int)World.Screen.Size.X / 2)
            Leap();
        else if (!isShooting && !onFire && !IsBusy && !IsSteppingBack)
            CheckAndShootNearestEnemy(tappedPosition);
    }

    private void Leap()
    {
        // The hero flips up right in front of the gunman who kicked him: a tap already counts while he lies.
        leapsWhenUp |= fallDown;
        if (isDashing || IsBusy)
            return;
        if (!IsJumping)
        {
            canDoubleJump = true;
            StartJump(new(Ahead * jumpDistance, jumpHeight), Node.Place, jumpHeight, 0);
        }
        else if (canDoubleJump)
            SetSomerSaultJumpInAir();
    }
}
