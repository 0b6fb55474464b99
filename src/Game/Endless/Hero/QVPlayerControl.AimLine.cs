namespace Velbrand;

// The red line from the hero's barrel to his target, or to where a shot without one would end. In a leap his arm follows the target.
public sealed partial class QVPlayerControl
{
    private const float FarInLeap = 60, FarOnFoot = 20, ArmTime = 0.04f, Shoulder = 1.6f;

    /// <summary>The muzzle, and a point ahead of it.</summary>
    public Node? GunDirectionStartObject, GunDirectionObject;

    /// <summary>Where the line ends.</summary>
    public Vector3 lineEndPosition;

    private AimLine? line;
    private float armAngle, armSpeed;

    private Vector2 Muzzle => GunDirectionStartObject?.Place ?? Middle;

    private Vector2 BarrelWay => GunDirectionObject is { } ahead && ahead.Place != Muzzle ? Vector2.Normalize(ahead.Place - Muzzle) : new(Ahead, 0);

    private void DrawLine()
    {
        if (deed is Climbing or Crawling or Lying or Staggering)
        {
            DisableTargetLine();
            return;
        }
        if (IsJumping && !isShooting)
        {
            TargetObjects();
            FollowWithArm();
        }
        Vector2 from = Muzzle, to = shootTargetPos != default ? new(shootTargetPos.X, shootTargetPos.Y)
            : IsJumping ? EndOfShot(from, BarrelWay)
            : from + new Vector2(FarOnFoot * Ahead, 0);
        lineEndPosition = new(to, Node.Position.Z);
        (line ??= new AimLine(AimLine.Danger) { Start = 0.1f }).Show(from, to);
    }

    private void DisableTargetLine()
    {
        line?.Remove();
        line = null;
    }

    private Vector2 EndOfShot(Vector2 from, Vector2 way) =>
        World.Physics.Find(Probe.Ray(from, way, FarInLeap), Layers.Ground, out Hit hit) ? hit.Point : from + way * FarInLeap;

    /// <summary>The arm swings to the next target; it does not jump there.</summary>
    private void FollowWithArm()
    {
        float angle = shootTargetPos == default ? 0 : AngleTo(shootTargetPos);
        animator.Aim = armAngle = Maths.Follow(armAngle, angle, ref armSpeed, ArmTime, World.Time.StepLength);
    }

    private float AngleTo(Vector3 place) => Aiming.Angle(Middle + new Vector2(0, Shoulder), new(place.X, place.Y));
}
