namespace Velbrand;

// One thumb for leaps, one for shots.
public sealed partial class QVPlayerControl
{
    /// <param name="tappedPosition">In pixels. The middle of the screen belongs to the left thumb.</param>
    public void OnSingleTap(Vector2 tappedPosition)
    {
        if (tappedPosition.X <= (int)World.Screen.Size.X / 2)
            Leap();
        else if (!onFire && May(Allows.Shoot))
            CheckAndShootNearestEnemy(tappedPosition);
    }

    private void Leap()
    {
        if (deed is Lying lying)
            lying.LeapsNext = true;
        else if (deed is Leaping leap)
            leap.TurnSomersault();
        else if (May(Allows.Aim))
            StartJump(new(Ahead * jumpDistance, jumpHeight), Node.Place, jumpHeight, 0);
    }
}
