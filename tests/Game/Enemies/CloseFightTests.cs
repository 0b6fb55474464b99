/*
 * Covers fighting at arm's length: stabs, kicks, a heavy guard's turning step and the flying
 * wrist. The tests call the guard's handlers directly, such as EnemyStabbed or
 * EnemyMeleeAttackFinished, instead of playing the whole animation. Several first hold the world
 * for the hero or take the controls away, and then check that the blow gives them back. Apart from
 * the duel, which brings its own world, they share the walled floor from the constructor.
 */
namespace Velbrand.Tests;

/// <summary>The hero's blows from nearby, and how a guard takes them.</summary>
public sealed class CloseFightTests : IDisposable
{
    private readonly GuardStage stage = new();

    public CloseFightTests()
    {
        stage.Wall(20);
        stage.Wall(260);
        stage.Floor(0, 300);
    }

    public void Dispose() => stage.Dispose();

    /// <summary>One guard aims at the hero, and the other has not noticed him until then.</summary>
    [Fact]
    public void A_guard_who_notices_him_while_the_world_waits_kicks_at_once()
    {
        using var duel = new Duel(175, 200, 180);
        // The second guard is switched off until the hero's turn has come, so he plays no part in
        // bringing it about.
        duel.Guards[1].Node.Active = false;
        duel.WaitForTurn();
        EnemyPatrol other = duel.Guards[1];
        other.Node.Active = true;
        other.SetEnemyState(EnemyState.NormalWalk);
        // He is frozen like the rest of the waiting world, and his kick has to get through all the
        // same.
        other.Freeze();
        other.KickPlayer(false);
        duel.Game.Until(() => duel.Hero.fallDown && duel.Hero.lifes < duel.Hero.totalLives, 2, "is kicked");
    }

