namespace Velbrand;

/// <summary>
/// Jitters the camera for a moment when something explodes, hits or lands, and puts it back where it was. A request during a shake
/// changes how strong it is, and becomes a shake of its own afterwards.
/// </summary>
public sealed class CameraShake : Component
{
    private float time, amount, speed, left;
    private bool isDeep, isAsked, isShaking;
    private Vector3 home, target;

    /// <summary>A character shoots or is hit.</summary>
    internal static void Hit() => Ask(0.07f, 0.2f);

    /// <summary>A device is shot at, or breaks.</summary>
    internal static void Crash() => Ask(0.2f, 0.4f);

    internal static void Blast() => Ask(0.4f, 0.4f);

    /// <param name="shakeAmount">How far the camera strays.</param>
    /// <param name="is3Dshake">The camera also moves in depth.</param>
    public void CamShakeEffect(float shakeTime, float shakeAmount, float shakeSpeed, bool is3Dshake)
    {
        (time, amount, speed, isDeep) = (shakeTime, shakeAmount, shakeSpeed, is3Dshake);
        isAsked = true;
    }

    /// <summary>The camera has moved on, and jitters around its new place from now on.</summary>
    internal void GoAlong(Vector3 way) => (home, target) = (home + way, target + way);

    public override void EachFrame()
    {
        if (isAsked && !isShaking)
        {
            (isAsked, isShaking) = (false, true);
            left = time;
            home = target = Node.Position;
            Shake();
        }
        if (isShaking)
            Shake();
    }

    private static void Ask(float seconds, float amount) =>
        LevelManager.Instance?.cameraController?.cameraShake?.CamShakeEffect(seconds, amount, 100, is3Dshake: true);

    private void Shake()
    {
        if (left <= 0)
        {
            Node.Position = home;
            isShaking = false;
            return;
        }
        if (Vector3.Distance(Node.Position, target) <= amount)
            target = Stray();
        Node.Position = Maths.Mix(Node.Position, target, World.Time.Delta * speed);
        left -= World.Time.Delta;
    }

    private Vector3 Stray()
    {
        Vector3 to = home + amount * PointInBall();
        return isDeep ? to : to with { Z = Node.Position.Z };
    }

    private Vector3 PointInBall()
    {
        while (true)
        {
            Random random = World.Random;
            Vector3 point = 2 * new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) - Vector3.One;
            if (point.LengthSquared() <= 1)
                return point;
        }
    }
}
