namespace Velbrand;

// The gunman's gun follows the hero, also through the air: slowly while the gunman waits, at once when he shoots.
public sealed partial class QVEnemyPatrol
{
    private const float Unhurried = 0.07f, AtOnce = 0.02f, Lowest = -60, Highest = 70;

    private float armAngle, armSpeed;

    private void FollowWithArm()
    {
        if (!animator.On)
            return;
        float angle = 0;
        if (deed is Shooting)
            angle = AngleTo(new(playerShootPosition.X, playerShootPosition.Y));
        else if (isPlayerVisible && Hero is { } hero && hero.Node.Place.X > Node.Place.X == IsFacingRight)
            angle = AngleTo(hero.bounds.Centre);
        animator.Aim = armAngle = Maths.Follow(armAngle, angle, ref armSpeed, deed is Shooting ? AtOnce : Unhurried, World.Time.Delta);
    }

    private float AngleTo(Vector2 place) => Math.Clamp(Aiming.Angle(GunOrigin, place), Lowest, Highest);
}
