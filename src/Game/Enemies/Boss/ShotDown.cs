namespace Velbrand;

/// <summary>A burst has hit the boss in the air: he falls to the floor, and his pose is frozen until he lands.</summary>
internal sealed class ShotDown(EnemyPatrol boss, Wound wound) : Airborne(boss)
{
    public Wound Wound { get; } = wound;

    public override bool HoldsStill => true;

    public override void Step() => StayInPlay();

    public override void Drop()
    {
        base.Drop();
        Guard.animator.On = false;
    }

    public override void Arrive(bool atHero)
    {
        base.Arrive(atHero);
        Guard.animator.On = true;
    }

    protected override void End(bool isCutOff) => Guard.animator.On = true;
}
