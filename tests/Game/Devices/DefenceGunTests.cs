/*
 * Lets the hero meet a SentryGun or a WallTurret, which share the base DefenceGun, and checks
 * sight, turns, hacking, destruction and what a retry or a save keeps. Sentry and Turret open the
 * level and leave the hero out of the gun's range; Stand then puts him into it. The fight goes by
 * turns: the gun aims, time pauses, and TriggerEnemyShoot ends the hero's turn. Hack puts on the
 * glasses and only begins the hack, so a test that needs its result must wait for GetHackTime as
 * well.
 */
namespace Velbrand.Tests;

/// <summary>Guns that stand guard: the sentry gun of the fifth level and the turret of the third.</summary>
public sealed class DefenceGunTests : IDisposable
{
    private readonly MissionStage stage = new();

    private LevelManager Mission => stage.Mission;

    private PlayerControl Hero => Mission.playerController!;

    private MainDriver Driver => Mission.mainDriver!;

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// One full turn: the gun notices him, aims and pauses time, fires once his turn is over, lets
    /// go of him and takes aim again within 1.4 s.
    /// </summary>
    [Fact]
    public void A_sentry_gun_aims_gives_a_turn_and_fires_when_it_is_over()
    {
        SentryGun gun = Sentry();
        Stand(new(136, 10));
        Assert.Equal((true, true, true), (gun.playerDetected, gun.isPlayertargeted, Hero.IsPlayerInCombatMode));
        Assert.True(Mission.timeManager.IsPaused);
        // The line of aim is not there at once. Ending the turn before it stands is a case of its
        // own, tested below.
        stage.Wait(0.5f);
        Assert.NotNull(gun.TrajectoryLine);
        Assert.False(Hero.isSentryGunTargeting);

        int before = Hero.GetPlayerLifes();
        Hero.TriggerEnemyShoot();
        Assert.Null(gun.TrajectoryLine);
        stage.Wait(1);
        // Four bullets carry a quarter of the damage each. Written this way, the sum also drops
        // what whole-number division drops: 30 would give 4 times 7, that is 28.
        Assert.Equal(4 * (gun.GetSentryGunDamageValue() / 4), before - Hero.GetPlayerLifes());
        Assert.False(gun.isPlayertargeted);
        stage.Wait(0.4f);
        Assert.True(gun.isPlayertargeted);
    }

    /// <summary>Whoever tapped before he could see that a gun had found him was hit for it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_gun_does_not_answer_what_was_meant_before_the_fight(bool isSentry)
    {
        DefenceGun gun = isSentry ? Sentry() : Turret();
        Stand(new(isSentry ? 136 : 185, 10));
        int before = Hero.GetPlayerLifes();
        // This comes only 0.1 s after he entered the gun's sight, before it has finished aiming,
        // so it must not count as the end of his turn.
        Hero.TriggerEnemyShoot();
        // Puts him into a shot without a weapon or a target. The gun has to let go of him and hold
        // its fire meanwhile.
        Hero.Pretend(static hero => new Shooting(hero));
        stage.Wait(1);
        Assert.Equal((false, before), (gun.isPlayertargeted, Hero.GetPlayerLifes()));
        Assert.Null(gun.TrajectoryLine);

        // With the shot over, the gun aims afresh, and now the same call does bring its fire.
        Hero.Pretend(null);
        stage.Wait(0.5f);
        Assert.NotNull(gun.TrajectoryLine);
        Hero.TriggerEnemyShoot();
        stage.Wait(1);
        Assert.True(Hero.GetPlayerLifes() < before);
    }

    /// <summary>The hero was hit without a turn: by a gun that noticed him during his shot, or whose last burst was over by then.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_gun_takes_aim_only_after_the_hero_has_finished_what_he_does(bool isSentry)
    {
        DefenceGun gun = isSentry ? Sentry() : Turret();
        // The rounds cover both cases. In the first the gun notices him while he is shooting; the
        // second begins 0.1 s after he ended his turn, while the gun's last burst is still under
        // way.
        for (int time = 1; time <= 2; time++)
        {
            Hero.Pretend(static hero => new Shooting(hero));
            stage.Walk(new(isSentry ? 136 : 185, 10));
            stage.Wait(2);
            int before = Hero.GetPlayerLifes();
            Hero.TriggerEnemyShoot();
            stage.Wait(1);
            // Two seconds in its sight and a call to fire change nothing as long as his own action
            // lasts.
            Assert.Equal((false, before), (gun.isPlayertargeted, Hero.GetPlayerLifes()));

            Hero.Pretend(null);
            stage.Wait(0.5f);
            Assert.True(gun.isPlayertargeted);
            Hero.TriggerEnemyShoot();
            stage.Wait(0.1f);
        }
    }

