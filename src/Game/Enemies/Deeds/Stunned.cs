/*
 * Freezes the guard's animator until enough frame time has passed or another deed cuts the stun
 * off.
 */
namespace Velbrand;

/// <summary>The umbrella gun has frozen the guard in his pose.</summary>
internal sealed class Stunned(EnemyPatrol guard, int seconds) : GuardDeed(guard)
{
    public float Passed { get; private set; }

    public override bool MayHang => true;

    public override void Begin()
    {
        Guard.animator.On = false;
        Guard.EnableCriticalHitTextPopUp(LocalizationManager.Instance.GetText("uiStunned"));
    }

    public override void Step()
    {
        Guard.CheckAndEnableStealthKillStabButton(Guard.isPlayerVisible);
        // With 3 seconds and steps of 0.5, Passed reaches 3.5 before this holds.
        if (Passed > seconds)
            Done();
        else
            Passed += Guard.World.Time.Delta;
    }

    protected override void End(bool isCutOff)
    {
        Guard.animator.On = true;
        // Cut off, the guard goes on with the new deed instead.
        if (!isCutOff)
            Guard.GoOnAfterStun();
    }
}
