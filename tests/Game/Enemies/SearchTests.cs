/*
 * Puts guards and a hero on a floor 300 long, with a room between walls at 10 and 290, and follows
 * the guards' states as time runs. A test sets the scene, sets off a sighting, a noise, a hit or a
 * death, lets the stage wait and reads the state, the facing or the deed. The director carries
 * alarms from one guard to others, and CreateEnemyAfterCheckPoint brings a dead one back. Waiting
 * times and distances are chosen around the moments at which a state changes, so they have to move
 * along with the guards' timings and ranges.
 */
namespace Velbrand.Tests;

/// <summary>How a guard loses the hero, looks for him and gives up; and what calls him to a search.</summary>
public sealed class SearchTests : IDisposable
{
    private readonly GuardStage stage = new();

    /// <summary>
    /// xUnit makes a new instance for every test case, so each starts with a floor and a room of
    /// its own.
    /// </summary>
    public SearchTests()
    {
        stage.Floor(0, 300);
        stage.Wall(10);
        stage.Wall(290);
        stage.Room(10, 290);
    }

    public void Dispose() => stage.Dispose();

    /// <summary>A big guard survives the knife. In a fight that nobody ends, the hero does not walk any more.</summary>
    [Fact]
    public void Stabbed_from_behind_while_he_searches_he_loses_a_hero_who_gets_away()
    {
        EnemyPatrol guard = stage.Guard(100, "OslanSkin1");
        stage.PutHero(97);
        guard.SetEnemyState(EnemyState.Search);
        guard.enemyBehaviour.CheckAndTargetPlayerAfterStealthKill();
        Assert.True(guard.IsInFight);
        // 1000 is far beyond the wall at 290 and the end of the floor, so he is out of sight and
        // out of reach at once.
        stage.PutHero(1000);
        stage.Wait(1);
        Assert.False(guard.IsInFight);
    }

    /// <summary>A leap in which the hero gets out of sight has begun a fight, and nobody else would end it.</summary>
    [Fact]
    public void A_guard_at_the_end_of_his_way_who_is_not_sure_ends_the_fight_when_the_hero_has_gone()
    {
        // Three ahead of where he starts, so his walk to the right is over before the hero leaves.
        stage.Edge(103);
        EnemyPatrol guard = Guard(100, walks: true);
        guard.IsFacingRight = true;
        // Two beyond the primary range: near enough to be noticed, too far for certainty, hence
        // Aware and not Alert below.
        stage.PutHero(guard.Node.Position.X + guard.propertiesComponent.primaryScopeRange + 2);
        stage.Wait(1.3f);
        // Makes sure that he stands still, unsure, with the fight begun; otherwise the end of the
        // fight checked below would prove nothing.
        Assert.Equal((EnemyState.Aware, true), (guard.currentState, guard.isEnemyPaused));
        Assert.True(stage.Director.CanEnemiesTargetPlayer());
        stage.PutHero(1000);
        stage.Wait(1);
        Assert.Equal((false, false), (guard.IsInFight, stage.Hero.IsPlayerInCombatMode));
    }

    /// <summary>As the first of them began to search, the other one made it a fight for a moment, and the hero had been detected.</summary>
    [Fact]
    public void Whoever_is_gone_before_two_guards_are_sure_was_not_detected()
    {
        EnemyPatrol[] guards = [Guard(100, walks: true), Guard(96, walks: false)];
        foreach (EnemyPatrol guard in guards)
            guard.IsFacingRight = true;
        // 27 ahead of the first guard and 31 ahead of the second, so both wonder and neither is
        // sure yet.
        stage.PutHero(127);
        stage.Wait(0.5f);
        Assert.All(guards, static guard => Assert.IsType<Wondering>(guard.deed));
        stage.PutHero(1000);
        stage.Wait(0.5f);
        Assert.All(guards, static guard => Assert.IsType<Searching>(guard.deed));
        Assert.False(stage.Hero.isPlayerDetectedAtleaseOnce);
    }

    [Fact]
    public void He_searches_where_he_lost_the_hero_and_then_goes_back_to_his_round()
    {
        EnemyPatrol guard = Guard(100, walks: true);
        stage.PutHero(130);
        stage.Wait(0.2f);
        Assert.Equal(EnemyState.Aware, guard.currentState);

        stage.Hero.PretendToHide();
        stage.Wait(0.1f);
        Assert.Equal(EnemyState.Search, guard.currentState);
        (float from, float to) = (guard.patrolLeftEndPosition.X, guard.patrolRightEndPosition.X);
        // The bounds of his patrol have been drawn together to a stretch 18 long, which he paces
        // while he searches.
        Assert.Equal(18, to - from, 1);

        // Nine seconds in 450 frames of 0.02. His place is checked after each of them, so that a
        // short step outside the stretch is not missed; 1 is allowed at both ends.
        for (int i = 0; i < 50 * 9; i++)
        {
            stage.World.Frame(0.02f);
            Assert.InRange(guard.Node.Position.X, from - 1, to + 1);
        }
        // He still searches after 9 seconds, has slackened to SearchAware 1.5 seconds later, and
        // is on his round again after 3 more. The search therefore ends between about 9 and 10.6
        // seconds.
        Assert.Equal(EnemyState.Search, guard.currentState);
        stage.Wait(1.5f);
        Assert.Equal(EnemyState.SearchAware, guard.currentState);
        stage.Wait(3);
        Assert.Equal(EnemyState.NormalWalk, guard.currentState);
        Assert.False(guard.modeIndicator!.Node.Active);
    }

