/*
 * Drives the boss through flights, blows, wounds and falls on a small stage with a floor and a
 * wall near either end. The constructor puts him at x = 100 and the hero at 60, and xUnit builds a
 * new instance per case, so positions and health don't leak from one case to the next. A flight is
 * prepared by writing its goal into playerPrevPosition and then calling StartJump. Pretend puts a
 * character straight into a deed such as HangingInAir, so a test can begin in the middle of a
 * fight. After that the test advances the world by frames or seconds and looks at where the boss
 * is and what he does.
 */
namespace Velbrand.Tests;

/// <summary>The boss flies at the hero instead of walking.</summary>
public sealed class BossTests : IDisposable
{
    private readonly GuardStage stage = new();
    private readonly EnemyPatrol boss;

    public BossTests()
    {
        stage.Wall(20);
        stage.Wall(260);
        stage.Floor(0, 300);
        boss = stage.Guard(100, "Vantrel");
        stage.PutHero(60);
    }

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(0.02f)]
    [InlineData(0.005f)]
    [InlineData(0.06f)]
    public void The_display_does_not_change_how_fast_he_is(float frame)
    {
        // The goal is 45 units away, so the allowed 0.44 to 0.62 seconds mean roughly 73 to 102
        // units a second. The range is wide because the time is counted in whole frames: at 0.06
        // the loop can only measure 0.48, 0.54 or 0.60 within it.
        boss.playerPrevPosition = new(145, 0, 0);
        boss.StartJump(false);
        float time = 0;
        // The limit of two seconds ends the loop if the dash never does; the range check below
        // then fails instead of the test hanging.
        for (; boss.isDashing && time < 2; time += frame)
            stage.World.Frame(frame);
        Assert.Equal(145, boss.Node.Position.X, 1f);
        Assert.InRange(time, 0.44f, 0.62f);
    }

    [Theory]
    [InlineData(0, 20, true)]
    [InlineData(20, 0, false)]
    public void He_hangs_in_the_air_after_a_jump_upwards_only(float from, float to, bool hangs)
    {
        // Only the height is changed, so he still starts at x = 100 and the goal is 10 units to
        // the side in both cases.
        boss.Node.Position = boss.Node.Position with { Y = from };
        boss.playerPrevPosition = new(110, to, 0);
        boss.StartJump(false);
        Assert.True(boss.isJumping);
        // Fifty frames of 0.02 make one second at most. The loop also ends when the time is used
        // up, which is why isJumping is checked once more at the end.
        for (int i = 0; i < 50 && boss.isJumping; i++)
            stage.World.Frame(0.02f);
        // Ten is halfway between the two heights: after the jump up he must still be above it,
        // after the jump down below it.
        Assert.Equal(hangs, boss.Node.Position.Y > 10);
        Assert.False(boss.isJumping);
    }

    [Fact]
    public void His_blow_is_heard_when_it_lands()
    {
        // The clips are loaded before the blow, because the sounds are recognised afterwards by
        // the name of the clip that plays.
        SoundManager.Instance.LoadAllAudioClipsFromPathToList("Mission");
        stage.PutHero(boss.Node.Place.X - 4);
        boss.isPlayerVisible = true;
        boss.KickPlayer(pushPlayer: false);
        // Directly after the call only the swing may sound. The hit belongs to the moment when the
        // hero is struck, which has to come within the next 0.4 seconds.
        Assert.Equal((true, false), (IsHeard("sfx_vantrel_attack_swing"), IsHeard("sfx_vantrel_attack_hit")));
        stage.Wait(0.4f);
        Assert.True(stage.Hero.deed is Lying { IsStruck: true } && IsHeard("sfx_vantrel_attack_hit"));
    }

    /// <param name="strikes">The hero has leapt into him; otherwise he only evades.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void His_answer_to_a_leap_is_heard_if_it_hurts(bool strikes)
    {
        SoundManager.Instance.LoadAllAudioClipsFromPathToList("Mission");
        stage.PutHero(boss.Node.Place.X - 4);
        // Health is read before the blow because the test compares it with what is left and does
        // not depend on how strong the blow is.
        int health = stage.Hero.GetPlayerLifes();
        boss.PunchPlayer(damagePlayer: strikes);
        Assert.Equal((strikes, strikes), (stage.Hero.GetPlayerLifes() < health, IsHeard("sfx_vantrel_attack_hit")));
    }

    /// <summary>The hero lets go of a wall, and the boss wants to the place where he hung.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    public void He_never_flies_through_a_wall(float height)
    {
        // The goal lies 2 units beyond the middle of the right wall, at 260, so a flight that only
        // aimed at the goal would pass through it.
        boss.playerPrevPosition = new(262, height, 0);
        boss.StartJump(false);
        stage.Wait(2);
        // The lower bound shows that he did fly up to the wall and did not just stay at 100; the
        // upper bound keeps him on the near side of it.
        Assert.InRange(boss.Node.Position.X, 250, 259);
    }

    [Theory]
    [InlineData(14, true)]
    [InlineData(0, false)]
    public void Flying_on_from_where_he_hung_he_hangs_again_unless_he_reaches_the_floor(float to, bool hangs)
    {
        // He is raised before the deed is created, so HangingInAir begins with him already at 20.
        // Both goals are lower than that: 14 is still in the air and 0 is the floor.
        boss.Node.Position = boss.Node.Position with { Y = 20 };
        boss.Pretend(static boss => new HangingInAir(boss));
        boss.playerDetected = boss.isPlayerVisible = true;
        boss.playerPrevPosition = new(110, to, 0);
        boss.StartJump(false);
        for (int i = 0; i < 50 && boss.isDashing; i++)
            stage.World.Frame(0.02f);
        Assert.Equal(to, boss.Node.Position.Y, 1f);
        // isPaused tells hanging from going on: it must be set again at 14 and be clear once he
        // has reached the floor.
        Assert.Equal(hangs, boss.isPaused);
    }

    [Fact]
    public void When_he_meets_the_hero_in_the_air_he_comes_down_from_there()
    {
        boss.Node.Position = boss.Node.Position with { Y = 20 };
        boss.Pretend(static boss => new HangingInAir(boss));
        boss.playerPrevPosition = new(boss.Node.Position.X + 30, 0, 0);
        boss.StartJump(false);
        (float x, float longest) = (boss.Node.Position.X, 0);
        // The collision is reported again before each frame for as long as the dash lasts, so
        // repeated reports must neither stop his fall nor throw him about.
        for (int i = 0; i < 50 && boss.isDashing; i++)
        {
            // The height is taken before OnDashEnd, so a sudden move made by that call counts as
            // well as the one made by the frame.
            float before = boss.Node.Position.Y;
            boss.OnDashEnd(playerCollided: true);
            stage.World.Frame(0.02f);
            longest = MathF.Max(longest, before - boss.Node.Position.Y);
        }
        // He must land below the point where the two met and not at the goal 30 units further on.
        Assert.Equal(0, Vector2.Distance(new(x, 0), boss.Node.Place), 1f);
        // A fall that snapped him from 20 to the floor would give 20 here; at most 3 units a frame
        // means he comes down visibly.
        Assert.InRange(longest, 0, 3);
    }

    [Fact]
    public void In_the_air_he_takes_no_steps_towards_a_hero_who_passes_far_away()
    {
        boss.Node.Position = boss.Node.Position with { Y = 20 };
        boss.Pretend(static boss => new HangingInAir(boss));
        boss.playerDetected = boss.isPlayerVisible = true;
        // PutHero returns the hero, whose position is then replaced to lift him to 20, level with
        // the boss but 120 units away.
        stage.PutHero(220).Node.Position = new(220, 20, 0);
        boss.MoveEnemyToNearPlayerForShooting();
        Assert.True(boss.isPaused);
    }

    [Fact]
    public void In_the_air_the_boss_aims_at_a_hero_who_hangs_beside_him()
    {
        stage.Hero.Pretend(static hero => new Hovering(hero, default, default));
        boss.Pretend(static boss => new HangingInAir(boss));
        // Two units are close enough for a blow to be a rival choice, so the test asks both that
        // he shoots and that he has not kicked.
        stage.PutHero(boss.Node.Place.X - 2);
        boss.playerDetected = boss.isPlayerVisible = true;
        boss.SetEnemyState(EnemyState.Alert);
        Assert.True(boss.IsShooting());
        Assert.False(boss.enemykickedPlayer);
    }

    /// <summary>
    /// Both conditions are needed for the strike: the first row has both, and each of the others
    /// lacks one.
    /// </summary>
    [Theory]
    [InlineData(true, true, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    public void Once_shot_down_the_boss_strikes_a_hero_who_stays_in_the_air_after_a_shot(bool wasShotDown, bool hasFired, bool strikes)
    {
        if (wasShotDown)
        {
            boss.Node.Position = boss.Node.Position with { Y = 20 };
            boss.Pretend(static boss => new HangingInAir(boss));
            // The wound is a real shot of one point, not a flag set by hand, so the boss goes
            // through the whole fall. Four seconds let him come down before the hero is put in the
            // air.
            boss.CheckAndDie(stage.Hero.WoundWith(Constants.AUTOMATIC_RIFFLE, 1));
            stage.Wait(4);
        }
        stage.PutHero(90).Node.Position = new(90, 20, 0);
        stage.Hero.Pretend(hero => new Hovering(hero, default, default) { HasFired = hasFired });
        // The goal is 2 units beside the hero and at his height, so the flight ends within reach
        // of him whether or not a strike follows.
        boss.playerPrevPosition = new(92, 20, 0);
        boss.StartJump(false);
        stage.Wait(0.6f);
        Assert.Equal(strikes, stage.Hero.IsPlayerFallDown);
        // The hero is out of sight.
        stage.PutHero(290);
        // With the hero far off and no longer detected, the boss has to come down in all three
        // cases, also after a flight that ended in no strike.
        boss.playerDetected = false;
        stage.Wait(2);
        Assert.Equal(0, boss.Node.Position.Y, 1f);
    }

    [Fact]
    public void A_hero_who_waits_in_the_air_for_his_answer_flies_on_when_he_dies()
    {
        stage.PutHero(90).Node.Position = new(90, 20, 0);
        stage.Hero.Pretend(static hero => new Hovering(hero, default, default) { HasFired = true });
        // The damage equals the lives he has, so this single hit kills him whatever health his
        // template gives him.
        boss.CheckAndDie(new(boss.propertiesComponent.lives) { By = HitBy.Barrel });
        Assert.True(boss.isEnemyDied);
        // Hovering waits for the boss's answer. A dead boss gives none, so his death itself has to
        // move the hero on to Leaping.
        Assert.IsType<Leaping>(stage.Hero.deed);
    }

    /// <summary>There is a ceiling behind the hero; the boss's eyes and his pistol point at different places on it.</summary>
    [Theory]
    [InlineData(-2)]
    [InlineData(-30)]
    public void The_pistol_of_the_boss_points_at_a_hero_who_hangs_above_him(float side)
    {
        stage.Floor(0, 300, 60);
        stage.PutHero(boss.Node.Place.X + side);
        // Only the height is replaced; the sideways offset from the line before, 2 or 30 units to
        // the left, stays.
        stage.Hero.Node.Position = stage.Hero.Node.Position with { Y = 14 };
        boss.IsFacingRight = false;
        stage.Wait(0.1f);
        boss.CalculatePlayerShootPosition();
        Vector3 muzzle = boss.GetGunPoint();
        var from = new Vector2(muzzle.X, muzzle.Y);
        // The direction is made one unit long so that the cross product below comes out as a
        // distance.
        Vector2 way = Vector2.Normalize(new Vector2(boss.playerShootPosition.X, boss.playerShootPosition.Y) - from),
            hero = stage.Hero.PlayerBoxCollider.Bounds.Centre - from;
        // This is how far the middle of the hero's box lies from the line of fire. With a way of
        // (-1, 0) and the hero at (-30, 0.5) from the muzzle it gives 0.5, which passes; the limit
        // is 1 unit, however far away he is.
        Assert.InRange(MathF.Abs(way.X * hero.Y - way.Y * hero.X), 0, 1);
    }

    [Theory]
    [InlineData(40, 94)]
    [InlineData(97, 100)]
    public void From_a_blow_he_leaps_backwards_unless_a_wall_is_there(float wall, float end)
    {
        // This wall comes on top of the two from the constructor. At 40 it leaves room for the
        // leap of 6 units, from 100 to 94; at 97 it is in the way and he stays at 100.
        stage.Wall(wall);
        boss.PunchPlayer(false, null, false);
        stage.Wait(0.98f);
        Assert.Equal(end, boss.Node.Position.X, 1f);
    }

    [Theory]
    [InlineData("L5", true)]
    [InlineData("L10", false)]
    public void Badly_hurt_he_makes_off_at_the_first_meeting(string level, bool escapes)
    {
        // The level decides whether he escapes: health, goal and waiting time are the same in both
        // cases.
        stage.Manager.currentLevelCode = level;
        boss.propertiesComponent.lives = 1;
        boss.playerPrevPosition = new(110, 0, 0);
        boss.StartJump(false);
        stage.Wait(0.3f);
        Assert.Equal(escapes, boss.isDeathSequenceStarted);
        // The hero is held exactly when the boss makes off, so both values must agree with the
        // same flag.
        Assert.Equal(escapes, stage.Hero.PausedByNarratveEnemy);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1000)]
    public void The_boss_falls_when_shot_in_the_air_and_dies_only_of_enough_damage(int lives)
    {
        boss.Node.Position = boss.Node.Position with { Y = 20 };
        boss.Pretend(static boss => new HangingInAir(boss));
        boss.playerDetected = true;
        boss.propertiesComponent.lives = lives;
        // The quests are filled in before the shot, because the award is looked up in the
        // session's list afterwards; if it were missing there, the test would fail with a null
        // reference.
        new Node("Awards").Add<QuestManager>().SyncAllQuests();
        boss.CheckAndDie(stage.Hero.WoundWith(Constants.AUTOMATIC_RIFFLE, 100));
        stage.Wait(4);
        Assert.Equal(0, boss.Node.Position.Y, 1f);
        QuestModal award = stage.Manager.gameSessionHandler.gameSession!.questsList.Find(static quest => quest.questType == (int)QuesTypes.kKillUsingAutomaticRifle)!;
        int kills = lives == 1 ? 1 : 0;
        // The shot does 100 points, so a boss with 1 life dies and one with 1000 lives on. A death
        // must count once for the mission and once for the award, and a mere fall for neither.
        Assert.Equal((lives == 1, kills, kills), (boss.isEnemyDied, stage.Mission.enemiesKilled, award.currentCount));
    }

    [Fact]
    public void The_blade_of_a_hero_who_leaps_into_the_boss_can_be_the_last_blow()
    {
        boss.Node.Position = boss.Node.Position with { Y = 20 };
        boss.Pretend(static boss => new HangingInAir(boss));
        boss.playerDetected = true;
        boss.propertiesComponent.lives = 1;
        stage.Hero.usedWeapon = Constants.SHOE_KNIFE;
        stage.Hero.weaponType = WeaponType.ShoeKnife;
        boss.AttackPlayerInMidAir();
        stage.Wait(4);
        Assert.True(boss.isEnemyDied);
        Assert.Equal(0, boss.Node.Position.Y, 1f);
    }

    [Fact]
    public void Shot_down_he_lies_for_a_moment_before_he_aims_again()
    {
        boss.Node.Position = boss.Node.Position with { Y = 12 };
        boss.Pretend(static boss => new HangingInAir(boss));
        boss.IsFacingRight = false;
        boss.isVisible = boss.playerDetected = true;
        // The world is held while he is hit and for 0.1 seconds after. Pause and Resume name the
        // same holder, so the pause made here is the one that is lifted.
        stage.Mission.timeManager.Pause(this);
        boss.VantrelMidAirDamageByPlayerAttack();
        stage.Wait(0.1f);
        stage.Mission.timeManager.Resume(this);
        // The end of the fall is polled in small steps, up to 4 seconds, so that the short time on
        // the floor is not skipped.
        for (int i = 0; i < 200 && boss.deed is ShotDown; i++)
            stage.Wait(0.02f);
        Assert.IsType<Floored>(boss.deed);
        stage.Wait(2);
        Assert.IsType<TakingAim>(boss.deed);
    }

    [Fact]
    public void Shot_down_onto_the_hero_he_kicks_him_and_goes_on()
    {
        stage.PutHero(96).PlayerCollider = stage.Hero.Node.Add<CapsuleCollider>();
        boss.VantrelMidAirDamageByPlayerAttack();
        boss.isPlayerVisible = true;
        boss.KickPlayer(false);
        // This shows that the kick is under way; EnemyKickFinished below then stands for the end
        // of its animation.
        Assert.False(boss.kickingAnimationFinished);
        // The kick has thrown the hero far away.
        stage.PutHero(250);
        boss.EnemyKickFinished();
        boss.MoveEnemyToSearchState();
        // A kick that still counted as unfinished could keep him from searching, so the new state
        // shows that he is free of it.
        Assert.Equal(EnemyState.Search, boss.currentState);
    }

    [Theory]
    [InlineData(WeaponType.Knife, true)]
    [InlineData(WeaponType.AutomaticRiffle, false)]
    public void Out_of_the_blue_he_leaps_from_a_blow_and_staggers_from_a_burst(WeaponType weapon, bool leaps)
    {
        // AlertCurrentEnemy is told nothing about the weapon, so the hero must hold it before the
        // call.
        stage.Hero.weaponType = weapon;
        stage.Hero.isActive = true;
        boss.AlertCurrentEnemy(false);
        Assert.Equal(leaps, boss.vantrelJumpingAway);
        stage.Wait(0.1f);
        Assert.Equal(leaps ? "MeleeJump" : "BulletImpact", boss.animator.State);
    }

    [Fact]
    public void When_he_has_collected_himself_he_is_at_the_hero_again()
    {
        stage.Hero.weaponType = WeaponType.AutomaticRiffle;
        stage.Hero.isActive = true;
        boss.AlertCurrentEnemy(false);
        boss.playerDetected = boss.isPlayerVisible = true;
        float from = boss.Node.Position.X;
        stage.Wait(1.5f);
        // He has to come at least 20 units nearer without passing the hero: starting from 100,
        // that is between 60 and 80.
        Assert.InRange(boss.Node.Position.X, stage.Hero.Node.Position.X, from - 20);
    }

    /// <summary>
    /// Only sources that are playing at this moment count, so a sound that has ended is not heard.
    /// A source without a clip is passed over.
    /// </summary>
    private bool IsHeard(string clip) => stage.World.FindAll<SoundSource>().Any(source => source.IsPlaying && source.Clip?.Name == clip);
}
