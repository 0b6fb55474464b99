/*
 * Brings the hero into each deed of a table, cuts it off by death, capture, a hit, a cut scene or
 * another clip, and checks that he is free afterwards. Begin starts a deed by its name, waits and
 * makes sure that he is really in it. After the interruption AssertWalks measures his walk once
 * the level was retried, and AssertGoesOn accepts a deed that lasts or tests that he can move. The
 * remaining tests set up single situations by hand: kicks at edges and walls, guards, music and
 * the pause menu.
 */
namespace Velbrand.Tests;

/// <summary>Whatever the hero does may be cut off at any moment, and afterwards he is free again.</summary>
public sealed class DeedTests
{
    /// <summary>
    /// Begin starts the deed, Wait is the game time to let pass after it, and What is the deed he
    /// must be in at that moment. The time picks the phase: the same vent climb is IntoVent after
    /// 0.6 seconds and InVent after 1.2. Changing the length of a movement can therefore call for a
    /// new Wait here.
    /// </summary>
    private static readonly Dictionary<string, (Action<FieldStage> Begin, float Wait, Type What)> deeds = new()
    {
        ["stands"] = (static _ => { }, 0, typeof(OnFoot)),
        ["is about to leap"] = (static stage => stage.Hero.StartJump(new(20, 60), default, null, 40, 0.4f), 0.2f, typeof(Leaping)),
        ["leaps"] = (static stage => stage.Hero.StartJump(new(20, 60), default, null, 40, 0), 0.3f, typeof(Leaping)),
        ["stops in mid-air"] = (static stage =>
        {
            // Unlike the plain leaps this one passes 10 in place of null. Together with the combat
            // set up in the next line it has him Hovering after half a second.
            stage.Hero.StartJump(new(20, 60), default, 10, 40, 0);
            // Sets both flags at once. The stage must have at least one enemy, or the index fails.
            stage.Mission.enemyController.enemiesList[0].playerDetected = stage.Hero.inCombatMode = true;
        }, 0.5f, typeof(Hovering)),
        ["has landed"] = (static stage => stage.Hero.StartJump(new(20, 20), default, null, 20, 0), 0.5f, typeof(Landing)),
        ["dashes"] = (static stage => stage.Hero.StartDash(Vector2.UnitX, FieldStage.Site + new Vector2(30, 0)), 0.1f, typeof(Dashing)),
        ["falls"] = (static stage => Hang(stage, isWall: false, static hold => hold.LetGoAndFall()), 0.1f, typeof(Falling)),
        ["hangs"] = (static stage => Hang(stage, isWall: false), 0.1f, typeof(Holding)),
        ["clings"] = (static stage => Hang(stage, isWall: true), 0.1f, typeof(Holding)),
        ["climbs up"] = (static stage => Hang(stage, isWall: false, static hold => hold.ClimbUp()), 0.3f, typeof(PullingUp)),
        ["staggers"] = (static stage => stage.Hero.SetBulletImapct(), 0.1f, typeof(Staggering)),
        ["climbs into a vent"] = (static stage => ClimbInto(stage, isCrate: false), 0.6f, typeof(IntoVent)),
        ["crawls"] = (static stage => ClimbInto(stage, isCrate: false), 1.2f, typeof(InVent)),
        ["hangs on a ladder"] = (static stage =>
        {
            // He is put 12 above the ground, higher than the 7 that the death test allows, so a
            // hero killed here has to come down from the ladder.
            stage.Hero.IsInLadder = true;
            stage.Hero.Node.Place += new Vector2(0, 12);
        }, 0.2f, typeof(OnLadder)),
        ["walks a rope"] = (static stage => stage.Hero.Do(new OnRope(stage.Hero)), 0.7f, typeof(OnRope)),
        ["climbs onto a crate"] = (static stage => ClimbInto(stage, isCrate: true), 1.1f, typeof(IntoVent)),
        ["goes into hiding"] = (Hide, 0.1f, typeof(Hiding)),
        ["hides"] = (Hide, 1, typeof(Hiding)),
        ["pushes a crate"] = (static stage => Build<MovingBox>(stage, "MovingBox", 4).HandleButtonClick(null), 0.8f, typeof(AtCrate)),
        ["steps into a lift"] = (static stage => At(stage, static (ElevatorStop lift) => lift is { canOpenDoor: true, isStaircase: false })
            .HandleInteraction("open"), 0.6f, typeof(InLift)),
        ["stands in a lift"] = (static stage => At(stage, static (ElevatorStop lift) => lift is { canOpenDoor: true, isStaircase: false })
            .HandleInteraction("open"), 2, typeof(InLift)),
        ["shoots"] = (static stage => Shoot(stage, 0), 0.3f, typeof(Shooting)),
        ["shoots up"] = (static stage => Shoot(stage, 12), 0.3f, typeof(Shooting)),
        ["throws"] = (static stage => stage.Hero.PrepareToThrow(new(900, 500)), 0.1f, typeof(Throwing)),
        ["hurls a jar"] = (static stage =>
        {
            // Borrows the first jar of the level and puts it 3 beside him, with a guard at 20 as
            // the target. A level without a jar makes this entry fail.
            Swingable jar = stage.World.FindFirst<Swingable>()!;
            jar.Node.Place = FieldStage.Site + new Vector2(3, 0);
            stage.Hero.Do(new Hurling(stage.Hero, jar, stage.Guard(20)));
        }, 0.7f, typeof(Hurling)),
        ["hacks"] = (static stage =>
        {
            // Only a computer whose door is not locked and that has a health bar will do. At puts
            // him in front of it before it is triggered.
            SecurityRoom computer = At(stage, static (SecurityRoom computer) => computer is { isDoorLocked: false, healthBar: not null });
            computer.OnEventTriggered(computer.Node);
        }, 1, typeof(Hacking)),
        ["opens a safe"] = (static stage =>
        {
            // Picks a safe that is not hacked yet and has a negative dialogueIndex.
            CollectibleSafe safe = At(stage, static (CollectibleSafe safe) => safe is { isHacked: false, dialogueIndex: < 0 });
            safe.HandleButtonClick(safe.Node);
        }, 1, typeof(OpeningSafe)),
        ["opens a door"] = (static stage => stage.Hero.TriggerDoorAnimation(0, FieldStage.Site.X + 3), 0.2f, typeof(OpeningDoor)),
        ["strikes"] = (static stage => stage.Hero.StabEnemyWithKnife(stage.Guard(8), false), 0.2f, typeof(Striking)),
        ["leaps out of hiding"] = (static stage => stage.Hero.Do(new LeapingOut(stage.Hero, stage.Guard(8), new PlayerHider())), 0.1f, typeof(LeapingOut)),
        ["swings up"] = (static stage => Hang(stage, isWall: false, _ => stage.Hero.StabEnemyWithKnife(stage.Guard(2), true)), 0.2f, typeof(SwingingUp)),
        ["dives"] = (static stage => Hang(stage, isWall: false, _ => stage.Hero.StabEnemyWithKnife(stage.Guard(8), false)), 0.1f, typeof(Diving)),
        ["punches"] = (static stage => stage.Hero.StartPunchAttack(stage.Guard(8), 0), 0.4f, typeof(Punching)),
        ["has punched"] = (static stage => stage.Hero.StartPunchAttack(stage.Guard(8), 0), 1.5f, typeof(Recovering)),
        ["kicks"] = (static stage => stage.Hero.KickEnemy(stage.Guard(4), 0, false), 0.2f, typeof(Kicking)),
        ["finishes off"] = (static stage => stage.Hero.StabEnemy(stage.Guard(3), 1), 0.2f, typeof(FinishingOff)),
        ["kills quietly"] = (static stage => stage.Hero.StabEnemy(stage.Guard(2, left: false), 2), 0.2f, typeof(KillingQuietly)),
        ["lies"] = (static stage => stage.Hero.FallDown(stage.Guard(4), stage.Hero.Node.Position, 0), 0.5f, typeof(Lying)),
        ["lies under a dog"] = (static stage => stage.Guard(4, template: "dogs").MoveToDogAttackState(), 0.5f, typeof(Lying)),
        ["reels"] = (static stage => stage.Hero.Do(new Reeling(stage.Hero, "OslanAttackFallDownEffect")), 0.2f, typeof(Reeling)),
    };