    /// <summary>
    /// Noticing and aiming are separate. Behind the wall playerDetected is set, but there is no aim
    /// and no combat mode, and the fight begins when the wall is gone.
    /// </summary>
    [Fact]
    public void A_wall_keeps_a_gun_from_aiming_until_the_hero_comes_out()
    {
        SentryGun gun = Sentry();
        // The wall at 128 stands between the gun at 118 and the hero at 136.
        var wall = new Node("wall") { Layer = Layers.Ground, Place = new(128, 20) };
        wall.Add<BoxCollider>().Size = new(1, 20);
        Stand(new(136, 10));
        Assert.Equal((true, false, false), (gun.playerDetected, gun.isPlayertargeted, Hero.IsPlayerInCombatMode));
        Assert.False(Mission.enemyController.CanEnemiesTargetPlayer());
        wall.Destroy();
        stage.Wait(0.1f);
        Assert.True(gun.isPlayertargeted);
    }

    /// <summary>It had noticed him behind a wall. With his next leap a fight without an enemy began, for as long as he stayed near.</summary>
    [Fact]
    public void A_gun_that_is_hacked_before_it_could_aim_does_not_fight_him_any_more()
    {
        SentryGun gun = Sentry();
        var wall = new Node("wall") { Layer = Layers.Ground, Place = new(128, 20) };
        wall.Add<BoxCollider>().Size = new(1, 20);
        Stand(new(136, 10));
        Assert.True(gun.playerDetected);
        // The hack is completed while the wall still stands, so the gun has noticed him but never
        // aimed.
        Hack(gun);
        stage.Wait(gun.GetHackTime() + 2);
        wall.Destroy();
        // A leap is what used to start the fight, so it is made with the wall gone and nothing
        // else in the way.
        Hero.LeapBegins();
        Assert.False(Hero.IsPlayerInCombatMode);
    }

    [Fact]
    public void Whoever_is_aimed_at_through_a_pane_can_shoot_back()
    {
        SentryGun gun = Sentry();
        var pane = new Node("pane") { Layer = Layers.Ground, Place = new(128, 20) };
        pane.Add<BoxCollider>().Size = new(1, 20);
        stage.Player.selectedArmories = [new() { objectCode = Constants.GUN, ammoCount = 8 }];
        Hero.UpdateSelectedWeapon(Constants.GUN);
        Stand(new(136, 10));
        // Set by hand, because the gun cannot aim through the pane while it is still an ordinary
        // collider.
        gun.isPlayertargeted = true;
        stage.Wait(0.1f);
        Assert.False(gun.shootIcon is { Node.IsShown: true });
        // The collider stays the same; this component alone turns it into glass that he can shoot
        // through, and the icon appears.
        pane.Add<GlassScattering>();
        stage.Wait(0.1f);
        Assert.True(gun.shootIcon is { Node.IsShown: true });
        Hero.OnSingleTap(Driver.mainCamera!.ToScreen(gun.GunBoxCollider.Bounds.Centre));
        Assert.True(Hero.isShooting);
    }

    /// <summary>The barrel in the hero's hand reaches past the gun: all his bullets left behind it.</summary>
    [Theory]
    [InlineData(Constants.GUN, 118.3f)]
    [InlineData(Constants.UMBRELLAGUN, 116.5f)]
    [InlineData(Constants.UMBRELLAGUN, 119.5f)]
    public void Whoever_stands_right_beside_it_hits_it(string weapon, float x)
    {
        SentryGun gun = Sentry();
        stage.Player.selectedArmories = [new() { objectCode = weapon, ammoCount = 8 }];
        Hero.UpdateSelectedWeapon(weapon);
        // Leaves the gun one point of health, so that a single bullet that lands destroys it and a
        // miss shows at once.
        gun.CheckAndDie(gun.GetHealth() - 1);
        // The gun stands at 118: the pistol is tried 0.3 beside it, the umbrella 1.5 away on
        // either side.
        Stand(new(x, 10));
        Hero.OnSingleTap(Driver.mainCamera!.ToScreen(gun.GunBoxCollider.Bounds.Centre));
        stage.Wait(1.5f);
        Assert.True(gun.isSentryGunDied);
    }

