namespace Velbrand;

// A guard in the middle of a blow or a bite may be killed, felled, put to sleep or taken away. His victim is free then.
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
        // The blow has not hit the hero yet.
        hero.StoodBack();
    }
}
