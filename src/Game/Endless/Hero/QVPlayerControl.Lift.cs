namespace Velbrand;

// The lift takes the hero as he comes, and lets him out running.
public sealed partial class QVPlayerControl
{
    /// <param name="cabin">Where the hero stands in the cabin.</param>
    public void EnterLift(Vector2 cabin, float seconds)
    {
        Do(new InLift(this));
        Node.MoveTo(cabin, seconds).Ease(Ease.Linear);
    }

    public void LeaveLift(Vector2 place)
    {
        Do(running);
        rigidBody.MoveTo(place);
        lastPosition = Node.Position;
        CheckForGround();
    }

    internal sealed class InLift(QVPlayerControl hero) : RunnerDeed(hero)
    {
        public override void Begin()
        {
            Hero.EndShot();
            Hero.DisableTargetLine();
            Hero.StopSteps();
            (Hero.rigidBody.Kind, Hero.rigidBody.Velocity) = (BodyKind.Kinematic, Vector2.Zero);
            Hero.IsFacingRight = true;
            Hero.ShowRun();
        }

        protected override void End(bool isCutOff) => Hero.rigidBody.Kind = BodyKind.Dynamic;
    }
}