    [Fact]
    public void A_hero_who_died_in_its_sights_is_noticed_again_when_he_lives()
    {
        SentryGun gun = Sentry();
        Stand(new(136, 10));
        Assert.True(gun.isPlayertargeted);
        Hero.isDead = true;
        stage.Wait(1.5f);
        // The gun must forget him altogether. Had playerDetected stayed set, he would not count as
        // newly noticed later.
        Assert.Equal((false, false), (gun.playerDetected, gun.isPlayertargeted));
    }

    [Fact]
    public void A_hacked_gun_leaves_the_hero_alone_and_a_revive_gives_the_charge_back()
    {
        SentryGun gun = Sentry();
        Mission.TakeSnapshot();
        int credited = 0;
        gun.OnHacked += () => credited++;
        // The second round shows that the revive restores the gun fully: it can be hacked again,
        // OnHacked is raised once more, and the charge count starts from 0 again.
        for (int time = 1; time <= 2; time++)
        {
            Hack(gun);
            Assert.True(gun.isSentryGunHacked);
            // The charge is counted when the hack begins, not when it ends.
            Assert.Equal(1, Driver.ArModeHackCount);
            stage.Wait(gun.GetHackTime() + 1);
            Assert.Equal((time, 0), (credited, Mission.hackingObjects.Count));
            Stand(new(136, 10));
            Assert.False(gun.playerDetected);

            Mission.CreateNewPlayerFromCheckPoint();
            Assert.Equal((false, 0), (gun.isSentryGunHacked, Driver.ArModeHackCount));
            Assert.NotNull(gun.hackIcon);
            // Out of its sight again, so that the next round starts like the first.
            Hero.Node.Place = new(165, 10);
            stage.Wait(0.2f);
        }
    }

    /// <summary>The hero burns while he looks through his glasses.</summary>
    [Fact]
    public void A_hack_that_his_death_has_cut_off_does_not_go_on_in_his_next_life()
    {
        SentryGun gun = Sentry();
        CCCameraController camera = stage.World.FindFirst<CCCameraController>()!;
        Mission.TakeSnapshot();
        Hack(gun);
        Mission.cameraController!.Node.Get<HackController>()!.hackObject(camera.Node.Parent!);
        Assert.Equal((true, true), (gun.isSentryGunHacked, camera.arHacked));
        stage.Wait(0.3f);
        Mission.CreateNewPlayerFromCheckPoint();
        // Waits as long as both hacks together would need, so one that ran on in secret would have
        // finished by the check.
        stage.Wait(gun.GetHackTime() + camera.GetHackTime());
        Assert.Equal((false, false, 0), (gun.isSentryGunHacked, camera.arHacked, Driver.ArModeHackCount));
    }

