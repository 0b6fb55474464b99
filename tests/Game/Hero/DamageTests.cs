/*
 * Hurts a hero by hits, fire and falls, and compares his health, his armour and his freedom to
 * move afterwards. The test runner makes a new instance of the class for each case, so the stage
 * is fresh each time and Dispose ends it. The tests set health and armour themselves, cause the
 * harm through Hit, ApplyBurn or a deed, and let game time pass where the effect needs it.
 */
namespace Velbrand.Tests;

public sealed class DamageTests : IDisposable
{
    private readonly HeroStage stage = new();

    private PlayerControl Hero => stage.Hero;

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Armour takes what it can and health the rest: 100 against 60 leaves no armour and costs 40
    /// health. A hit that ignores armour leaves all 60 of it. Health stops at 0 however large the
    /// hit, and 0 means dead.
    /// </summary>
    [Theory]
    [InlineData(100, 60, false, 0, 460)]
    [InlineData(60, 60, false, 0, 500)]
    [InlineData(40, 60, false, 20, 500)]
    [InlineData(100, 60, true, 60, 400)]
    [InlineData(5000, 60, false, 0, 0)]
    public void Armour_takes_it_first(int damage, int armour, bool ignored, int armourLeft, int healthLeft)
    {
        (Hero.lifes, Hero.armorPoints) = (500, armour);
        Hit(damage, ignoreArmour: ignored);
        Assert.Equal((armourLeft, healthLeft, healthLeft == 0), (Hero.armorPoints, Hero.lifes, Hero.isDead));
    }

    /// <param name="shieldLeft">Of 30.</param>
    [Theory]
    [InlineData(EnemyType.kNormal1, 25, 5, 500)]
    [InlineData(EnemyType.kNormal1, 40, 0, 490)]
    [InlineData(EnemyType.kGrennick1, 20, 10, 490)]
    [InlineData(EnemyType.kGrennick2, 40, 0, 480)]
    public void The_open_umbrella_is_a_shield(EnemyType attacker, int damage, int shieldLeft, int healthLeft)
    {
        (Hero.lifes, Hero.armorPoints) = (500, 0);
        // From a normal attacker only the excess gets through: 40 against 30 costs 10 health. The
        // two kGrennick types cost half the damage in health: 20 takes 20 from the shield and
        // still 10 from him.
        ArmoryModel umbrella = stage.Carry(Constants.UMBRELLAGUN);
        umbrella.armourHealth = 30;
        Hero.weaponType = WeaponType.UmbrellaGun;
        Hero.Pretend(static hero => new Shooting(hero));
        EnemyPatrol guard = new Node("guard") { Place = new(10, 0) }.Add<EnemyPatrol>();
        guard.propertiesComponent = guard.Node.Add<EnemyProperties>();
        guard.propertiesComponent.currentEnemyType = attacker;
        Hit(damage, from: guard.Node);
        Assert.Equal((shieldLeft, healthLeft), (umbrella.armourHealth, Hero.lifes));
    }

    [Fact]
    public void Fire_hurts_at_once_and_each_second_until_he_has_been_out_of_it_for_long()
    {
        (Hero.lifes, Hero.armorPoints) = (1500, 100);
        // The first burn hurts at once, and a second later the fire takes another 100. Burning him
        // again at 1.5 seconds only prolongs the fire, so health is still 1300 just after it. One
        // more tick follows before the fire goes out. Armour does not help.
        Hero.ApplyBurn(100);
        Assert.Equal(1400, Hero.lifes);
        stage.Wait(1.5f);
        Hero.ApplyBurn(100);
        Assert.Equal(1300, Hero.lifes);
        stage.Wait(4);
        Assert.Equal((1200, 100, false), (Hero.lifes, Hero.armorPoints, Hero.OnFire));
    }

    [Fact]
    public void A_stagger_that_was_cut_off_ends_all_the_same()
    {
        Hero.lifes = 500;
        Hit(10, isBullet: true);
        stage.Wait(0.04f);
        Assert.Equal("BulletImpact", Hero.Animator.State);
        // Replaces the stagger's clip before it has ended, so the stagger cannot count on the end
        // of its own clip to set him free.
        Hero.Animator.Play("GoToIdle");
        Assert.False(Hero.inBulletImpact);
        stage.Push(new(1, 0), 0.3f);
        Assert.True(Hero.Node.Place.X > 3);
    }

    [Fact]
    public void A_dive_that_misses_does_not_hold_the_game_for_ever()
    {
        Hero.Node.Place = new(0, 10);
        // The guard is 30 below him, out of reach of the dive. Both flags must clear without a
        // hit.
        EnemyPatrol guard = new Node("guard") { Place = new(0, -20) }.Add<EnemyPatrol>();
        Hero.Do(new Diving(Hero, guard));
        stage.Wait(1.5f);
        Assert.False(Hero.isEnemyStabbed || Hero.fallingFromAir);
        stage.Push(new(1, 0), 0.3f);
        Assert.True(Hero.Node.Place.X > 3);
    }

    /// <summary>
    /// A fall of 60 costs 250 and so does 89.9, while 90 itself already costs the full 1500.
    /// </summary>
    [Theory]
    [InlineData(50, 0)]
    [InlineData(60, 250)]
    [InlineData(89.9f, 250)]
    [InlineData(90, 1500)]
    public void A_hero_kicked_over_an_edge_pays_for_the_depth(float depth, int damage)
    {
        (Hero.lifes, Hero.armorPoints) = (1500, 0);
        Hero.Node.Place = new(0, depth);
        var fall = new Lying(Hero, null);
        Hero.Do(fall);
        fall.Slip("FallDown", delay: 0);
        stage.Wait(2);
        Assert.Equal(1500 - damage, Hero.lifes);
    }

    private void Hit(int damage, bool ignoreArmour = false, bool isBullet = false, Node? from = null) =>
        Hero.CheckAndDie(new(damage) { From = from, IgnoresArmour = ignoreArmour, Staggers = isBullet });
}
