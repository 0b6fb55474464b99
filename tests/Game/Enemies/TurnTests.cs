/*
 * Checks when the hero's turn begins, what spends it, when his clock stands still and how a fight
 * ends. Each test builds a `Duel` from positions along the floor, the hero's first and then those
 * of the guards, and most wait for his turn before they act. Some then assert what has changed,
 * while others pass simply because the next turn or the end of the fight arrives. What may last
 * only a frame is caught by handlers on `Framed`, which remember it until the assertion.
 */
namespace Velbrand.Tests;

/// <summary>Whose turn it is in a fight, and what ends it.</summary>
public sealed class TurnTests
{
    [Theory]
    [InlineData(6)]
    [InlineData(20)]
    public void A_dash_lets_aiming_guards_fire_and_spends_one_turn(float way)
    {
        using var duel = new Duel(175, 200);
        duel.WaitForTurn();
        // Shows that nobody has fired yet, so the shot seen after the dash is the answer to it.
        Assert.False(duel.WasShotAt);
        duel.SkilledPlayer.Dash(-way);
        Assert.True(duel.WasShotAt);

        duel.WaitForTurn();
        // `counter` runs down during his turn. Three seconds on, it must still be his turn with 5
        // to 8 left, so the dash has not cost him a second one.
        duel.Game.Wait(3);
        Assert.True(duel.Hero.isPlayersTurn);
        Assert.InRange(duel.Hero.counter, 5, 8);
    }

    /// <summary>What the player touches before he can have seen the fight is no move in it: nobody answers, and the hero still has his turn.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(0.5f, true)]
    public void A_shot_is_answered_only_once_the_player_has_seen_that_he_was_found(float after, bool isAnswered)
    {
        using var duel = new Duel(175, 200, 205);
        duel.Hero.UpdateSelectedWeapon(Constants.GUN);
        // He must survive the shot, or he could not answer it.
        duel.Guards[0].propertiesComponent.lives = 10_000;
        // Ends the fight that is already on, so that `after` is measured from the moment he is
        // found anew.
        duel.Hero.disableCombatMode();
        bool wasAnswered = false;
        // Looks at each frame and keeps the result, since a guard may have left the `Fired` stage
        // by the time of the assertion.
        duel.Game.Framed += () => wasAnswered |= duel.Guards.Exists(static guard => guard.deed is TakingAim { Now: TakingAim.Stage.Fired });
        duel.Game.Until(() => duel.Hero.inCombatMode, 5, "is found");
        duel.Game.Wait(after);
        duel.Tap(duel.Guards[0].Node.Place + new Vector2(0, 3));
        duel.Game.Until(() => duel.Hero.isShooting, 1, "shoots");
        duel.Game.Until(() => !duel.Hero.isShooting, 3, "has shot");
        Assert.Equal(isAnswered, wasAnswered);
        // Answered or not, the shot must leave a fight in which his turn comes again.
        duel.WaitForTurn();
    }

    /// <summary>The hero rolls closer as he shoots, and the answer goes to where he stood.</summary>
    [Fact]
    public void A_shot_from_afar_does_not_break_off_the_fight()
    {
        using var duel = new Duel(175, 200);
        duel.WaitForTurn();
        duel.Guards[0].propertiesComponent.lives = 10_000;
        // Fixes the guard's target at the height of 1.8 above where the hero stands now. He then
        // rolls on, and the bullet should miss him.
        duel.Guards[0].playerShootPosition = duel.Hero.Node.Position + new Vector3(0, 1.8f, 0);
        // Without armour to take it up, a hit would show in `lifes`.
        duel.Hero.armorPoints = 0;
        int health = duel.Hero.lifes;
        bool isOver = false;
        // Even a single frame outside the fight counts, although he may be back in it two seconds
        // later.
        duel.Game.Framed += () => isOver |= !duel.Hero.inCombatMode;
        duel.Hero.UpdateSelectedWeapon(Constants.GUN);
        duel.Hero.ShootEnemy(duel.Guards[0]);
        duel.Game.Wait(2);
        // From 175 to beyond 180 proves that he rolled closer, and the unchanged health that the
        // answer missed.
        Assert.Equal((true, false, health), (duel.Hero.Node.Place.X > 180, isOver, duel.Hero.lifes));
    }

