namespace Velbrand;

// A roll on foot: for a moment the hero is faster.
public sealed partial class PlayerControl
{
    private const string RunState = "RunState";

    public void StartRollOver()
    {
        if (inRollState)
            return;
        inRollState = true;
        maxSpeed = 30;
        animator.Set(RunState, weaponType == WeaponType.UmbrellaGun ? 1 : -1);
        Later(1.455f, EndRollOver);
    }

    public void EndRollOver()
    {
        inRollState = false;
        maxSpeed = 25;
        animator.Set(RunState, 0);
    }
}
