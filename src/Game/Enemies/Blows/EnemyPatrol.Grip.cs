namespace Velbrand;

// In the middle of a blow or a bite he may be killed, felled, put to sleep or taken away: whom he had hold of is free then.
public sealed partial class EnemyPatrol
{
    internal void LetGoOfHero()
    {
        if (player is not { isDead: false } hero)
            return;
        bool bites = deed is Biting;
        if (deed is not StrikingHero && !bites && (IsDog || !enemykickedPlayer))
            return;
        if (bites)
            GoOn(deed);
        End<StrikingHero>();
        if (hero.enemyKicked == this)
        {
            hero.GetUpWithDelay(1);
            return;
        }
        // The blow has not met him yet.
        hero.StoodBack();
    }
}
