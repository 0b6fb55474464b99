namespace Velbrand;

/// <summary>The boss has come in and stands before the hero. He says some words first; the fight begins when he has finished.</summary>
internal sealed class Challenging(EnemyPatrol boss) : OnDuty(boss)
{
    public override bool HoldsStill => true;
}
