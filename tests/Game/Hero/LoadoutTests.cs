/*
 * Checks what the hero carries and what his weapons do: ammunition, critical hits, keys and the
 * events of his clips. A stage made for each test supplies the hero and the weapon data, and the
 * tests call his methods directly.
 */
namespace Velbrand.Tests;

public sealed class LoadoutTests : IDisposable
{
    private readonly HeroStage stage = new();

    private PlayerControl Hero => stage.Hero;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Ammunition_stays_between_nothing_and_what_he_can_carry()
    {
        ArmoryModel pistol = stage.Carry(Constants.GUN, ammo: 3);
        Hero.UpdateSelectedWeapon(Constants.GUN);
        Hero.UpdateAmmoCount(5, Constants.GUN);
        // Five rounds out of three leave 0, not -2, while all five are counted as used.
        Assert.Equal((0, 5, 0), (pistol.ammoCount, pistol.usedAmmoCount, Hero.availableAmmoCount));
        Assert.False(Hero.CheckForAvailableAmmo(true, Constants.GUN, false));
        Hero.AddAmmo(10_000, Constants.GUN);
        Assert.Equal((Hero.ammoLimit, Hero.ammoLimit), (pistol.ammoCount, Hero.availableAmmoCount));

        // The hero has no grenades.
        Hero.AddAmmo(10, Constants.GRENADE);
        Hero.UpdateAmmoCount(1, Constants.GRENADE);
        Assert.False(Hero.CheckForAvailableAmmo(true, Constants.GRENADE, false));
    }

    [Fact]
    public void One_hit_in_a_few_finds_a_weak_spot()
    {
        ArmoryLevelData pistol = stage.Manager.owDataHolder.GetArmoryLevelData(Constants.GUN)!;
        (pistol.damage, pistol.criticalChance, pistol.criticalDamage) = (50, 20, 50);
        // The fixed seed makes the run repeatable. A chance of 20 in 100 gives about 200 critical
        // hits in 1000, each 50 plus half of it, which is 75.
        stage.World.Random = new Random(1);
        int[] hits = [.. Enumerable.Range(0, 1000).Select(_ => Hero.GetDamageCount(Constants.GUN, null))];
        Assert.Equal([50, 75], hits.Distinct().Order());
        Assert.InRange(hits.Count(static hit => hit == 75), 150, 250);
    }

    [Fact]
    public void Carried_keys_never_fall_below_zero()
    {
        Hero.AddKeys(1);
        // The count stops at 0 here. If it went to -1, the key added next would leave 0 and not 1.
        Hero.AddKeys(-2);
        Hero.AddKeys(1);
        Assert.Equal(1, Hero.keysCount);
    }

    [Fact]
    public void Every_event_of_the_heros_clips_has_a_method()
    {
        var asked = new RequiredNames("hero");
        // GetMethod with an empty list finds public methods without parameters.
        Assert.All(asked["events"], static name => Assert.NotNull(typeof(PlayerAnimationEventDispatcher).GetMethod(name, [])));
    }
}
