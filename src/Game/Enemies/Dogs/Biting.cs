namespace Velbrand;

/// <summary>
/// A dog has the hero under it, and soon by the throat. It sees and hears nothing else. If the player does not throw it off in time, the hero is
/// dead. Anything else that happens to the dog makes it let go of him.
/// </summary>
internal sealed class Biting(EnemyPatrol dog, PlayerControl hero) : GuardDeed(dog)
{
    public override bool HoldsStill => true;

    public override void Begin()
    {
        DrawHero(behind: 1);
    }

    public override void Step() => StayInPlay();

    /// <summary>The dog is drawn on top of the hero.</summary>
    private void DrawHero(int behind)
    {
        if (hero.skeletonRenderer is { } figure && Guard.skeletonAnimator is { } own)
            figure.Order = own.Order - behind;
    }

    protected override void End(bool isCutOff)
    {
        Guard.CancelLater(Guard.DogBiteCompleted);
        // The next tap must not throw off a dog that has gone.
        if (hero.deed is Lying lying)
            lying.IsBitten = lying.IsAtThroat = false;
        DrawHero(behind: 0);
    }
}
