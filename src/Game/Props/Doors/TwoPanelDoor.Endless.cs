/*
 * Plays the hero's door animation first and opens the door a moment later, through Push or Bash,
 * which both end in TransitionState.
 */
namespace Velbrand;

// The endless mode: a shut door that swings does not stop a running hero.
public sealed partial class TwoPanelDoor
{
    private const float PushDelay = 0.15f, BashDelay = 0.4f;

    private static QVPlayerControl? Runner => LevelManager.Instance?.qvPlayerController;

    /// <summary>The hero kicks the door open.</summary>
    public void OpenDoorInEndLessMode()
    {
        if (Runner is not { } runner || IsLater(Bash))
            return;
        runner.TriggerDoorAnimation(Node.Position.X);
        Later(BashDelay, Bash);
    }

    private void MeetRunningHero()
    {
        // The last test drops a hero who faces away: at x 8 before a door at 10 he must face
        // right.
        if (!isSingleDoor || isOpen || doorInTransition || IsLater(Push) || IsLater(Bash)
            || Runner is not { IsGrounded: true, IsJumping: false } runner
            || runner.IsFacingRight != runner.Node.Position.X <= Node.Position.X)
            return;
        runner.TriggerDoorAnimation(Node.Position.X);
        Later(PushDelay, Push);
    }

    private void Push() => OpenFor(isBashed: false);

    private void Bash() => OpenFor(isBashed: true);

    private void OpenFor(bool isBashed)
    {
        // TransitionState reads both fields for the sound and the speed, so they are set before
        // the call.
        isDoorBashed = isBashed;
        duration = HeroTime;
        TransitionState(true, (Runner?.Node ?? Node).Position.X, false);
    }
}
