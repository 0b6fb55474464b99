/*
 * Puts a guard at 100 and a hero at an offset from him, and follows a shot from taking aim to
 * leaving. Shoot starts the aim, PausePreShoot may stop the clock for the hero's turn, and the
 * director's ShootBullet lets the shot go, after which ShootingFinished ends it. The hero's deed
 * and his combat mode decide whether the world waits and whether his action is answered, so these
 * tests set both by hand.
 */
namespace Velbrand.Tests;

/// <summary>How guards aim, and when their shots leave.</summary>
public sealed class ShotTests : IDisposable
{
    private readonly GuardStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The first template counts its angle from straight down: 90 is level to the right, -90 level
    /// to the left, and 500 left with 866 down gives -30. The other counts from the level on either
    /// side: the same offset gives -60, and 800 left with 462 up gives 30. Steep aims are cut off,
    /// at 160 and at 50. The pose is -1 for down, 0 for level and 1 for up.
    /// </summary>
    [Theory]
    [InlineData("Enemy", false, 300, 3, 0, 90)]
    [InlineData("Enemy", true, -300, 3, 0, -90)]
    [InlineData("Enemy", true, -500, -866, -1, -30)]
    [InlineData("Enemy", false, 10, 800, 1, 160)]
    [InlineData("Enemy", true, -10, 800, 1, -160)]
    [InlineData("Enemy", true, -800, 800, 1, -135)]
    [InlineData("HadrikEnemy", false, 300, 3, 0, 0)]
    [InlineData("HadrikEnemy", true, -500, -866, -1, -60)]
    [InlineData("HadrikEnemy", true, -800, 462, 1, 30)]
    [InlineData("HadrikEnemy", true, -100, 800, 1, 50)]
    public void The_arm_points_at_the_hero(string template, bool left, float x, float y, float pose, float angle)
    {
        EnemyPatrol guard = Target(template, left, x, y);
        guard.Shoot();
        Assert.Equal(pose, guard.animator.GetFloat("ShootState"));
        Assert.Equal(angle, guard.shootAngle, 1f);
    }

    [Fact]
    public void His_aim_ends_at_the_first_wall()
    {
        stage.Wall(150);
        EnemyPatrol guard = Target("Enemy", false, 100, 0);
        guard.Shoot();
        // The hero is at 200, behind the wall at 150, so the aim stops 1 short of where the wall
        // was put.
        Assert.Equal(149, guard.playerShootPosition.X, 1);
    }

    [Fact]
    public void The_world_waits_for_the_hero_and_his_action_lets_the_shot_go()
    {
        EnemyPatrol guard = Target("Enemy", false, 30, 0);
        guard.Shoot();
        // The turn passes to the hero as soon as the guard takes aim; the clock stops later, in
        // PausePreShoot.
        Assert.True(stage.Hero.isPlayersTurn);
        stage.Wait(0.1f);
        guard.isPlayerVisible = true;
        guard.PausePreShoot();
        Assert.True(stage.Mission.timeManager.IsPaused);
        Assert.False(guard.animator.On);

        // The turn goes on first, then the hero's action lets the shot go, and the guard's
        // animator runs again.
        stage.Director.Turn.GoOn();
        stage.Director.ShootBullet();
        Assert.True(guard.animator.On);
        Assert.True(guard.IsShooting());
        guard.ShootingFinished();
        Assert.False(guard.IsShooting());
    }

    [Fact]
    public void A_shot_that_has_left_stops_nobody()
    {
        EnemyPatrol guard = Target("Enemy", false, 30, 0);
        // The player has seen the fight long ago.
        stage.Hero.inCombatMode = true;
        guard.Shoot();
        stage.Wait(0.02f);
        // The shot leaves before the guard reaches the moment of pausing, so PausePreShoot finds
        // nothing to wait for.
        stage.Director.ShootBullet();
        guard.isPlayerVisible = true;
        guard.PausePreShoot();
        Assert.False(stage.Mission.timeManager.IsPaused);
    }

    /// <summary>The guard finds him when he already strikes or shoots. He has a turn first, and what he does then is answered.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_takes_aim_in_the_middle_of_his_action_does_not_answer_it(bool strikes)
    {
        EnemyPatrol guard = Target("Enemy", false, 30, 0), victim = stage.Guard(140);
        // The hero is already busy when the guard takes aim, so the ShootBullet of this action
        // must leave him aiming.
        stage.Hero.Pretend(hero => strikes ? new Striking(hero, victim) : new Shooting(hero));
        // The player has seen the fight long ago.
        stage.Hero.inCombatMode = true;
        guard.Shoot();
        stage.Wait(0.1f);
        stage.Director.ShootBullet();
        Assert.Equal((true, false), (guard.IsAiming, guard.shooted));

        // The old deed has to end and time has to pass before the next one counts as a new action,
        // which he then answers.
        stage.Hero.Pretend(null);
        stage.Wait(0.02f);
        stage.Hero.Pretend(static hero => new Shooting(hero));
        stage.Director.ShootBullet();
        Assert.True(guard.shooted);
    }

    [Fact]
    public void A_guard_who_lies_sleeps_or_is_dead_does_not_shoot()
    {
        EnemyPatrol guard = Target("Enemy", false, 30, 0);
        guard.PretendToLie();
        guard.Shoot();
        // Called while he still lies there, so the second Shoot meets a guard who has been darted
        // as well as floored.
        guard.InjectedByPoisonDart();
        guard.Shoot();
        guard.PretendToBeDead();
        guard.Shoot();
        Assert.False(guard.IsShooting());
    }

    /// <summary>Along a floor, down from a gallery, and up to one. They fell into the floor long before the hero.</summary>
    [Theory]
    [InlineData(-20, -3), InlineData(-50, -3), InlineData(-50, -13), InlineData(-50, 7)]
    public void A_rocket_arrives_where_he_aimed(float x, float y)
    {
        EnemyPatrol guard = Target("BazookaSkin1", true, x, y);
        Gun gun = guard.Node.GetBelow<Gun>()!;
        // The gun's place and the aim are set by hand because the gun is fired directly, without
        // the guard's own Shoot.
        gun.enemyGunPosition = guard.Node.Position;
        guard.playerShootPosition = stage.Hero.Node.Position;
        gun.Shoot(false);
        BazookaRocket rocket = stage.World.FindFirst<BazookaRocket>()!;
        // The hero is to the left in every row, so the rocket has arrived once its X is no longer
        // greater than his. After 100 steps, or 2 seconds, the loop gives up.
        for (int i = 0; i < 100 && rocket.Node.Place.X > stage.Hero.Node.Place.X; i++)
            stage.Wait(0.02f);
        Assert.Equal(stage.Hero.Node.Place.Y, rocket.Node.Place.Y, 1f);
    }

    /// <summary>A guard at 100 and the hero at some distance from him, who is grounded.</summary>
    private EnemyPatrol Target(string template, bool left, float x, float y)
    {
        EnemyPatrol guard = stage.Guard(100, template, left);
        Vector2 place = guard.Node.Place + new Vector2(x, y);
        stage.Hero.Node.Place = place;
        // A box 2 wide and 6 high that stands on his place: with an offset of 30 it reaches from
        // 129 to 131.
        stage.Hero.bounds = new Box(place - new Vector2(1, 0), place + new Vector2(1, 6));
        stage.Hero.isGrounded = true;
        return guard;
    }
}
