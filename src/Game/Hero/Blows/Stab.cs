namespace Velbrand;

/// <summary>
/// The hero strikes with the knife, or with the blade in his shoe. The boss answers it, and the hero is within his reach until he has landed
/// again.
/// </summary>
internal abstract class Stab(PlayerControl hero) : Blow(hero)
{
    private bool awaitsBoss;

    private static EnemyController? Director => LevelManager.Instance?.enemyController;

    public override void Step()
    {
        if (awaitsBoss && Enemy is not { isEnemyDied: false, vantrelJumpingAway: true })
            Done();
    }

    /// <summary>Called by the clip of the blow at the boss, who sees it coming.</summary>
    public void MeetBoss()
    {
        if (Enemy is not { IsBoss: true } boss || HasLanded)
            return;
        GiveTimers();
        Director?.CheckAndAlertAllEnemiesInTheFloor(boss);
        if (Hero.StrikesWithBlade)
            boss.KickEnemyWithShoeKnife(Hero.WoundWithShoe(HitBy.Blade));
        else
            boss.VantrelStabbedByPlayer();
        Director?.ShootBulletAfterStabAction();
    }

    public override void Land()
    {
        if (HasLanded || awaitsBoss)
            return;
        GiveTimers();
        if (Enemy is { IsBoss: true } boss)
        {
            awaitsBoss = true;
            StrikeBoss(boss);
            return;
        }
        if (Enemy is { } victim)
            Hurt(victim);
        Director?.UpdateEnemiesTurn();
        Director?.ShootBulletAfterStabAction();
        HasLanded = true;
        Hero.playerKickedEnemy = false;
        Hero.rigidBody.Velocity = Vector2.Zero;
        AfterLanding();
    }

    protected virtual void StrikeBoss(EnemyPatrol boss) => Hero.BeIdle();

    protected virtual void Hurt(EnemyPatrol victim)
    {
        if (!Hero.inCombatMode)
            victim.AlertCurrentEnemy(false);
        Director?.CheckAndAlertAllEnemiesInTheFloor(victim);
        if (Hero.StrikesWithBlade)
            victim.KickEnemyWithShoeKnife(Hero.WoundWithShoe(HitBy.Blade));
        else
            victim.CheckAndDie(Hero.WoundWith(Constants.KNIFE, Hero.GetStabAttackDamage(), HitBy.Blade, DeathClip.Knife));
    }

    protected virtual void AfterLanding()
    {
        Done();
        Hero.BeIdle();
    }
}
