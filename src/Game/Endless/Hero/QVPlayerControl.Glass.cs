namespace Velbrand;

// The hero stands so close to a pane that his gun would poke through it: he steps back and shoots from there.
public sealed partial class QVPlayerControl
{
    private const float TooNear = 4, Back = 6, BackTime = 0.3f, Wall = 2;

    private Tween? playerTween;

    private bool IsSteppingBack => playerTween is not null;

    /// <summary>Ends the step back, as anything else that happens to the hero does.</summary>
    public void stopPlayerTween()
    {
        playerTween?.Destroy();
        playerTween = null;
    }

    private bool StepBackFromGlass()
    {
        if (IsJumping || !isGrounded || !World.Physics.Find(Probe.Ray(Middle, new(Ahead, 0), TooNear), Layers.Ground, out Hit pane)
            || pane.Node.GetAbove<GlassScattering>() is not { glassBroken: false })
            return false;
        float far = World.Physics.Find(Probe.Ray(Middle, new(-Ahead, 0), Back + Wall), Layers.Ground, out Hit wall) ? wall.Distance - Wall : Back;
        rigidBody.Velocity = Vector2.Zero;
        animator.Fire("StepBack");
        playerTween = Node.MoveTo(Node.Place - new Vector2(Ahead * MathF.Max(0, far), 0), BackTime).Then(ShootEnemyWithDelay);
        return true;
    }

    /// <summary>The step back is done.</summary>
    private void ShootEnemyWithDelay()
    {
        playerTween = null;
        Shoot();
    }
}
