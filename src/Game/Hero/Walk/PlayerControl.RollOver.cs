namespace Velbrand;

// A roll on foot: for a moment the hero is faster.
public sealed partial class PlayerControl
{
    internal const string RunState = "RunState";

    public void StartRollOver()
    {
        if (onFoot.IsRolling)
            return;
        onFoot.IsRolling = true;
        maxSpeed = 30;
        animator.Set(RunState, weaponType == WeaponType.UmbrellaGun ? 1 : -1);
        Later(1.455f, EndRollOver);
    }

    public void EndRollOver()
    {
        onFoot.IsRolling = false;
        maxSpeed = 25;
        animator.Set(RunState, 0);
    }
}
