/*
 * Keeps the arrow bobbing: each stroke, when it ends, starts the opposite one through MoveArrow,
 * until hackPadArrow is gone or not shown.
 */
namespace Velbrand;

// The arrow of the lesson bobs up and down: slightly by its own measure, or far.
public sealed partial class EventSource
{
    private Tween? arrowTween;

    public void animateTutorialArrow() => MoveArrow(-0.2f, 0.4f, reverseAnimateTutorialArrow);

    public void reverseAnimateTutorialArrow() => MoveArrow(0.2f, 0.4f, animateTutorialArrow);

    public void AnimateArrow() => MoveArrow(-10, 0.2f, ReverseArrow);

    public void ReverseArrow() => MoveArrow(10, 0.2f, AnimateArrow);

    public void disbaleArrowForWeaponUnlockTutorial()
    {
        playerOnCol = false;
        if (hackPadArrow is not { IsShown: true } arrow || triggerIcon is not { CanClickableInTrigger: true })
            return;
        arrow.Active = false;
        // Without the reference the next stroke returns at once, which ends the bobbing.
        hackPadArrow = null;
    }

    private void MoveArrow(float way, float seconds, Action next)
    {
        if (hackPadArrow is not { IsShown: true } arrow)
            return;
        // Ends the stroke under way, so that two loops do not pull the same arrow.
        arrowTween?.Destroy();
        arrowTween = arrow.MoveLocalTo(arrow.LocalPosition + new Vector3(0, way, 0), seconds).Then(next);
    }
}
