/*
 * Moves the helicopter smoothly towards followPos, leans it by its speed and turns the gun. While
 * canMove holds, followPos is renewed from the hero each time; otherwise it keeps the place set
 * beside the building. The drawn picture is placed last, from the new position.
 */
namespace Velbrand;

// How the helicopter moves, after everything else has moved.
public sealed partial class Chopper
{
    private const float Height = 48.3f, MostTilt = 30;

    /// <summary>Where the gun aims while the helicopter waits.</summary>
    private static readonly Vector3 rest = Vector3.Normalize(new Vector3(0.5f, 0.7f, 0.7f));

    /// <summary>
    /// Maths.Follow updates these speeds by reference, so they must last from frame to frame.
    /// </summary>
    private Vector3 followPos, followVelocity, gunRotationSpeed;
    private float chopperRotationSpeed;
    /// <summary>From the hero to the gun.</summary>
    private Vector3 aim = rest;

    public override void LateFrame()
    {
        if (canUpdate && !IsFighting && playerCharacter is { } hero)
            Fly(hero);
        // Runs during a fight or a freeze too, when Fly is skipped.
        ShowInDepth();
    }

    private void Fly(PlayerControl hero)
    {
        Vector3 place = Node.Position;
        // While the hero is in the air the target height is the helicopter's own, so it does not
        // bob with his jumps.
        if (canMove)
            followPos = new Vector3(hero.Node.Place.X, hero.IsGrounded ? hero.Node.Place.Y + Height : place.Y, place.Z);
        float time = World.Time.Delta;
        Node.Position = Maths.Follow(place, followPos, ref followVelocity, 2.5f, time);
        // Brings the angle to between -180 and 180, so 350 counts as -10 and the helicopter levels
        // out the short way.
        float tilt = MathF.IEEERemainder(Node.Angle, 360);
        // A speed of 12 to the right asks for -12 degrees; 45 asks for only -30.
        Node.Angle = Maths.Follow(tilt, Math.Clamp(-followVelocity.X, -MostTilt, MostTilt), ref chopperRotationSpeed, 0.5f, time);
        if (leftGun is not null)
            AimGunAtPlayer(leftGun);
    }

    public void AimGunAtPlayer(Node gunTransform)
    {
        Vector3 wanted = rest;
        // The barrel hangs under the helicopter's nose.
        var mount = new Vector3(bulletPos is null ? gunTransform.Place : Muzzle, gunTransform.Position.Z + BeforeTheMountain);
        // Equal places are left out, because normalizing a zero vector gives NaN, which would then
        // stay in aim.
        if (canMove && playerCharacter is { } hero && mount - hero.Node.Position is var way && way != Vector3.Zero)
        {
            way = Vector3.Normalize(way);
            wanted = Vector3.Normalize(new Vector3(Math.Clamp(way.X, -0.85f, 0.85f), Math.Clamp(way.Y, 0.65f, 0.75f), way.Z));
        }
        // Smoothing can leave aim shorter than 1, hence the division by its length before Asin. At
        // rest the angles are about 39 up and 36 sideways.
        aim = Maths.Follow(aim, wanted, ref gunRotationSpeed, 0.35f, World.Time.Delta);
        (float flat, float up) = (MathF.Atan2(aim.X, aim.Z), MathF.Asin(Math.Clamp(aim.Y / aim.Length(), -1, 1)));
        gunTransform.Rotation = new Vector3(float.RadiansToDegrees(-up), float.RadiansToDegrees(flat), 0);
        // The visible barrel is drawn pointing to the left.
        if (bulletPos?.Parent is { } barrel && barrel != gunTransform)
            barrel.Angle = float.RadiansToDegrees(MathF.Atan2(aim.Y, aim.X));
    }
}
