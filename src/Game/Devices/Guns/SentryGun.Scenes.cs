/*
 * Gives scenes direct control of the gun: the bobbing arrow, sounds, the look of the base and the
 * failed mission. The two arrow methods pass each other to MoveArrow as the next step, so one call
 * keeps the arrow swinging until it is hidden or HackBegins drops it.
 */
namespace Velbrand;

// For levels and animations that control a sentry gun directly.
public sealed partial class SentryGun
{
    private const float Bob = 2, BobTime = 0.2f;

    /// <summary>Points at the gun until it is hacked.</summary>
    public Node? Arrow;

    private Tween? arrowTween;

    public void animateTutorialArrow() => MoveArrow(-Bob, reverseAnimateTutorialArrow);

    public void reverseAnimateTutorialArrow() => MoveArrow(Bob, animateTutorialArrow);

    public void DisableDestroyEffect()
    {
        sentryGunBase?.Active = true;
        destroyEffect?.Active = false;
        destoryedBase?.Active = false;
    }

    public void SetSentryGunHackParameters() => TurnToHero();

    public void playAlarmSound() => Sound.Loop("sfx_alarm");

    public void stopAlarmSound() => SoundManager.Instance.Stop("sfx_alarm");

    public void PlayPlayerFallDownSound() => Sound.Play("sfx_body_hit_floor", Sound.AnyPitch);

    public void ShowMissionFailedScreen() => Mission?.LevelFailed();

    public void CountDownTimerFinished() => Mission?.LevelFailed();

    protected override void HackBegins(LevelManager mission)
    {
        Arrow?.Active = false;
        Arrow = null;
        arrowTween?.Destroy();
    }

    private void MoveArrow(float up, Action next)
    {
        // Ends a bob that is still running, so that two never move the arrow at once. A step
        // counts from the arrow's present place: 2 down in 0.2 seconds, then 2 up.
        arrowTween?.Destroy();
        if (Arrow is { IsShown: true } arrow)
            arrowTween = arrow.MoveLocalTo(arrow.LocalPosition + new Vector3(0, up, 0), BobTime).Then(next);
    }
}