    [Fact]
    public void A_guard_at_his_post_turns_his_back_again_after_a_false_alarm()
    {
        EnemyPatrol guard = Guard(100, walks: false);
        bool looksRight = guard.IsFacingRight;
        // The hero is put on the side he turns his back to, at 20 or at 280, and hidden, so that
        // the alarm turns him and not the sight of the hero.
        stage.PutHero(looksRight ? 20 : 280);
        stage.Hero.PretendToHide();
        stage.Director.CheckAndAlertAllEnemiesInTheCurrentFloor(guard.roomSizeCollider!.Node, false);
        Assert.Equal((EnemyState.Search, !looksRight), (guard.currentState, guard.IsFacingRight));
        // Long enough for the search and its slackening to pass; then the facing he had at first
        // must be back.
        stage.Wait(20);
        Assert.Equal((EnemyState.NormalWalk, looksRight), (guard.currentState, guard.IsFacingRight));
    }

    /// <summary>
    /// 40 ahead is farther than a guard on his round notices anything: in SightTests he stays calm
    /// at 34. The other place is only 20 away, but on the wrong side.
    /// </summary>
    [Theory]
    [InlineData(140, EnemyState.Alert)]
    [InlineData(80, EnemyState.Search)] // behind his back
    public void Searching_he_finds_the_hero_before_him_from_afar(float place, EnemyState state)
    {
        EnemyPatrol guard = Guard(100, walks: false);
        stage.PutHero(140);
        // Hidden until the search has begun, so that the state is not already changed by seeing
        // him.
        stage.Hero.PretendToHide();
        guard.SetEnemyState(EnemyState.Search);
        stage.PutHero(place);
        stage.Hero.PretendToHide(false);
        stage.Wait(0.1f);
        Assert.Equal(state, guard.currentState);
    }

    [Fact]
    public void Noise_calls_all_in_the_room_who_have_nothing_better_to_do()
    {
        // Three of the four are made busy before the noise, one by a stun, one by a fall and one
        // by a lure; only the first is free to answer it.
        EnemyPatrol near = Guard(100, walks: false), stunned = Guard(120, walks: false), lying = Guard(150, walks: false), lured = Guard(200, walks: false);
        stunned.SetStunnedProperties(true);
        lying.PretendToLie();
        lured.MoveTowardsCufflinkMine(new(250, 0, 0));
        stage.PutHero(20);
        stage.Director.CheckAndAlertAllEnemiesInTheCurrentFloor(near.roomSizeCollider!.Node, false);
        // The hero is at 20, so the one who answers turns left, while the stunned one goes on
        // facing right.
        Assert.Equal((EnemyState.Search, false), (near.currentState, near.IsFacingRight));
        Assert.Equal((EnemyState.NormalWalk, true), (stunned.currentState, stunned.IsFacingRight));
        Assert.Equal(15, stage.Director.searchModeTimer, 1);
        Assert.NotEqual(EnemyState.Search, lying.currentState);
        Assert.NotEqual(EnemyState.Search, lured.currentState);
    }

    [Fact]
    public void A_body_is_found_once_and_alarms_all_on_that_floor()
    {
        // The body lies 12 ahead of the walking finder. The comrade is 108 beyond it and has to
        // learn of it through the alarm.
        EnemyPatrol finder = Guard(100, walks: true), comrade = Guard(220, walks: false), body = Guard(112, walks: false);
        stage.PutHero(5);
        body.Die(default);
        stage.Wait(2);
        Assert.True(body.isSeenByEnemy);
        // Being startled gives way to searching at some moment around here, so either state will
        // do; a second later both must search.
        Assert.All([finder, comrade], static guard => Assert.True(guard.currentState is EnemyState.ForceAlert or EnemyState.Search));
        stage.Wait(1);
        Assert.All([finder, comrade], static guard => Assert.Equal(EnemyState.Search, guard.currentState));
        // A body that has been found no longer counts among the dead of the floor, which keeps it
        // from raising the alarm again.
        Assert.Equal(0, stage.Director.GetSameFloorDeadEnemiesCount(finder));
    }

