/*
 * Covers what hurts a guard or puts him out of action: fire, lasers, blows, bullets, doors, mines,
 * darts and falls. Each test puts a guard on a floor that reaches from 0 to 300, sets his lives so
 * that he survives or dies as needed, calls the method that the hazard would call, and lets frames
 * pass where the effect takes time. Tests without a wait check what must hold at once, within the
 * call itself. Those about voices load real clips first, since they look for playing sources by
 * clip name.
 */
namespace Velbrand.Tests;

/// <summary>Guards who burn, meet doors and mines, or are put to sleep.</summary>
public sealed class HurtTests : IDisposable
{
    private readonly GuardStage stage = new();

    public HurtTests() => stage.Floor(0, 300);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Fire_burns_on_for_two_seconds_after_the_last_contact()
    {
        EnemyPatrol guard = stage.Guard(100);
        guard.propertiesComponent.lives = 100;
        guard.ApplyBurn(10);
        stage.Wait(1.5f);
        // The second contact at 1.5 s moves the end from 2 s to 3.5 s but keeps the beat of one
        // hit a second. A hit of its own would make five and leave 50 lives, not 60.
        guard.ApplyBurn(10);
        stage.Wait(6);
        // At 0, 1, 2 and 3 s.
        Assert.Equal(100 - 10 * 4, guard.propertiesComponent.lives);
        Assert.False(guard.isBurning);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_laser_kills_a_guard_whether_he_burns_or_not(bool burns)
    {
        EnemyPatrol guard = stage.Guard(100);
        if (burns)
            guard.ApplyBurn(1);
        guard.PerformLaserDeath();
        Assert.True(guard.isEnemyDied);
    }

    [Theory]
    [InlineData("Enemy", "uiSilentKill")]
    [InlineData("HadrikEnemy", "TL248")]
    public void A_blow_from_behind_shows_whether_it_killed(string template, string said)
    {
        EnemyPatrol guard = stage.Guard(100, template);
        // The blow is quiet and one point short of his lives, so its bare amount would leave him
        // 1. Still the plain guard must show the silent kill, and the other template a different
        // text.
        guard.CheckAndDie(new(guard.propertiesComponent.lives - 1) { IsQuiet = true });
        Assert.True(guard.CriticalHit!.Active);
        Assert.Equal(LocalizationManager.Instance.GetText(said).ToUpperInvariant(), guard.CriticalHit.GetBelow<WorldText>()!.Text);
    }

    /// <summary>Two voices at once would sound like two guards.</summary>
    [Theory]
    [InlineData(1000)]
    [InlineData(1)]
    public void A_burst_makes_a_guard_cry_with_one_voice_whether_it_kills_him_or_not(int lives)
    {
        stage.World.Clips = new(ContentFolder.Find());
        SoundManager.Instance.LoadAllAudioClipsFromPathToList("Mission");
        EnemyPatrol guard = stage.Guard(100);
        guard.propertiesComponent.lives = lives;
        // With 1000 lives both bullets strike and could each start a cry; with 1 life the first
        // kills and the loop ends there.
        for (int bullet = 0; bullet < 2 && !guard.isEnemyDied; bullet++)
            guard.CheckAndDie(new(1) { Clip = DeathClip.Gun });
        // Single also fails when nothing plays, so a silent guard does not pass.
        Assert.Single(stage.World.FindAll<SoundSource>(), static source => source is { IsPlaying: true, Clip.Name: var clip } && clip.StartsWith("sfx_enemy_d", StringComparison.Ordinal));
    }

    [Fact]
    public void Struck_over_an_edge_a_guard_does_not_groan_on_under_his_long_cry()
    {
        stage.World.Clips = new(ContentFolder.Find());
        SoundManager.Instance.LoadAllAudioClipsFromPathToList("Mission");
        EnemyPatrol guard = stage.Guard(100);
        // He has to survive the shot, so that his groan is still playing when the fall begins.
        guard.propertiesComponent.lives = 1000;
        guard.CheckAndDie(new(1));
        guard.StartEnemyFallingInAir();
        // The shorter prefix takes in groans as well as death cries, so one left over would make a
        // second match.
        SoundSource cry = Assert.Single(stage.World.FindAll<SoundSource>(), static source => source is { IsPlaying: true, Clip.Name: var clip } && clip.StartsWith("sfx_enemy_", StringComparison.Ordinal));
        Assert.Equal("sfx_enemy_falling", cry.Clip!.Name);
    }

    [Fact]
    public void Whatever_state_he_is_given_a_dead_guard_stays_dead()
    {
        EnemyPatrol guard = stage.Guard(100);
        guard.PerformLaserDeath();
        // The same dead guard goes through the states one after another, so a state that revived
        // him would show at once.
        Assert.All(Enum.GetValues<EnemyState>(), state =>
        {
            guard.SetEnemyState(state);
            Assert.True(guard.isEnemyDied);
        });
    }

    [Fact]
    public void The_hero_takes_the_rounds_that_he_leaves()
    {
        ArmoryModel pistol = stage.Manager.owDataHolder.GetArmory(Constants.GUN)!;
        pistol.ammoCount = 1;
        stage.Manager.gameSessionHandler.selectedArmories = [pistol];
        EnemyPatrol guard = stage.Guard(100);
        guard.propertiesComponent.ammoReward = new() { count = 3, objectCode = Constants.GUN };
        guard.PerformLaserDeath();
        stage.Wait(2);
        // Nothing is gained by the kill alone; the rounds wait until the hero comes to them, and
        // then 1 + 3 makes 4.
        Assert.Equal(1, pistol.ammoCount);

        stage.PutHero(100);
        stage.Wait(0.1f);
        Assert.Equal(4, pistol.ammoCount);
    }

    [Fact]
    public void A_door_in_his_face_costs_health_and_one_turn_less_than_a_kick()
    {
        EnemyPatrol guard = stage.Guard(100);
        int damage = stage.Manager.owDataHolder.masterValues!.enemyPunchDamage;
        // Lives are set from the damage in the master values, so exactly 1 is left whatever that
        // damage is.
        guard.propertiesComponent.lives = damage + 1;
        guard.EnemyHitByDoor();
        Assert.Equal(1, guard.propertiesComponent.lives);
        Assert.True(guard.IsEnemyFallDown);
        Assert.Equal(1, guard.enemyFalldownTurns);
    }

    [Theory]
    [InlineData(Constants.SHOE_KNIFE, true, 3, true)]
    [InlineData(Constants.SHOE_KNIFE, true, 9, true)]
    [InlineData(Constants.SHOE_KNIFE, false, 3, false)]
    [InlineData(Constants.GUN, true, 9, false)]
    public void The_shoe_knife_throws_him_over_an_edge_from_farther_away_than_a_shot_but_not_from_behind(string weapon, bool isFaceToFace, float fromEdge, bool falls)
    {
        // This floor ends at the edge at 500, with nothing below it. The hero stands 5 to the left
        // of the guard: for a distance of 3 they are at 492 and 497. A guard facing left therefore
        // looks at him.
        stage.Floor(400, 500);
        stage.Edge(500);
        stage.PutHero(495 - fromEdge);
        stage.Hero.IsFacingRight = true;
        stage.Hero.usedWeapon = weapon;
        EnemyPatrol guard = stage.Guard(500 - fromEdge, left: isFaceToFace);
        // One life makes each hit deadly, so the rows differ only in whether he goes over the
        // edge.
        guard.propertiesComponent.lives = 1;
        if (weapon == Constants.SHOE_KNIFE)
            guard.KickEnemyWithShoeKnife(stage.Hero.WoundWithShoe(HitBy.Kick));
        else
            guard.CheckAndDie(stage.Hero.WoundWith(weapon, 1));
        stage.Wait(3);
        // The floor's top is at 0, so a place below -1 means that he has left it.
        Assert.Equal((true, falls), (guard.isEnemyDied, guard.Node.Place.Y < -1));
    }

    [Fact]
    public void Fire_fells_him_where_he_stands_whatever_the_hero_holds()
    {
        stage.Edge(104);
        // The edge is only 4 away and the hero holds a gun, yet neither may choose the death: the
        // guard gets the plain clip.
        stage.Hero.usedWeapon = Constants.AUTOMATIC_RIFFLE;
        EnemyPatrol guard = stage.Guard(100, left: true);
        guard.PerformLaserDeath();
        stage.Wait(1);
        Assert.Equal(DeathClip.Plain, guard.animator.State);
        // He only slips back from the edge.
        Assert.InRange(guard.Node.Place.X, 98, 100);
    }

    [Fact]
    public void A_mine_knocks_him_down_for_four_seconds()
    {
        EnemyPatrol guard = stage.Guard(100);
        guard.HitByCufflinkMine(10, new(90, 0, 0), Constants.CUFFLINK_MINE);
        // He is still down at 3.5 s; by 5.5 s the four seconds are over and he has had time to get
        // up.
        stage.Wait(3.5f);
        Assert.True(guard.IsEnemyFallDown);
        stage.Wait(2);
        Assert.False(guard.IsEnemyFallDown);
        Assert.False(guard.isCufflinkMineFalldown);
    }

    [Fact]
    public void The_bar_over_a_sleeper_tells_how_much_time_is_left()
    {
        EnemyPatrol guard = stage.Guard(100);
        float full = guard.dartFillBar!.Scale.X;
        guard.InjectedByPoisonDart();
        // The dart's damage count serves as the length of the sleep in seconds, so after a quarter
        // of it the bar has three quarters of its width. The tolerance covers the rounding to
        // whole frames.
        stage.Wait(stage.Hero.GetDamageCount(Constants.POISON_DART, null) / 4f);
        Assert.Equal(full * 3 / 4, guard.dartFillBar.Scale.X, 0.05f);
    }

    [Fact]
    public void A_mine_ends_his_sleep()
    {
        EnemyPatrol guard = stage.Guard(100);
        guard.InjectedByPoisonDart();
        Assert.True(guard.DartTimer!.Active);
        guard.HitByCufflinkMine(10, new(90, 0, 0), Constants.CUFFLINK_MINE);
        Assert.False(guard.DartTimer.Active);
        // The mine swaps one state for the other within the call: he no longer sleeps but lies
        // knocked down, and that ends by itself within the next six seconds.
        Assert.True(guard is { isCollapsed: false, IsEnemyFallDown: true });
        stage.Wait(6);
        Assert.False(guard.IsEnemyFallDown);
    }

    [Fact]
    public void A_stunned_guard_who_falls_gets_up_again()
    {
        EnemyPatrol guard = stage.Guard(100);
        guard.SetStunnedProperties(true);
        guard.FallDown(default);
        // No frame has run since the fall, so the call itself must end the stun and switch the
        // animator on again, or he could not play getting up.
        Assert.False(guard.isEnemyStunned);
        Assert.True(guard.animator.On);
    }
}