    /// <summary>The hero does these until the player ends them.</summary>
    private static readonly Type[] lasting =
        [typeof(Holding), typeof(InVent), typeof(OnLadder), typeof(OnRope), typeof(Hiding), typeof(AtCrate), typeof(InLift), typeof(Hovering)];

    /// <summary>
    /// The theories get only the names, which also tell the cases apart in the results. A new entry
    /// in the table takes part in all the theories that use this list.
    /// </summary>
    public static TheoryData<string> Deeds => [.. deeds.Keys];

    [Theory]
    [MemberData(nameof(Deeds))]
    public void Killed_whatever_he_did_he_walks_after_the_retry(string deed)
    {
        using var stage = new FieldStage();
        Begin(stage, deed);
        // The damage equals his health, so it is just enough to kill, and it would stagger him
        // too. Death has to win over the stagger.
        stage.Hero.CheckAndDie(new(stage.Hero.GetPlayerLifes()) { Staggers = true });
        Assert.True(stage.Hero.isDead);
        stage.Wait(1);
        // A block he climbs is 6 high, so a body lying on it passes. One left hanging at 12 or 14
        // does not.
        Assert.True(stage.Hero.Node.Place.Y < FieldStage.Site.Y + 7, $"he hangs at {stage.Hero.Node.Place}");

        stage.Retry();

        AssertWalks(stage);
    }

