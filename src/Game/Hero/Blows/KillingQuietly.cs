namespace Velbrand;

/// <summary>A silent kill from behind: the hero steps up to a guard who has not noticed him, and each kind of guard dies in its own way.</summary>
internal sealed class KillingQuietly(PlayerControl hero, EnemyPatrol enemy) : Blow(hero)
{
    public override EnemyPatrol Enemy => enemy;

    /// <summary>The hero will kick the guard over the edge before him.</summary>
    public bool IsKick { get; init; }

    public override bool IsStab => false;

    protected override bool HoldsTimers => false;

    /// <summary>Big guards strike back.</summary>
    public override Allows Allows => Allows.KnockDown;

    public void Strike()
    {
        Hero.StopSneakWalk();
        EnemyAttackBehaviour victim = enemy.enemyBehaviour;
        bool isAtWall = victim.IsNormalEnemyType() && victim.CheckForGroundForStealthAttackNearWall();
        Hero.cinematicEffectIndex = isAtWall ? 5 : Hero.World.Random.Next(1, 7);
        Play(victim.IsNormalEnemyType()
            ? Hero.QuietKill switch { QuietKill.Stab => "FirstCinematicEffect", QuietKill.Split => "SecondCinematicEffect", _ => "ThirdCinematicEffect" }
            : victim.IsEnemyOslanType() ? "OslanCinematicEffect"
            : victim.IsEnemyBazookaType() ? "BazookaCinematicEffect"
            : victim.IsEnemyHadrikType() ? "HadrikCinematicEffect"
            : enemy.IsBoss ? "KnifeGroundAttack" : "FirstCinematicEffect");
        PlayerControl.Report("knife_usage");
        PlayerControl.PlaySteadily("sfx_stealth_kill");
    }

    /// <summary>The boss does not die from it.</summary>
    public override void Land()
    {
        if (!enemy.IsBoss)
            return;
        Hero.LetWorldGoOn();
        Done();
        Hero.BeIdle();
    }
}