    /// <summary>
    /// Here both hacks are older than the checkpoint, so the retry must bring them back along with
    /// their two charges. The hits come after it and must not change what is restored, not even the
    /// second time.
    /// </summary>
    [Fact]
    public void What_was_hacked_before_the_checkpoint_stays_so_after_a_retry_though_something_has_hit_it_since()
    {
        SentryGun gun = Sentry();
        CCCameraController camera = stage.World.FindFirst<CCCameraController>()!;
        Hack(gun);
        Mission.cameraController!.Node.Get<HackController>()!.hackObject(camera.Node.Parent!);
        stage.Wait(gun.GetHackTime() + camera.GetHackTime() + 1);
        Mission.SaveCheckpoint(stage.Hero.Place);
        for (int retry = 1; retry <= 2; retry++)
        {
            gun.CheckAndDie(1);
            camera.CheckAndDie(1);
            Mission.CreateNewPlayerFromCheckPoint();
            Assert.Equal((true, true, 2), (gun.isSentryGunHacked, camera.arHacked, Driver.ArModeHackCount));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_gun_that_a_grenade_destroys_during_its_hack_or_later_is_a_wreck_in_a_resumed_mission_too(bool isLater)
    {
        SentryGun gun = Sentry();
        Hack(gun);
        stage.Wait(isLater ? gun.GetHackTime() + 1 : 0.2f);
        gun.CheckAndDie(gun.GetHealth());
        // The wait outlasts what was left of the hack. If it were still running, it would end now
        // and could record the gun as hacked instead of destroyed.
        stage.Wait(gun.GetHackTime() + 1);
        // Single also demands that there is one record for a sentry gun, not one for the hack and
        // another for the destruction.
        Assert.Equal(DefenseSaveState.Destroyed, stage.Player.levelSession.interactables.Single(static end => end.type == InteractableType.kSentryGun).defenseSaveState);
        // As with a camera, only a hack that was completed costs a charge.
        Assert.Equal(isLater ? 1 : 0, Driver.ArModeHackCount);
    }

    [Fact]
    public void A_hacked_gun_that_a_computer_switches_off_hangs_its_head_and_marks_nothing_until_a_retry_brings_it_back()
    {
        SentryGun gun = Sentry();
        Hack(gun);
        stage.Wait(gun.GetHackTime() + 1);
        // Switched on, off and on again: the range mark and the hack effect go with the gun and
        // return with it, while the node "off" is shown only in between.
        foreach (bool isThere in new[] { true, false, true })
        {
            gun.Node.Active = isThere;
            stage.Wait(0.1f);
            // The effect is looked up below the parent, because the gun's own node is inactive in
            // the middle round.
            Assert.Equal((isThere, isThere), (gun.rangeSprites[0]!.On, gun.Node.Parent!.Find("HackEffect") is not null));
            Assert.Equal(!isThere, gun.Node.Parent.Find("off")!.IsShown);
        }
    }

    /// <summary>
    /// The gun vanishes in the middle of his turn. Combat mode and the pause of time must end with
    /// it, or the mission would stand still without an opponent.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_gun_that_a_computer_takes_away_fights_nobody_any_more(bool isSentry)
    {
        DefenceGun gun = isSentry ? Sentry() : Turret();
        Stand(new(isSentry ? 136 : 185, 10));
        Assert.True(Hero.IsPlayerInCombatMode);
        gun.Node.Active = false;
        stage.Wait(0.5f);
        Assert.Equal((false, false), (Hero.IsPlayerInCombatMode, Mission.timeManager.IsPaused));
    }

    [Fact]
    public void Only_through_his_glasses_the_hero_is_offered_to_hack_it()
    {
        SentryGun gun = Sentry();
        Stand(new(140, 10));
        // The last round matters too: the icon must go when the glasses come off, not merely be
        // absent before they were first worn.
        foreach (bool isOn in new[] { false, true, false })
        {
            if (isOn)
                Mission.cameraController!.EnableARMode();
            else
                Mission.cameraController!.DisableARMode();
            stage.Wait(1);
            Assert.Equal(isOn, gun.hackIcon!.Node.IsShown);
        }
    }

    [Fact]
    public void No_charge_no_hack()
    {
        SentryGun gun = Sentry();
        // With the count at its limit no charge is left, and the click must be refused.
        Driver.ArModeHackCount = Driver.ArModeHackLimit;
        Hack(gun);
        Assert.False(gun.isSentryGunHacked);
    }

    [Fact]
    public void The_last_charge_hacks_one_device_not_a_camera_and_a_gun_at_once()
    {
        SentryGun gun = Sentry();
        // Leaves exactly one charge.
        Driver.ArModeHackCount = Driver.ArModeHackLimit - 1;
        Mission.cameraController!.EnableARMode();
        stage.Wait(0.7f);
        CCCameraController camera = stage.World.FindFirst<CCCameraController>()!;
        Mission.cameraController.Node.Get<HackController>()!.hackObject(camera.Node.Parent!);
        // The click comes in the same frame, while the camera's hack has only begun. It is refused
        // because the charge is taken at the beginning; counting at the end would let both
        // through.
        gun.OnClickedShootButton(gun.Node);
        stage.Wait(camera.GetHackTime() + 0.5f);
        Assert.Equal((true, false, 0), (camera.arHacked, gun.isSentryGunHacked, Driver.GetARAmmoCount()));
    }

    [Fact]
    public void A_destroyed_turret_is_silent_recorded_and_whole_again_after_a_revive()
    {
        WallTurret turret = Turret();
        Mission.HasActiveCheckPoint = true;
        // One point of health remains, so the turret must still live; the next hit brings it to
        // exactly zero.
        turret.CheckAndDie(turret.GetHealth() - 1);
        Assert.False(turret.isTurretDead);
        turret.CheckAndDie(1);
        Assert.Equal((true, false, true), (turret.isTurretDead, turret.Node.Active, turret.destoryObject!.Active));
        Assert.Contains(stage.Player.levelSession.interactables,
            static end => end is { type: InteractableType.kWallTurret, defenseSaveState: DefenseSaveState.Destroyed });
        // Within its field, as the test of the field below shows, so only its destruction can keep
        // it from noticing him.
        Stand(new(178, 10));
        Assert.False(turret.playerDetected);

        Mission.ReviveObjectsAfterCheckpoint();
        // He leaves the field first, so that the revived turret has to notice him anew.
        Hero.Node.Place = new(215, 10);
        stage.Wait(0.1f);
        Assert.Equal((false, true, false), (turret.isTurretDead, turret.Node.Active, turret.destoryObject.Active));
        Stand(new(178, 10));
        Assert.True(turret.isPlayertargeted);
    }

    /// <summary>
    /// The bounds lie between 172 and 178 on one side and between 195 and 200 on the other. Both
    /// ends are tried just inside and just outside.
    /// </summary>
    [Theory]
    [InlineData(178, true)]
    [InlineData(195, true)]
    [InlineData(172, false)]
    [InlineData(200, false)]
    public void A_turret_covers_its_field(float x, bool isSeen)
    {
        WallTurret turret = Turret();
        Stand(new(x, 10));
        Assert.Equal(isSeen, turret.playerDetected);
    }

    /// <summary>The player can reach the lesson's turret from the room before, or have used all charges by then.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_lesson_about_the_glasses_needs_a_turret_to_hack(bool isHackedBefore)
    {
        WallTurret turret = Turret();
        Stand(new(138, 10));
        Driver.aRTutorial.isTaught = true;
        // Turret has marked the trigger as used, and it must be armed again for the lesson. The
        // hero waits at 138 and meets it on his way to 149.
        stage.World.FindFirst<ARTutorialTrigger>()!.triggered = false;
        if (isHackedBefore)
            Hack(turret);
        else
            Driver.ArModeHackCount = Driver.ArModeHackLimit;
        stage.Wait(turret.GetHackTime() + 2);
        stage.Walk(new(149, 10));
        // Without a hackable turret or a charge the lesson could not be finished, so it must not
        // start, and the hero keeps his freedom to move.
        Assert.Equal((isHackedBefore, false, true), (turret.isTurretHacked, Mission.arTutorialEnabled, Mission.inputController.canEnableMobility));
    }

    /// <summary>Whoever comes back with grenades throws one at it, and walks on into the lesson.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_lesson_about_the_glasses_ends_when_a_grenade_destroys_its_turret(bool wearsGlasses)
    {
        WallTurret turret = Turret();
        Stand(new(138, 10));
        Driver.aRTutorial.isTaught = true;
        stage.World.FindFirst<ARTutorialTrigger>()!.triggered = false;
        stage.Walk(new(149, 10));
        Assert.True(Mission.arTutorialEnabled);
        stage.Wait(2);
        if (wearsGlasses)
            TapGlasses();
        Assert.Equal(wearsGlasses, GlassesView.IsOn);
        turret.CheckAndDie(turret.GetHealth());
        stage.Wait(2);
        // The glasses must still answer after the lesson has ended, or he could not take them off.
        if (wearsGlasses)
            TapGlasses();
        // Both cases end alike: glasses off, lesson over, controls given back.
        Assert.Equal((false, false, true), (GlassesView.IsOn, Mission.arTutorialEnabled, Mission.inputController.canEnableMobility));

        void TapGlasses()
        {
            stage.Tap(Driver.arButton.Node.Area!);
            stage.Wait(2);
        }
    }

    /// <summary>The camera of the room before is in view too, and would spend the charge.</summary>
    [Fact]
    public void In_the_lesson_about_the_glasses_the_action_button_hacks_the_turret_that_it_shows()
    {
        WallTurret turret = Turret();
        Stand(new(138, 10));
        Driver.aRTutorial.isTaught = true;
        stage.World.FindFirst<ARTutorialTrigger>()!.triggered = false;
        stage.Walk(new(149, 10));
        stage.Wait(2);
        stage.Tap(Driver.aRTutorial.arButton!.Area!);
        // The button is not ready at once after the glasses go on. The loop waits up to 10 s for
        // it; if it stayed disabled, the tap would have no effect and the last check would fail.
        for (int i = 0; i < 500 && !Driver.allInOneButton.Interactable; i++)
            stage.Wait(0.02f);
        stage.Tap(Driver.allInOneButton.Node.Area!);
        stage.Wait(turret.GetHackTime() + 1);
        Assert.True(turret.isTurretHacked);
    }

    /// <summary>A shot is as loud whether the player tapped the gun or the icon beside it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Guards_hear_the_hero_shoot_at_a_gun_of_their_room(bool tapsIcon)
    {
        // Does not use Sentry, because that sends the guards away and one is needed here to
        // listen.
        stage.Play("Level5", 5);
        stage.Player.selectedArmories = [new() { objectCode = Constants.GUN, ammoCount = 8 }];
        Driver.weaponSelectionScript!.ResetWeaponsAfterCheckpoint();
        stage.Wait(0.5f);
        SentryGun gun = stage.World.FindAll<SentryGun>().First(static gun => gun.Node.Place.X == 118);
        EnemyPatrol guard = Mission.enemyController.enemiesList.Single(static guard => guard.id == 2);
        // The guard is put 26 to the left of the gun, while the hero shoots from 32 to its right.
        guard.Node.Place = new(92, 10);
        Stand(new(150, 10));
        // The camera must have caught up with the hero before a place in the world is turned into
        // a point on the screen, or the tap would miss.
        Mission.cameraController!.Snap();
        stage.Tap(Driver.mainCamera!.ToScreen(tapsIcon ? gun.shootIcon!.Node.Place : gun.GunBoxCollider.Bounds.Centre));
        stage.Wait(0.3f);
        Assert.IsType<Searching>(guard.deed);
    }

    /// <summary>With a blade in his hand the button offered nothing, and the gun beat whoever knows only that button.</summary>
    [Fact]
    public void Whoever_only_presses_the_button_beats_a_sentry_gun_when_his_pistol_runs_out()
    {
        SentryGun gun = Sentry();
        stage.Player.selectedArmories = [.. new[] { Constants.KNIFE, Constants.SHOE_KNIFE, Constants.GUN, Constants.AUTOMATIC_RIFFLE }
            .Select(static code => new ArmoryModel { objectCode = code })];
        Driver.weaponSelectionScript!.ResetWeaponsAfterCheckpoint();
        Driver.weaponSelectionScript.EquipWeapon(Constants.GUN);
        // One bullet is not meant to be enough: when it is spent, the button has to offer another
        // way to go on.
        stage.Player.selectedArmories.Find(static weapon => weapon.objectCode == Constants.GUN)!.ammoCount = 1;
        Hero.UpdateSelectedWeapon(Constants.GUN);
        Stand(new(136, 10));
        // Up to 100 rounds of 0.1 s. The button is tapped only while it is enabled, as a player
        // would do who waits for his turn.
        for (int i = 0; i < 100 && !gun.isSentryGunDied; i++)
        {
            if (Driver.allInOneButton.Interactable)
                stage.Tap(Driver.allInOneButton.Node.Area!);
            stage.Wait(0.1f);
        }
        Assert.True(gun.isSentryGunDied);
    }

    private SentryGun Sentry()
    {
        Open("Level5", 5);
        // 47 to the right of the gun and out of its range, so that the fight starts only when a
        // test calls Stand.
        Stand(new(165, 10));
        return stage.World.FindAll<SentryGun>().First(static gun => gun.Node.Place.X == 118);
    }

    private WallTurret Turret()
    {
        Open("Level3", 3);
        // The player knows the glasses.
        stage.World.FindFirst<ARTutorialTrigger>()!.triggered = true;
        // Beyond the far end of the turret's field, which ends before 200.
        Stand(new(215, 10));
        return stage.World.FindFirst<WallTurret>()!;
    }

    /// <summary>
    /// Removes chance from the fights: no guards, and no armour that could turn a hit into a miss.
    /// Tests that count lost health rely on this.
    /// </summary>
    private void Open(string level, int chapter)
    {
        stage.Play(level, chapter);
        stage.SendGuardsAway();
        // With armour the hero may evade any hit, by chance.
        Driver.playerArmor?.Active = false;
        Hero.armorPoints = 0;
    }

    /// <summary>The hero stands there on the floor.</summary>
    private void Stand(Vector2 place)
    {
        stage.ReleaseHero();
        stage.Walk(place);
        // A short wait, so that the guns have noticed him when the method returns. It is too short
        // for them to finish aiming.
        stage.Wait(0.1f);
    }

    /// <summary>
    /// Returns as soon as the hack has begun, or been refused for want of a charge. The glasses
    /// stay on afterwards.
    /// </summary>
    private void Hack(DefenceGun gun)
    {
        Mission.cameraController!.EnableARMode();
        // The glasses need a moment before a click on the gun counts as a hack.
        stage.Wait(0.7f);
        gun.OnClickedShootButton(gun.Node);
    }
}
