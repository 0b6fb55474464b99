namespace Velbrand;

/// <summary>
/// A dog has the hero under it, and soon by the throat. It sees and hears nothing else. Whoever does not throw it off in time is dead;
/// whatever else happens to the dog, it lets go of him.
/// </summary>
internal sealed class Biting(EnemyPatrol dog, PlayerControl hero) : GuardDeed(dog)
{
    public override void Begin()
    {
        Guard.isEnemyPaused = true;
        DrawHero(behind: 1);
    }

    public override void Step()
    {
        StayInPlay();
        Guard.OfferWhileHeld();
    }

    /// <summary>Everybody sees the dog on top of him.</summary>
    private void DrawHero(int behind)
    {
        if (hero.skeletonRenderer is { } figure && Guard.skeletonAnimator is { } own)
            figure.Order = own.Order - behind;
    }

    protected override void End(bool isCutOff)
    {
        Guard.CancelLater(Guard.DogBiteCompleted);
        hero.InDogAttack = false;
        DrawHero(behind: 0);
    }
}
