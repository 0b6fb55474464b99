/*
 * Delays a shot while an unbroken pane is close in front of the hero. StepBackFromGlass returns
 * true when it has taken over the shot: the deed it starts slides him back and then shoots by
 * itself.
 */
namespace Velbrand;

// The hero stands so close to a pane that his gun would poke through it: he steps back and shoots from there.
public sealed partial class QVPlayerControl
{
    private bool StepBackFromGlass()
    {
        const float tooNear = 4, back = 6, beforeWall = 2;
        if (IsJumping || !isGrounded || !World.Physics.Find(Probe.Ray(Middle, new(Ahead, 0), tooNear), Layers.Ground, out Hit pane)
            || pane.Node.GetAbove<GlassScattering>() is not { glassBroken: false })
            return false;
        // Keeps 2 units clear of a wall behind him: a wall at 5 leaves 3 units to go, one at 1
        // gives -1, which becomes 0 below.
        float far = World.Physics.Find(Probe.Ray(Middle, new(-Ahead, 0), back + beforeWall), Layers.Ground, out Hit wall) ? wall.Distance - beforeWall : back;
        Do(new SteppingBack(this, MathF.Max(0, far)));
        return true;
    }

    internal sealed class SteppingBack(QVPlayerControl hero, float far) : RunnerDeed(hero)
    {
        private const float Time = 0.3f;

        private Tween? way;

        public override Allows Allows => Allows.Aim | Allows.Stagger | Allows.KnockDown | Allows.Catch;

        public override bool IsBrief => true;

        public override void Begin()
        {
            Hero.rigidBody.Velocity = Vector2.Zero;
            Hero.animator.Fire("StepBack");
            way = Hero.Node.MoveTo(Hero.Node.Place - new Vector2(Hero.Ahead * far, 0), Time).Then(Shoot);
        }

        protected override void End(bool isCutOff) => way?.Destroy();

        private void Shoot()
        {
            // Running has to be the deed again before the shot, or the shot would fall into this
            // one.
            Done();
            Hero.Shoot();
        }
    }
}