    [Theory]
    [MemberData(nameof(Deeds))]
    public void Caught_by_the_cameras_whatever_he_did_he_goes_no_further(string deed)
    {
        using var stage = new FieldStage();
        Begin(stage, deed);
        // Taken before the capture. He may drift by 2 at most in the next second, while a walk
        // would take him more than 20.
        float place = stage.Way.X;
        stage.Hero.PerformPlayerDeath();
        stage.Wait(1);
        Assert.Equal(place, stage.Way.X, 2f);
        stage.Retry();
        AssertWalks(stage);
    }

    [Theory]
    [MemberData(nameof(Deeds))]
    public void Hit_whatever_he_did_he_goes_on(string deed)
    {
        using var stage = new FieldStage();
        Begin(stage, deed);
        stage.Hero.CheckAndDie(new(10) { Staggers = true });
        AssertGoesOn(stage);
    }

    [Theory]
    [MemberData(nameof(Deeds))]
    public void After_a_cut_scene_the_hero_goes_on_whatever_he_did_before(string deed)
    {
        using var stage = new FieldStage();
        Begin(stage, deed);
        stage.Mission.mainDriver!.PlayVideo("L9_2");
        // The skip must wait until the scene is really showing, or there would be nothing to skip.
        stage.WaitFor(() => stage.Mission.mainDriver.showingCutscene);
        stage.Mission.mainDriver.SkipVideoAction();
        stage.Wait(2);
        AssertGoesOn(stage);
    }

    [Theory]
    [MemberData(nameof(Deeds))]
    public void Another_clip_that_cuts_in_holds_him_nowhere(string deed)
    {
        using var stage = new FieldStage();
        Begin(stage, deed);
        // Cuts in with an idle clip, so a deed that waits for the end of its own clip must still
        // find its end.
        stage.Hero.BeIdle();
        AssertGoesOn(stage);
    }

    /// <summary>The movement ends with the deed that started it.</summary>
    [Theory]
    [InlineData("climbs into a vent"), InlineData("climbs onto a crate")]
    public void A_hero_who_dies_on_his_way_up_does_not_go_on_climbing(string deed)
    {
        using var stage = new FieldStage();
        Begin(stage, deed);
        stage.Hero.CheckAndDie(new(stage.Hero.GetPlayerLifes()));
        // The height at the moment of death is the limit. It is compared every 0.02 seconds for
        // 0.6 seconds, because a climb that went on and then fell back would not show at the end.
        float height = stage.Way.Y;
        for (int i = 0; i < 30; i++)
        {
            stage.Wait(0.02f);
            Assert.InRange(stage.Way.Y, -1, height + 0.2f);
        }
    }