    /// <summary>His foot meets the comrade before the leap has told the others that he is on his way.</summary>
    [Fact]
    public void A_leap_into_one_guard_is_answered_once_by_the_other()
    {
        using var duel = new Duel(175, 182, 200);
        duel.WaitForTurn();
        int shots = 0;
        // The bullets of the frame before. A bullet counts only when it first appears: frames with
        // {a}, {a, b} and {b} add 1, 1 and 0, which makes two shots.
        HashSet<Bullet> flying = [];
        duel.Game.Framed += () =>
        {
            Bullet[] now = [.. duel.Game.World.FindAll<Bullet>()];
            shots += now.Count(bullet => !flying.Contains(bullet));
            flying = [.. now];
        };
        // The leap aims at 195, beyond the guard at 182, so he runs into him on the way while the
        // one at 200 looks on.
        duel.Hero.StartJump(new(45, 12), new(195, Duel.Floor), null, 25, 0);
        duel.Game.Wait(1);
        Assert.Equal((true, 1), (duel.Guards[0].IsEnemyFallDown, shots));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_guard_on_the_floor_counts_a_dash_once_and_a_long_leap_at_its_pause_and_its_landing(bool leaps)
    {
        using var duel = new Duel(175, 200, 152);
        duel.WaitForTurn();
        EnemyPatrol lying = duel.Guards[1];
        lying.FallDown(default);
        duel.Hero.playerKickedEnemy = false;
        duel.Game.Until(() => lying.falldownCompleted, 3, "sees him lie");
        duel.WaitForTurn();
        // Enough turns that he does not rise during the test. The difference from
        // `enemyFalldownTurns` is what has been counted: 9 down to 7 means two.
        int turns = ((Floored)lying.deed).Turns = 9;
        if (leaps)
        {
            duel.SkilledPlayer.Jump(126, 136, Duel.Floor);
            // The leap has to be long enough to reach the pause in mid-air, as the first of its
            // two counts belongs there.
            Assert.True(duel.Hero.isPaused, duel.Describe());
            Assert.Equal(1, turns - lying.enemyFalldownTurns);
            // Nobody is left to aim at the hero: he flies on.
            duel.Hero.EndPauseState(false);
        }
        else
        {
            duel.SkilledPlayer.Dash(-8);
        }
        duel.Game.Until(() => duel.Hero.CanDrag, 5, "stands");
        // Leaves time for a count too many to show up after the landing.
        duel.Game.Wait(0.5f);
        Assert.Equal(leaps ? 2 : 1, turns - lying.enemyFalldownTurns);
    }

    [Fact]
    public void A_guard_who_cannot_hit_him_does_not_end_his_turn()
    {
        using var duel = new Duel(175, 200, 152);
        duel.WaitForTurn();
        // Prefers a guard who is not yet in the fight; if all are, the second one will do.
        EnemyPatrol blind = duel.Guards.Find(static guard => !guard.inCombatMode) ?? duel.Guards[1];
        blind.Do(new TakingAim(blind));
        // The order matters: he is already taking aim when he loses sight of the hero, and only
        // then comes the step before the shot, called here by hand.
        blind.isPlayerVisible = false;
        blind.PausePreShoot();
        // He gives up aiming, yet the world stays held and the turn stays with the hero.
        Assert.Equal((false, true, true), (blind.IsAiming, duel.IsWorldHeld, duel.Hero.isPlayersTurn));
    }

    /// <summary>The guard who aimed has fallen into a trap, say, and his comrades are still on their way.</summary>
    [Fact]
    public void When_nobody_aims_at_him_any_more_the_others_come_nearer()
    {
        using var duel = new Duel(175, 200);
        duel.WaitForTurn();
        duel.Guards[0].MakeShootingFalse(false);
        duel.Game.Mission.enemyController.Turn.Take();
        // The only guard no longer aims and the turn has been taken, so a new turn comes only if
        // he gets ready again. Its coming is the whole check.
        duel.WaitForTurn();
    }

    [Fact]
    public void When_all_lie_his_clock_runs_until_they_rise()
    {
        using var duel = new Duel(175, 200);
        duel.WaitForTurn();
        duel.Guards[0].FallDown(new(0));
        duel.Game.Wait(1);
        // Time in a row without the hero's turn, set back to zero whenever he has it. Two steps of
        // 0.1 pass; the third makes 0.3 and fails. `waited` keeps a guard who never rises from
        // running the loop for ever.
        float idle = 0;
        for (float waited = 0; duel.Guards[0].IsEnemyFallDown; waited += 0.1f)
        {
            duel.Game.Wait(0.1f);
            idle = duel.Hero.isPlayersTurn ? 0 : idle + 0.1f;
            Assert.True(idle < 0.3f && waited < 25, duel.Describe());
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_pause_gives_the_hero_no_more_time_before_a_guard_aims(bool looksAway)
    {
        using var duel = new Duel(175, 200);
        EnemyPatrol guard = duel.Guards[0];
        duel.Game.Until(() => guard.shooting, 15, "sees him raise his gun");
        // The pauses must fall between raising the gun and aiming, or there would be no time left
        // to prolong.
        Assert.False(guard.shooted);
        // Three rounds, so that a little time won at each pause would add up.
        for (int i = 0; i < 3; i++)
        {
            if (looksAway)
            {
                // Losing the focus must open the pause screen just as the back key does. A frame
                // of no length lies between the two notices.
                duel.Game.World.Tell(Notice.LostFocus);
                duel.Game.World.Frame(0);
                duel.Game.World.Tell(Notice.GotFocus);
            }
            else
            {
                duel.Game.World.Touches.PressBack();
            }
            duel.Game.Wait(0.5f);
            Assert.NotNull(duel.Game.Mission.mainDriver!.pauseScreen);
            duel.Game.World.Touches.PressBack();
            duel.Game.Wait(0.1f);
            Assert.True(guard.shooting, duel.Describe());
        }
        // Only the 0.1 seconds after each pause are play, 0.3 in all, so he must aim soon after
        // the last one.
        duel.Game.Until(() => guard.shooted, 2, "is aimed at");
    }

    /// <summary>The hero has killed one guard, and the other kicks him.</summary>
    [Fact]
    public void When_he_stands_again_he_has_all_his_time()
    {
        using var duel = new Duel(175, 200);
        duel.WaitForTurn();
        duel.Hero.FallDown(duel.Guards[0], duel.Hero.Node.Position, 0);
        duel.Game.Until(() => duel.Hero.CanDrag, 10, "stands");
        // A full turn, not the rest of the one in which he was kicked.
        Assert.Equal(FightTurn.Length, duel.Hero.counter, 0.2f);
    }

    /// <summary>One guard aims at him, and another one comes up and kicks him.</summary>
    [Fact]
    public void His_time_does_not_run_out_while_he_lies()
    {
        using var duel = new Duel(175, 200);
        duel.WaitForTurn();
        // Waits until less than half a second is left. If the clock ran on while he lies, it would
        // be over long before he stands.
        duel.Game.Until(() => duel.Hero.counter < 0.5f, 15, "waits");
        duel.Hero.FallDown(duel.Guards[0], duel.Hero.Node.Position, 0);
        duel.Game.Until(() => duel.Hero.CanDrag, 10, "stands");
        Assert.Equal((false, false), (duel.WasShotAt, duel.Hero.isTurnAction));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_talk_or_a_round_of_the_camera_that_takes_the_controls_does_not_cost_him_his_time(bool isTalk)
    {
        using var duel = new Duel(175, 200);
        duel.WaitForTurn();
        DialogueController talk = DialogueController.instance!;
        CameraController view = duel.Game.Mission.cameraController!;
        // Both ways switch the controls off and later on again: the talk by itself, the camera
        // through the callback at the end of its way back.
        if (isTalk)
            talk.DisplayDialogue(0, disableHUD: true);
        else
            view.GoToPosition(new(300, 20, 0), null, () => view.resetCameraToDefaultPosition(view.GetCameraPosition(), talk.EnableHUD));
        duel.Game.Until(() => !talk.isHUDActive, 2, "looks on");
        // Read only once the controls are gone, since until then his time may run.
        float left = duel.Hero.counter;
        duel.Game.Until(() => talk.isHUDActive, 60, "has the controls again");
        Assert.Equal(left, duel.Hero.counter, 0.2f);
    }

    [Fact]
    public void A_shot_that_another_clip_cuts_off_is_waited_for_by_nobody()
    {
        using var duel = new Duel(175, 200);
        EnemyPatrol guard = duel.Guards[0];
        duel.Game.Until(() => guard.shooting, 10, "sees him raise his gun");
        // Starts another clip while the gun is raised, so the shot never comes to its own end.
        guard.SetBulletImpactEffect();
        duel.Game.Wait(0.1f);
        Assert.False(guard.shooting);
        // Were anybody still waiting for the lost shot, this turn would not come.
        duel.WaitForTurn();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_guard_struck_down_on_his_way_to_the_hero_who_finds_nobody_when_he_stands_ends_the_fight(bool hasPost)
    {
        using var duel = new Duel(175, 200);
        EnemyPatrol guard = duel.Guards[0];
        guard.idleByDefault = hasPost;
        duel.WaitForTurn();
        // As after a kick that threw the hero out of the guard's sight.
        guard.Do(new Hurrying(guard));
        guard.FallDown(default);
        // The guard fell while hurrying to him, and the hero now stands somewhere else, so the
        // search on rising finds nobody.
        duel.Stand(20, 10);
        duel.Game.Until(() => !duel.Hero.IsPlayerInCombatMode, 40, "is left alone");
    }

    [Fact]
    public void The_end_of_a_fight_lowers_all_guns()
    {
        using var duel = new Duel(175, 200, 152);
        duel.WaitForTurn();
        // With no lives and no armour left, a hit of 1 is enough. The armour is switched off as
        // well, because with it he might evade the hit by chance.
        duel.Hero.lifes = duel.Hero.armorPoints = 0;
        duel.Game.Mission.mainDriver!.playerArmor?.Active = false;
        duel.Hero.CheckAndDie(new(1) { IgnoresArmour = true });
        duel.Game.Wait(0.1f);
        Assert.False(duel.Guards.Exists(static guard => guard.shooting), duel.Describe());
        // With the hero dead, the world must not stay held for a turn that nobody can take.
        Assert.Equal((false, false), (duel.IsWorldHeld, duel.Hero.isPlayersTurn));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, false)]
    [InlineData(2, false)]
    [InlineData(0, true)]
    [InlineData(1, true)]
    [InlineData(2, true)]
    [InlineData(3, true)]
    public void A_guard_cut_off_in_the_middle_of_a_kick_lets_the_hero_go(int how, bool hasMet)
    {
        using var duel = new Duel(175, 178);
        EnemyPatrol guard = duel.Guards[0];
        // Either the foot has already met the hero, or the kick has only begun. The two leave
        // different things to undo.
        duel.Game.Until(() => hasMet ? duel.Hero.enemyKicked == guard : !guard.kickingAnimationFinished, 10, "is kicked");
        // Shot dead with exactly the lives he has, hit by a dart, removed from the world, or, in
        // the last case, knocked down once his kick is over and the hero lies.
        if (how == 0)
            guard.CheckAndDie(new(guard.propertiesComponent.lives) { Clip = "Die" });
        else if (how == 1)
            guard.InjectedByPoisonDart();
        else if (how == 2)
            guard.Node.Destroy();
        else
        {
            duel.Game.Until(() => guard.kickingAnimationFinished, 3, "lies");
            guard.FallDown(default);
        }
        // However the guard was stopped, the hero must not go on waiting for him.
        duel.Game.Until(() => duel.Hero.CanDrag, 4, "is free");
    }
}
