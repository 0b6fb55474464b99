/*
 * Checks the dangers that hurt or kill the hero: damage zones, gas and acid. Most tests lay a zone
 * over the place where he stands and let simulated time pass, then read his health, the zone's
 * counters or the state of the mission. The splash test uses the acid of the ninth level instead,
 * and the armour test calls the gas damage directly. The numbers depend on the waits, which are
 * chosen to end between two hits.
 */
namespace Velbrand.Tests;

public sealed class HazardTests : IDisposable
{
    private readonly MissionStage stage = new();

    public HazardTests() => stage.Play("Level1", 1);

    public void Dispose() => stage.Dispose();

    private PlayerControl Hero => stage.Mission.playerController!;

    /// <summary>
    /// The interval is one second divided by the frequency, and each hit takes the damage of that
    /// time. 25 at 2 per second gives 12.5, kept as 12, every 0.5 seconds; at 0.5 it is 50 every 2
    /// seconds. A frequency of 0 counts as one hit per second.
    /// </summary>
    [Theory]
    [InlineData(25, 2, 12, 0.5f)]
    [InlineData(25, 0.5f, 50, 2)]
    [InlineData(25, 0, 25, 1)]
    public void A_zone_hurts_so_often_and_so_much(int perSecond, float frequency, int expected, float interval)
    {
        InTriggerDPS zone = Zone<InTriggerDPS>(zone => (zone.damagePerSecond, zone.frequency) = (perSecond, frequency));
        stage.Wait(0.05f);
        Assert.Equal((expected, interval), (zone.damagePerInterval, zone.timeInterval));
    }

    [Fact]
    public void Acid_hurts_the_hero_in_it_but_not_while_the_game_waits()
    {
        // 100 per second at frequency 2 means 50 every 0.5 seconds. The paused 0.6 seconds would
        // hold one hit, and the 1.1 seconds after it hold two, hence 100.
        Zone<InTriggerDPS>(static zone => (zone.damagePerSecond, zone.frequency) = (100, 2));
        int before = Hero.lifes;
        stage.Manager.timeManager.Pause(this);
        stage.Wait(0.6f);
        Assert.Equal(before, Hero.lifes);

        stage.Manager.timeManager.Resume(this);
        stage.Wait(1.1f);
        Assert.Equal(before - 100, Hero.lifes);
        Assert.False(Hero.chemicalBarrelDamage);
    }

    [Fact]
    public void Gas_hurts_every_second_and_starts_again_for_a_hero_who_comes_back()
    {
        stage.Wait(1);
        GasRoomHandler gas = Zone<GasRoomHandler>();
        stage.Wait(0.1f);
        Assert.True(Hero.inGasRoom);
        int before = gas.count;
        // The first count may fall on either side of the wait, so only the step from here on is
        // exact: one more per second.
        Assert.InRange(before, 1, 2);
        stage.Wait(1);
        Assert.Equal(before + 1, gas.count);

        // 12 to the side is well outside the zone, which is 6 wide, and leaving it sets the count
        // back to 0.
        stage.Walk(stage.Hero.Place + new Vector2(12, 0));
        Assert.Equal((0, false), (gas.count, Hero.inGasRoom));
    }

    [Fact]
    public void The_gas_that_takes_his_last_health_kills_him_even_in_lucky_armour()
    {
        stage.Mission.mainDriver!.playerArmor!.Active = true;
        Hero.lifes = 100;
        // Any roll after the first would come out lucky, so he dies here only if his luck is not
        // tried again.
        stage.World.Random = new LateLuck();
        Hero.UpdateDamageInGasRoom();
        Assert.True(Hero.isDead);
    }

    [Fact]
    public void A_hero_who_breathes_gas_too_long_loses_the_mission()
    {
        Zone<GasRoomHandler>(static gas => gas.timeSpan = 2);
        stage.Wait(2.9f);
        Assert.True(stage.Mission.missionCompleted);
    }

    [Fact]
    public void A_hero_who_falls_into_acid_drowns()
    {
        Zone<AcidRoomHandler>();
        stage.Wait(0.1f);
        Assert.True(Hero.isDead);
        // The death counts at once, but the mission ends only during the next 2.1 seconds.
        Assert.Equal((1, false), (stage.Mission.playerDeathCount, stage.Mission.missionCompleted));
        stage.Wait(2.1f);
        Assert.True(stage.Mission.missionCompleted);
    }

    [Fact]
    public void Acid_splashes_each_time_he_falls_in()
    {
        stage.Play("Level9", 9);
        Node splash = stage.World.FindFirst<AcidRoomHandler>()!.rippleEffect!;
        for (int i = 0; i < 2; i++)
        {
            // Revived by hand, since the first fall has killed him and the second must count as a
            // new one.
            Hero.isDead = false;
            stage.Walk(new Vector2(255 + 10 * i, 64));
            Assert.True(splash is { IsShown: true, Scale.Y: > 0.5f });
            stage.Wait(1);
            // The splash has shrunk to nothing before the next fall, so the height seen in the
            // second round is a new splash.
            Assert.Equal(0, splash.Scale.Y, 0.01f);
            stage.Walk(new Vector2(240, 71));
        }
    }

    /// <summary>A danger where the hero stands.</summary>
    private T Zone<T>(Action<T>? set = null) where T : Component, new()
    {
        var node = new Node("danger") { Layer = Layers.Trigger, Place = stage.Hero.Place + new Vector2(0, 3) };
        BoxCollider box = node.Add<BoxCollider>();
        (box.Size, box.Trigger) = (new Vector2(6, 6), true);
        T zone = node.Add<T>();
        // Runs after the component was added, so settings take effect only if the zone reads them
        // later.
        set?.Invoke(zone);
        return zone;
    }

    /// <summary>He is lucky from the second time on.</summary>
    private sealed class LateLuck : Random
    {
        private int times;

        public override float NextSingle() => times++ == 0 ? 1 : 0;
    }
}
