namespace Velbrand;

/// <summary>The boss is beaten for now: he says his last words and leaves through the window. To all other code he counts as dead.</summary>
internal sealed class Fleeing(EnemyPatrol boss) : Airborne(boss)
{
    public override bool Sees => false;

    public override bool HoldsStill => true;
}
