/*
 * Puts a gunman to sleep as a deed of his own. InjectedByPoisonDart starts Asleep unless he is
 * dead or already down, or there is no hero. Begin makes him collapse and gives the same number of
 * seconds to the shrinking bar and to WakeUp, so the bar is empty when he rises.
 */
namespace Velbrand;

// A dart puts the gunman to sleep, and the bar over him shows for how long. Until then he stops nobody, and nobody aims at him.
public sealed partial class QVEnemyPatrol
{
    public Node? DartTimer, dartFillBar;

    public void InjectedByPoisonDart()
    {
        if (!isEnemyDied && !IsEnemyFallDown && Hero is { } hero)
            Do(new Asleep(this, hero));
    }

    public void OnEnemyStandAfterPoisonDartAttack() => OnEnemyStand();

    internal sealed class Asleep(QVEnemyPatrol gunman, QVPlayerControl hero) : GunmanDeed(gunman)
    {
        private static readonly Vector3 full = new(3, 1, 1), empty = new(0, 1, 1);

        /// <summary>How the gunman lies.</summary>
        public float Pose { get; } = hero.IsFacingRight == gunman.IsFacingRight ? FromFace : FromBack;

        public override void Begin()
        {
            Gunman.animator.On = true;
            Gunman.animator.Fire("Collapse");
            float seconds = hero.GetDamageCount(Constants.POISON_DART);
            ShowTimer(true);
            Gunman.dartFillBar?.Scale = full;
            Gunman.dartFillBar?.ScaleTo(empty, seconds).Ease(Ease.Linear);
            Run(WakeUp(seconds));
        }

        /// <summary>
        /// WakeUp hides the timer too, but a sleep that is cut off never gets that far. Hiding it
        /// here brings the health points back in both cases.
        /// </summary>
        protected override void End(bool isCutOff) => ShowTimer(false);

        private IEnumerator<Wait> WakeUp(float seconds)
        {
            const int fromSleep = 2;
            yield return seconds;
            ShowTimer(false);
            // Pose says which way he lies, and adding 2 picks the matching way to rise from sleep.
            Gunman.Rise(Pose + fromSleep);
        }

        private void ShowTimer(bool isOn)
        {
            Gunman.HealthPointsBg?.Active = !isOn;
            Gunman.DartTimer?.Active = isOn;
        }
    }
}