    [Theory]
    [InlineData(130, EnemyState.Alert)]
    [InlineData(200, EnemyState.Search)]
    public void A_guard_hit_out_of_the_blue_is_startled_and_then_looks_for_the_hero(float hero, EnemyState state)
    {
        EnemyPatrol guard = Guard(100, walks: false);
        // He looks away from both places of the hero, who stands to his right, so he does not
        // simply see him before the hit.
        guard.IsFacingRight = false;
        stage.PutHero(hero);
        guard.AlertCurrentEnemy(false);
        Assert.Equal(EnemyState.ForceAlert, guard.currentState);
        // ForceAlert comes first whatever the distance. When it has passed, a hero 30 away is
        // fought and one 100 away is searched for.
        stage.Wait(1.5f);
        Assert.Equal(state, guard.currentState);
    }

    [Theory]
    [InlineData("Enemy", 5, true)]
    [InlineData("Enemy", 7, false)]
    [InlineData("OslanSkin1", 7, true)]
    public void A_hero_who_sneaks_up_to_him_may_stab_him(string template, float behind, bool canStab)
    {
        // The knife has to be among the selected weapons before the hero comes near.
        stage.Manager.gameSessionHandler.selectedArmories = [new() { objectCode = Constants.KNIFE }];
        EnemyPatrol guard = Guard(100, walks: false, template);
        stage.PutHero(100 - behind).IsSneakWalking = true;
        stage.Wait(0.04f);
        // stabIndex is 2 when he may be stabbed and 0 when not. A distance of 7 is too far for the
        // ordinary guard but still near enough for the big one.
        Assert.Equal(canStab ? 2 : 0, guard.stabIndex);
    }

    [Fact]
    public void A_checkpoint_brings_him_back_to_his_post_as_if_nothing_had_happened()
    {
        EnemyPatrol guard = Guard(100, walks: true);
        int lives = guard.propertiesComponent.lives;
        // He walks away from 100 first, so that finding him there again shows that he was put
        // back.
        stage.Wait(2);
        guard.propertiesComponent.lives = 0;
        guard.Die(default);
        ((Killed)guard.deed).IsFound = true;
        stage.Wait(3);
        // Read after his death, so the count has to drop by one when he returns: from 1 to 0 if he
        // was the only one.
        int killed = stage.Mission.enemiesKilled;
        guard.CreateEnemyAfterCheckPoint();
        Assert.Equal((100, lives, killed - 1), (guard.Node.Position.X, guard.propertiesComponent.lives, stage.Mission.enemiesKilled));
        // 20 ahead of him: he must notice the hero and fight again like any living guard.
        stage.PutHero(120);
        stage.Wait(0.1f);
        Assert.Equal(EnemyState.Alert, guard.currentState);
    }

    [Fact]
    public void Brought_back_while_a_mine_throws_him_over_he_knows_nothing_of_the_hero()
    {
        stage.PutHero(20);
        EnemyPatrol guard = Guard(100, walks: false);
        // The damage equals his lives, so the mine kills him, and he is brought back while he is
        // still being thrown.
        guard.HitByCufflinkMine(guard.propertiesComponent.lives, guard.Node.Position, Constants.CUFFLINK_MINE);
        stage.Wait(0.05f);
        Assert.True(guard.isEnemyDied);
        guard.CreateEnemyAfterCheckPoint();
        stage.Wait(0.3f);
        // The hero stands 80 away, too far to be seen, so a detection could only be left over from
        // the blast.
        Assert.False(guard.playerDetected);
    }

    /// <summary>
    /// Standing and stabbed, lying and stabbed, burnt: the wait differs so that each death is
    /// caught before its effects are over.
    /// </summary>
    [Theory]
    [InlineData(false, false, 0.3f)]
    [InlineData(true, false, 0.1f)]
    [InlineData(false, true, 1.3f)]
    public void Brought_back_just_after_his_death_he_shows_nothing_of_it(bool onFloor, bool byFire, float after)
    {
        stage.PutHero(20);
        EnemyPatrol guard = Guard(100, walks: false);
        // Taken while he is unharmed, to compare with the height of the bar after his return.
        Vector3 bar = guard.HealthPointsBg!.LocalPosition;
        if (onFloor)
        {
            guard.FallDown(default);
            stage.Wait(1);
        }
        if (byFire)
            guard.PerformLaserDeath();
        else
            guard.CheckAndDie(new(guard.propertiesComponent.lives) { Clip = DeathClip.Knife });
        stage.Wait(after);
        Assert.True(guard.isEnemyDied);
        guard.CreateEnemyAfterCheckPoint();
        stage.Wait(1);
        Assert.False(guard.effectsManager!.Find(EffectType.kBloodPool)!.Active);
        Assert.False(guard.effectsManager.BurnEffect!.Node.Active);
        Assert.Equal(bar.Y, guard.HealthPointsBg.LocalPosition.Y, 0.01f);
    }

    private EnemyPatrol Guard(float x, bool walks, string template = "Enemy")
    {
        EnemyPatrol guard = stage.Guard(x, template, walks: walks);
        // A guard off the screen looks for nobody, so without this the sightings in these tests
        // would not happen.
        guard.isVisible = true;
        return guard;
    }
}