    [Fact]
    public void A_kick_that_comes_too_late_does_not_wake_the_dead()
    {
        using var stage = new FieldStage();
        EnemyPatrol guard = stage.Guard(4);
        // He is braced while alive and killed before the kick arrives, so the kick reaches a hero
        // who was ready for it but is now dead.
        stage.Hero.Brace(guard);
        stage.Hero.CheckAndDie(new(stage.Hero.GetPlayerLifes()));
        guard.OnEnemyKicked();
        stage.Wait(2);
        Assert.True(stage.Hero.isDead);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Knocked_down_he_bleeds_unless_he_saw_the_kick_coming(bool seesIt)
    {
        using var stage = new FieldStage();
        EnemyPatrol guard = stage.Guard(4);
        if (seesIt)
            stage.Hero.Brace(guard);
        stage.Hero.FallDown(guard, stage.Hero.Node.Position, 10);
        // Checked without any wait, as the blood must show at once or not at all. Bracing before
        // the fall is what prevents it.
        Assert.Equal(!seesIt, stage.Hero.effectsManager!.HitBloodEffect!.IsShown);
    }

    [Fact]
    public void Hit_where_his_dash_ends_he_stands_there_and_does_not_stay_in_its_pose()
    {
        using var stage = new FieldStage();
        stage.Hero.StartDash(Vector2.UnitX, FieldStage.Site + new Vector2(30, 0));
        // Even on flat ground the dash ends in a short Falling. The test catches that moment and
        // sets him on the ground itself, so that the hit comes before he has landed in the usual
        // way.
        stage.WaitFor(() => stage.Hero.deed is Falling);
        stage.Hero.isGrounded = true;
        stage.Hero.CheckAndDie(new(10) { IsVolley = true });
        stage.Wait(1);
        Assert.Equal(PlayerControl.GoToIdle, stage.Hero.Animator.State);
    }

    [Theory]
    [InlineData("dashes"), InlineData("has landed")]
    public void Punched_down_on_his_way_he_does_not_slide_on(string deed)
    {
        using var stage = new FieldStage();
        Begin(stage, deed);
        float place = stage.Way.X;
        stage.Hero.PunchedByThessinRoboticArm(stage.Guard(45, template: "Thessin"), stage.Hero.Node.Position, 0);
        stage.Wait(0.5f);
        Assert.IsType<Lying>(stage.Hero.deed);
        // The tolerance is wide because the punch may move him too. What it rules out is the rest
        // of the earlier movement on top of that.
        Assert.Equal(place, stage.Way.X, 8f);
    }

    /// <summary>Behind the last wall of a level there is no floor.</summary>
    [Fact]
    public void Punched_down_in_front_of_a_wall_he_does_not_fall_through_the_floor()
    {
        // This floor ends at 7, just where the far side of the wall is. If the punch from the left
        // drove him through the wall, he would find nothing to stand on.
        using var stage = new FieldStage(14);
        FieldStage.Block(FieldStage.Site + new Vector2(6, 10), new(2, 20));
        stage.Put(FieldStage.Site + new Vector2(3, 0.1f));
        stage.Hero.PunchedByThessinRoboticArm(stage.Guard(-3, left: false, "Thessin"), stage.Hero.Node.Position, 0);
        stage.Wait(1.5f);
        // Rounding allows for a small offset from the ground, while a fall would show as a clearly
        // negative number.
        Assert.Equal((typeof(Lying), 0), (stage.Hero.deed.GetType(), MathF.Round(stage.Way.Y)));
    }

    /// <param name="x">Where the kick hits him. It throws him 5 further, and the floor ends at 10.</param>
    [Theory]
    [InlineData(2, false)]
    [InlineData(7, true)]
    public void Only_a_kick_that_takes_his_feet_over_the_edge_lets_him_fall(float x, bool falls)
    {
        using var stage = new FieldStage(20);
        // The guard's patrol ends at the walls of the room.
        foreach (int side in (int[])[-1, 1])
            FieldStage.Block(FieldStage.Site + new Vector2(30 * side, 10), new(2, 20));
        // From 2 the kick takes him to 7, still on the floor. From 7 it takes him to 12, past its
        // end at 10.
        stage.Put(FieldStage.Site + new Vector2(x, 0.1f));
        EnemyPatrol guard = stage.Guard(x - 3, left: false);
        stage.Hero.Brace(guard);
        guard.OnEnemyKicked();
        // Waits for either outcome, getting up or falling, so that both cases stop here and the
        // comparison below can tell them apart.
        stage.WaitFor(() => stage.Hero.deed is not Lying || stage.Way.Y < -5);
        Assert.Equal(falls, stage.Way.Y < -5);
    }

    [Fact]
    public void A_guard_who_makes_room_after_his_kick_does_not_step_into_the_wall()
    {
        using var stage = new FieldStage();
        // The inner faces of the walls are at 11 on either side. The guard starts at 6.5, so he
        // has little room to step back, and 10 is the furthest he may get.
        foreach (int side in (int[])[-1, 1])
            FieldStage.Block(FieldStage.Site + new Vector2(12 * side, 10), new(2, 20));
        stage.Put(FieldStage.Site + new Vector2(2, 0.1f));
        EnemyPatrol guard = stage.Guard(6.5f);
        stage.Hero.Brace(guard);
        guard.OnEnemyKicked();
        stage.Wait(0.5f);
        Assert.InRange(guard.Node.Place.X - FieldStage.Site.X, 3, 10);
    }

    [Fact]
    public void When_the_cameras_have_him_nobody_searches_any_more()
    {
        using var stage = new FieldStage();
        EnemyPatrol guard = stage.Guard(60, left: false);
        // The search is what brings up the countdown. It is checked first, as its absence later
        // would otherwise prove nothing.
        guard.SetEnemyState(EnemyState.Search);
        stage.Wait(0.5f);
        Node countdown = stage.Mission.mainDriver!.SearchModeAlertPanel;
        Assert.True(countdown.IsShown);
        stage.Hero.PerformPlayerDeath();
        stage.Wait(0.5f);
        Assert.False(countdown.Active);
        // The capture must count as one death, although no damage was dealt.
        Assert.Equal(1, stage.Mission.playerDeathCount);
        stage.Retry();
        Assert.NotEqual(EnemyState.Search, guard.currentState);
    }

    [Fact]
    public void A_hero_who_drowned_in_acid_comes_back_dry()
    {
        using var stage = new FieldStage();
        stage.Hero.CheckAndDie(new(stage.Hero.GetPlayerLifes()) { Effect = EffectType.kAcidDrown });
        stage.Wait(2);
        // The effect is still there two seconds after the death, so it does not run out by then.
        // The retry has to remove it.
        Assert.True(stage.Hero.effectsManager!.AcidDrownEffect!.IsShown);
        stage.Retry();
        Assert.False(stage.Hero.effectsManager.AcidDrownEffect.IsShown);
    }

    [Fact]
    public void Back_behind_a_guard_who_knows_nothing_he_hears_one_music()
    {
        using var stage = new FieldStage();
        // Gives the stage the clips from the content folder before any music is checked.
        stage.World.Clips = new(ContentFolder.Find());
        EnemyPatrol guard = stage.Guard(8, left: false);
        // Switched off, the guard stays unaware, so the hero can sneak up behind him after the
        // retry.
        guard.On = false;
        stage.Hero.CheckAndDie(new(stage.Hero.GetPlayerLifes()));
        stage.Wait(1);
        stage.Retry();
        // Several pieces may be running as long as only one can be heard, so volume counts as well
        // as playing.
        Assert.Single(AudioSources.Instance.music, static piece => piece is { IsPlaying: true, Volume: > 0 });
        stage.PushStick(JoyStickDirection.Right, 0.1f);
        Assert.True(stage.Hero.IsSneakWalking);
        Assert.Single(AudioSources.Instance.music, static piece => piece is { IsPlaying: true, Volume: > 0 });
    }

    [Fact]
    public void A_guard_who_lay_when_the_hero_died_does_not_search_for_him_after_the_retry()
    {
        using var stage = new FieldStage();
        EnemyPatrol guard = stage.Guard(12);
        guard.playerDetected = true;
        guard.FallDown(default);
        // Set again after the fall, so that the guard lies there with the hero detected whatever
        // FallDown did to the flag.
        guard.playerDetected = true;
        stage.Wait(1);
        stage.Hero.CheckAndDie(new(stage.Hero.GetPlayerLifes()));
        stage.Wait(1);
        stage.Retry();
        // Takes the hero well away, so that a search could come only from what the guard kept from
        // before the retry and not from a new sighting.
        stage.Hero.Node.Place -= new Vector2(40, 0);
        // Looks ten times a second for two seconds, since a search might start late or be over
        // before a single check at the end.
        for (int i = 0; i < 20; i++)
        {
            stage.Wait(0.1f);
            Assert.NotEqual(EnemyState.Search, guard.currentState);
        }
    }

    [Fact]
    public void A_pause_gives_the_player_no_say_in_what_the_hero_does_by_himself()
    {
        using var stage = new FieldStage();
        Begin(stage, "hacks");
        // The first press opens the pause screen and the second closes it. Closing it must not
        // hand control back while the hack is running.
        for (int i = 0; i < 2; i++)
        {
            stage.World.Touches.PressBack();
            stage.Wait(0.1f);
            // A pause screen that is null counts as closed, just like one that is gone.
            Assert.Equal(i == 0, stage.Mission.mainDriver!.pauseScreen is { Gone: false });
            Assert.False(stage.Mission.inputController.IsEnabled);
        }
        stage.WaitFor(() => stage.Hero.deed is not Hacking, 10);
        Assert.True(stage.Mission.inputController.IsEnabled);
    }

    /// <summary>
    /// The exact type is checked at the end, so an entry that missed its phase fails here and not
    /// as a puzzling error after the interruption. Each test with a named deed must call this
    /// before it interrupts him.
    /// </summary>
    private static void Begin(FieldStage stage, string deed)
    {
        // With armour the hero may evade any hit, by chance.
        stage.Mission.mainDriver!.playerArmor?.Active = false;
        (Action<FieldStage> begin, float wait, Type what) = deeds[deed];
        begin(stage);
        stage.Wait(wait);
        Assert.IsType(what, stage.Hero.deed);
    }

    /// <summary>The hero goes on with the same deed, or is on his feet.</summary>
    private static void AssertGoesOn(FieldStage stage)
    {
        PlayerControl hero = stage.Hero;
        stage.WaitFor(() =>
        {
            // Under a dog he needs the player's taps to get free. TapFast lets game time pass
            // itself, so this happens inside the condition for as long as the dog has him.
            if (hero.isDogDeathTriggered)
                TapFast(stage);
            return hero.deed is OnFoot || Array.IndexOf(lasting, hero.deed.GetType()) >= 0;
        }, 6);
        // After a hack the camera shows what it has opened.
        stage.WaitFor(() => !stage.Mission.cameraController!.IsRoaming(), 6);
        // Kills the guards first, so that no new attack disturbs the walk below. The loop runs
        // over a copy because the list may change as they die.
        foreach (EnemyPatrol guard in stage.Mission.enemyController.enemiesList.ToArray())
            guard.CheckAndDie(new(10000) { Clip = "DeadByGun" });
        hero.inCombatMode = false;
        stage.Wait(0.6f);
        Assert.True(stage.Mission.inputController.IsEnabled);
        // A lasting deed is a valid end. The stick may mean something else there, so walking is
        // tested only on foot.
        if (hero.deed is not OnFoot)
            return;
        // Deeds may change gravity, speed and the frozen axes. Each of them must be back at its
        // usual value, or the next movement would go wrong.
        Assert.Equal((PlayerControl.UsualGravity, PlayerControl.UsualSpeed, Axes.Rotation), (hero.rigidBody.GravityScale, hero.maxSpeed, hero.rigidBody.Frozen));
        float start = hero.Node.Place.X;
        stage.PushStick(JoyStickDirection.Right, 0.3f);
        // Something may stand to the right of him, such as a crate, so he gets a second try to the
        // left. Being stuck means failing both ways.
        if (hero.Node.Place.X < start + 3)
            stage.PushStick(JoyStickDirection.Left, 0.3f);
        Assert.True(MathF.Abs(hero.Node.Place.X - start) > 3, "he stays where he is");
    }

    private static void TapFast(FieldStage stage)
    {
        // Four taps, each 0.04 seconds down and 0.04 up, pass 0.32 seconds in all. Every Down
        // needs its Up with the same finger, or the next tap would not be a new one.
        for (int i = 0; i < 4; i++)
        {
            stage.World.Touches.Down(1, new(900, 500));
            stage.Wait(0.04f);
            stage.World.Touches.Up(1, new(900, 500));
            stage.Wait(0.04f);
        }
    }

    private static void AssertWalks(FieldStage stage)
    {
        PlayerControl hero = stage.Hero;
        Assert.True(hero.CanPlayerMoveUsingJoystick());
        float start = hero.Node.Place.X;
        stage.PushStick(JoyStickDirection.Left, 1);
        // The range has two ends because a hero who is too fast after the retry is as wrong as one
        // who is too slow. It needs about 27 of free floor on his left.
        Assert.InRange(start - hero.Node.Place.X, 22, 27);
        Assert.Equal(FieldStage.Site.Y, hero.Node.Place.Y, 0.2f);
    }

    private static void Hang(FieldStage stage, bool isWall, Action<Holding>? then = null)
    {
        // He starts right at the hold, 14 above the ground, so he has no way to travel. The edge
        // is 2 to the right and 6 above.
        var place = new Vector3(FieldStage.Site + new Vector2(0, 14), 11);
        stage.Hero.Node.Position = place;
        stage.Hero.MovePlayerToHangingOrClingingEffect(place, place + new Vector3(2, 6, 0), isWall, flip: true);
        stage.Wait(0.5f);
        // The check also returns the deed as a Holding, so the follow-up runs only from a
        // confirmed hold. Without a follow-up he just keeps hanging.
        then?.Invoke(Assert.IsType<Holding>(stage.Hero.deed));
    }

    private static void Shoot(FieldStage stage, float height)
    {
        stage.Hero.weaponType = WeaponType.Gun;
        stage.Hero.ignoreAmmo = true;
        // The target is a pane 20 away and not an enemy, so no guard has to take part. A height of
        // 12 puts it at 15, which makes him shoot upwards.
        stage.Hero.SetShootParameters(new Node("pane"), 1, "Glass", new(FieldStage.Site + new Vector2(20, 3 + height), 11), isEnemy: false);
    }

    private static void Hide(FieldStage stage) => Build<PlayerHider>(stage, "Hider", 2).HandleButtonClick(null);

    private static T Build<T>(FieldStage stage, string name, float x) where T : Component
    {
        // A missing template or one without the component fails right here. The short wait below
        // lets the new thing start before anyone uses it.
        T thing = stage.World.Resources.Load<Template>("Prefabs/Ingame_Prefabs/" + name)!.Build(new(FieldStage.Site + new Vector2(x, 0), 11)).Get<T>()!;
        stage.Wait(0.1f);
        return thing;
    }

    /// <summary>A thing of the level, with the hero in front of it.</summary>
    private static T At<T>(FieldStage stage, Predicate<T> which) where T : Component
    {
        // Fails if the level has nothing that fits, so the choice of level matters to the entries
        // that use this.
        T thing = stage.World.FindAll<T>().First(thing => which(thing));
        stage.Hero.Node.Place = thing.Node.Place;
        // Gives the thing time to notice the hero before the caller triggers it.
        stage.Wait(0.2f);
        return thing;
    }

    private static void ClimbInto(FieldStage stage, bool isCrate)
    {
        // The block reaches from 2 to 22 and is 6 high, and he climbs to a point on top of it at
        // 4. Crate and vent share this setup and differ only in the flag passed on.
        FieldStage.Block(FieldStage.Site + new Vector2(12, 3), new(20, 6));
        stage.Hero.StartAirVentMovement(new(FieldStage.Site + new Vector2(4, 6), 11), stage.Hero.Node.Position, isCrate, platfromJump: false);
    }
}