    [Fact]
    public void A_guard_who_survives_a_stab_lies_down_and_one_who_does_not_dies_once()
    {
        EnemyPatrol guard = stage.Guard(100);
        // The world is held for the hero first, so that the check of IsPaused below shows the stab
        // letting it go.
        stage.Director.Turn.WaitForHero();
        guard.EnemyStabbed(new(1) { Clip = DeathClip.Stab });
        Assert.True(guard is { enemyFallDown: true, isEnemyDied: false });
        Assert.False(guard.timeManager.IsPaused);

        guard.EnemyStabbed(new(1000) { Clip = DeathClip.Stab });
        // A second deadly stab reaches a guard who is already dead; it must not add to the count
        // of kills.
        guard.EnemyStabbed(new(1000) { Clip = DeathClip.Stab });
        Assert.True(guard.isEnemyDied);
        Assert.Equal(1, stage.Mission.enemiesKilled);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_death_of_the_last_opponent_ends_the_fight(bool isQuiet)
    {
        EnemyPatrol guard = stage.Guard(100);
        guard.playerDetected = true;
        // The fight has to be on beforehand, or its end would prove nothing.
        Assert.True(stage.Director.CanEnemiesTargetPlayer());
        guard.Die(new() { IsQuiet = isQuiet });
        Assert.False(stage.Hero.IsPlayerInCombatMode);
    }

    /// <summary>
    /// A free step leads from 100 to 103. An edge at 104 forbids it altogether rather than
    /// shortening it. The walls in the last two rows differ in depth but begin at the same place:
    /// 105 less half of 2 and 119 less half of 30 are both 104.
    /// </summary>
    [Theory]
    [InlineData(null, null, 103)]
    [InlineData(null, 104f, 100)]
    [InlineData(105f, null, 103)]
    [InlineData(119f, null, 103, 30)]
    public void A_turning_heavy_guard_steps_as_far_as_there_is_room(float? wall, float? edge, float end, float thick = 2)
    {
        EnemyPatrol guard = stage.Guard(100, "OslanSkin1");
        if (wall is { } x)
            stage.Wall(x, thick);
        if (edge is { } at)
            stage.Edge(at);
        // His front is at 101, so a step of 3 brings it to 104, just up to the walls of the last
        // two rows.
        guard.bounds = new(new(99, 0), new(101, 6));
        guard.enemyBehaviour.TriggerTurnMovement();
        stage.Wait(0.4f);
        // The whole number 2 is a count of decimals, not a tolerance, so he must end almost
        // exactly there.
        Assert.Equal(end, guard.Node.Position.X, 2);
    }

    [Fact]
    public void The_fist_of_a_heavy_one_hurts_and_his_boot_throws_down()
    {
        EnemyPatrol guard = stage.Guard(100, "OslanSkin1");
        stage.Hero.Pretend(hero => new Recovering(hero) { Opponent = guard });
        guard.enemyBehaviour.OslanStealthKick();
        Assert.False(stage.Hero.IsPlayerFallDown);
        // The same call gives a different blow the second time: the first is the fist, which
        // leaves the hero standing, and the second the boot.
        guard.enemyBehaviour.OslanStealthKick();
        Assert.True(stage.Hero.IsPlayerFallDown);
    }

    [Fact]
    public void After_a_blow_from_behind_the_player_has_his_controls_back()
    {
        EnemyPatrol guard = stage.Guard(100, "OslanSkin1");
        stage.Director.Turn.WaitForHero();
        guard.CloseUp.BeginFromAfar();
        stage.Hero.Pretend(hero => new KillingQuietly(hero, guard));
        // The controls are taken here so that the end of the blow has something to give back,
        // along with the world's time and the close look.
        Controls.Take(stage.Hero.deed);
        guard.EnemyMeleeAttackFinished();
        Assert.True(stage.Mission.inputController.IsEnabled);
        Assert.False(guard.timeManager.IsPaused || stage.Hero.isInMeleeAttack);
        Assert.True(guard.playerDetected);
    }

    [Fact]
    public void Called_by_a_colleague_while_he_strikes_back_a_heavy_one_leaves_the_close_look_too()
    {
        EnemyPatrol guard = stage.Guard(100, "OslanSkin1");
        guard.CloseUp.BeginFromAfar();
        guard.enemyBehaviour.OslanStealthKick();
        guard.Shoot();
        // Starting to shoot must end the melee and return the controls in one go, since the kick's
        // own ending may no longer come.
        Assert.Equal((true, false, true), (guard.IsAiming, guard.meleeAttackMode, stage.Mission.inputController.IsEnabled));
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void The_flying_wrist_hits_once_and_nobody_in_the_air(bool isOnGround, bool isHit)
    {
        EnemyPatrol guard = stage.Guard(100, "Thessin");
        ThessinRoboticArmBehaviour wrist = guard.Wrist!.Get<ThessinRoboticArmBehaviour>()!;
        stage.Hero.isGrounded = isOnGround;
        BoxCollider body = stage.Hero.PlayerBoxCollider = stage.Hero.Node.Add<BoxCollider>();
        stage.Hero.PlayerCollider = stage.Hero.Node.Add<CapsuleCollider>();
        stage.Hero.Node.Position = new(110, 0, 0);
        // One contact serves for both touches, so the second differs only in the hero's state.
        var contact = new Contact(false, guard.Wrist!.Get<BoxCollider>()!, body, default, default);
        wrist.TouchBegan(contact);
        Assert.Equal(isHit, stage.Hero.IsPlayerFallDown);
        stage.Hero.Pretend(null);
        stage.Hero.isGrounded = true;
        // The hero is now on the ground and standing in both cases, and still is not hit: the
        // first touch uses the punch up even when it found him in the air.
        wrist.TouchBegan(contact);
        Assert.False(stage.Hero.IsPlayerFallDown);
    }

    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    [InlineData(240)]
    public void The_wrist_flies_equally_fast_whatever_the_frames(int rate)
    {
        EnemyPatrol guard = stage.Guard(100, "Thessin");
        PlayerControl hero = stage.PutHero(115);
        hero.PlayerCollider = hero.Node.Add<CapsuleCollider>();
        hero.isGrounded = guard.Wrist!.Active = true;
        Routine punch = guard.StartRoutine(guard.ScaleWrist(13));
        float struck = 0, back = 0;
        for (; !punch.IsDone; back += 1f / rate)
        {
            stage.World.Frame(1f / rate);
            // Time is added only until he falls, while the loop's own counter runs on until the
            // wrist is back.
            struck += hero.IsPlayerFallDown ? 0 : 1f / rate;
        }
        // At 20 frames a second one frame lasts 0.05 seconds, so the tolerance of 0.06 allows for
        // being a single frame late.
        Assert.Equal(0.2f, struck, 0.06f);
        Assert.Equal(0.45f, back, 0.1f);
    }
}
