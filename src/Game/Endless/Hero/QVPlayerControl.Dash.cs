/*
 * Moves the hero in a straight line to a point, as a deed that takes the place of the one before.
 * StartDash begins it, Step steers it anew each time, and either Step or a call to onDashEnd hands
 * over to running.
 */
namespace Velbrand;

// A dash: straight to a point, as long as nothing is in the way.
public sealed partial class QVPlayerControl
{
    public bool CanDash() => !isShooting && May(Allows.Aim);

    public void StartDash(Vector2 jumpDirection, Vector2 finalJumpPosition)
    {
        if (IsPlayerFallDown)
            return;
        Do(new Dashing(this, finalJumpPosition));
        CheckAndFlip(jumpDirection.X);
    }

    /// <summary>The hero has arrived, or a wall, a door or a duct has stopped him.</summary>
    public void onDashEnd()
    {
        // A late call must not cut off the deed that came after the dash.
        if (isDashing)
            Do(running);
    }

    internal sealed class Dashing(QVPlayerControl hero, Vector2 goal) : Airborne(hero, goal)
    {
        private const float Speed = 150, Near = 1;

        private float before = float.PositiveInfinity;

        public override Allows Allows => Allows.Shoot | Allows.Catch;

        public override void Begin()
        {
            Hero.IsOnStaircases = false;
            Hero.animator.On = true;
            Hero.ResetAnimationTriggers();
            Hero.animator.Set("JumpVelocity", 0);
            Sound.Play("sfx_herodash", Sound.AnyPitch);
            Mission?.enemyController.DisableStealthKillStabButton();
            if (Hero.Clips?.Dash is { } dash)
                Hero.animator.Fire(dash);
        }

        public override void Step()
        {
            Vector2 way = Goal - Hero.Node.Place;
            float left = way.Length();
            // Getting no nearer means that he is blocked or past the goal.
            if (left < Near || left >= before)
            {
                Done();
                return;
            }
            before = left;
            // Slows the last stretch so that he does not overshoot: with steps of 0.02 s and 2
            // units left, the speed is 100, not 150.
            Hero.rigidBody.Velocity = way / MathF.Max(left / Speed, Hero.World.Time.StepLength);
        }

        protected override void End(bool isCutOff) => Hero.rigidBody.Velocity = Vector2.Zero;
    }
}
