namespace Velbrand;

/// <summary>A shot has hit the hero: he staggers, and whatever he was about to do is over.</summary>
internal sealed class Staggering(PlayerControl hero) : Deed(hero)
{
    public override Allows Allows => Allows.Offers | Allows.Bite;

    public override void Begin()
    {
        Hero.Animator.Reset(PlayerControl.GoToIdle);
        Play("BulletImpact");
        Hero.rigidBody.Velocity = Vector2.Zero;
    }

    public void Finish() => Done();

    protected override void End(bool isCutOff)
    {
        if (!isCutOff)
            Hero.SetIdleState();
        // The hero may have been hit before his landing had begun.
        Hero.MeetBoss();
    }
}
