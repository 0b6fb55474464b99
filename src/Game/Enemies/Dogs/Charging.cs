namespace Velbrand;

/// <summary>A dog runs at the hero, until it touches him, has lost him or is at the end of its way.</summary>
internal sealed class Charging(EnemyPatrol dog) : GuardDeed(dog)
{
    public override bool Stands => false;

    public override void Step()
    {
        StayInPlay();
        GoAbout();
    }
}
