/*
 * Brings the hero to his victim and punches him there. Begin hands Strike to Carry, and Strike
 * ends the run and picks the punch by way. Land deals the wound and chooses the Recovering that
 * follows.
 */
namespace Velbrand;

/// <summary>The hero strikes with his fists: face to face, down at a guard on the floor, or from behind.</summary>
/// <param name="way">A value of <see cref="StabIndex"/>.</param>
internal sealed class Punching(PlayerControl hero, EnemyPatrol enemy, int way) : Blow(hero)
{
    private const string Clip = "PunchAttack";

    public override EnemyPatrol Enemy => enemy;

    public override void Begin()
    {
        base.Begin();
        Hero.CheckAndFlip(enemy.Node.Place.X - Hero.Node.Place.X);
        Hero.Animator.Set(PlayerControl.Speed, Hero.maxSpeed);
        if (way == StabIndex.FromBehind)
        {
            // The offset points to the guard's back: -2 for a normal guard who faces right, 2 for
            // one who faces left.
            float distance = enemy.enemyBehaviour.IsNormalEnemyType() ? 2 : 3;
            Carry(Hero.Node.Position with { X = Hero.PlaceBeside(enemy, enemy.IsFacingRight ? -distance : distance) }, 0.2f, Strike);
        }
        else
            Carry(Hero.Node.Position with { X = Hero.PlaceBeside(enemy, -2 * Hero.Ahead) }, 0.3f, Strike);
        PlayerControl.PlaySteadily("sfx_stealth_kill");
    }

    public override void Land()
    {
        GiveTimers();
        if (way != StabIndex.FromBehind)
        {
            enemy.enemyBehaviour.EnemyPunchedByPlayer(Hero.WoundWithFist());
            Done(new Recovering(Hero));
            return;
        }
        enemy.EnemyMeleePunchedByPlayer(Hero.WoundWithFist());
        // With an Opponent, Recovering lasts until his meleeAttackMode is false; without one it is
        // a rest of 1.5.
        bool wrestles = enemy.enemyBehaviour.IsEnemyOslanType() || enemy.enemyBehaviour.IsEnemyBazookaType();
        Done(new Recovering(Hero) { Opponent = wrestles ? enemy : null, IsFromBehind = true });
    }

    private void Strike()
    {
        Hero.Animator.Set(PlayerControl.Speed, 0);
        // Draws 1 to 5, so face to face state 0 comes up three times in five and state 1 twice.
        int state = way switch { StabIndex.None => Hero.World.Random.Next(1, 6) <= 3 ? 0 : 1, StabIndex.OnFloor => 2, _ => 3 };
        Play(Clip);
        Hero.Animator.Set("PunchAttackState", state);
        if (way != StabIndex.None)
            Hero.IsSneakWalking = false;
    }
}
