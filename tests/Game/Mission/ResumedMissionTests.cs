using System.Text.Json;

namespace Velbrand.Tests;

/// <summary>A mission that is left at a checkpoint goes on there, after a restart of the program.</summary>
public sealed class ResumedMissionTests : IDisposable
{
    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("Level1", 1)]
    [InlineData("Level5", 5)]
    [InlineData("Level7_2", 7)]
    [InlineData("Level8", 8)]
    [InlineData("Level10", 10)]
    public void At_every_checkpoint(string layout, int chapter)
    {
        LevelThing[] checkpoints = stage.World.Resources.Load<LevelTable>(layout)!["checkpoints"];
        Assert.NotEmpty(checkpoints);
        foreach (LevelThing checkpoint in checkpoints)
        {
            var place = new Vector2(checkpoint.X, checkpoint.Y);
            stage.Play(layout, chapter);
            if (checkpoints.FirstOrDefault(other => other.Name == checkpoint.After) is { } first)
            {
                stage.Walk(new Vector2(first.X, first.Y));
                stage.Wait(1.2f);
            }
            else if (checkpoint.After.Length > 0)
                Use(checkpoint.After);
            if (checkpoint.Set is { ValueKind: JsonValueKind.Object } set && set.TryGetProperty("guards", out JsonElement guards))
            {
                foreach (JsonElement guard in guards.EnumerateArray())
                    Kill(guard.GetInt32());
            }
            // The ground on which it saves may begin behind it.
            stage.Walk(place with { X = MathF.Max(place.X, checkpoint.X0) });
            stage.Restart();
            stage.Play(layout, chapter, isResumed: true);

            Assert.Equal(place, stage.Hero.Place);
            Assert.True(stage.Mission.HasActiveCheckPoint);
            // The zone in which the hero stands does not fire again.
            Assert.DoesNotContain(stage.World.FindAll<MissionCheckPoint>(), zone => zone.Node.Place == place);
        }
    }

    [Fact]
    public void The_helicopter_still_hunts_a_hero_who_has_died_since_it_came()
    {
        Vector2 before = new(394, 71), entry = new(409, 71), next = new(576, 71);
        stage.Play("Level8", 8);
        Use("jam1");
        stage.Walk(before);
        stage.Walk(entry);
        stage.Wait(4);
        stage.Mission.CreateNewPlayerFromCheckPoint();
        stage.Walk(next);
        stage.Restart();
        stage.Play("Level8", 8, isResumed: true);
        Assert.True(stage.World.Find("CMP_Chopper_V1")?.IsShown);

        // It is there already.
        stage.Walk(entry);
        Assert.Null(stage.World.Find("CMP_ChopperEntry"));
    }

    /// <summary>
    /// Below the crypt two doors lead on, in any order, and acid waits right behind one of them. Below the bunker's gallery and its two guards, a rocket
    /// carrier waits with the key to the next computer.
    /// </summary>
    [Theory]
    [InlineData("Level9", 9, 196, 100, 70)]
    [InlineData("Level8", 8, 686, 100, 40)]
    public void Nobody_climbs_down_into_danger_without_a_checkpoint(string layout, int chapter, float x, float top, float foot)
    {
        using FieldStage building = new(layout, chapter);
        var hatch = new Vector2(x, top);
        building.Put(hatch);
        building.World.FindAll<LadderStop>().Single(stop => Vector2.Distance(stop.Node.Place, hatch) < 3).ClimbLadder();
        building.PushStick(JoyStickDirection.Down, 5);
        Assert.Equal(foot, building.Hero.Node.Place.Y, 0.1f);
        Assert.True(building.Mission.HasActiveCheckPoint);
    }

    /// <summary>At each of these places somebody may turn off to another way on.</summary>
    [Theory]
    [InlineData("Level1", 1, 322, 40)]
    [InlineData("Level1", 1, 252, 130)]
    [InlineData("Level2", 2, 58, 40)]
    [InlineData("Level2", 2, 246, 40)]
    [InlineData("Level3", 3, 145, 10)]
    [InlineData("Level5", 5, 110, 160)]
    [InlineData("Level5", 5, 176, 70)]
    [InlineData("Level6", 6, 452, 40)]
    [InlineData("Level7_1", 7, 158, 10)]
    [InlineData("Level7_2", 7, 225, 40)]
    [InlineData("Level7_2", 7, 436, 130)]
    [InlineData("Level10", 10, 214, 40)]
    public void No_way_on_leads_past_a_checkpoint(string layout, int chapter, float x, float y)
    {
        stage.Play(layout, chapter);
        stage.Walk(new Vector2(x, y));
        Assert.True(stage.Mission.HasActiveCheckPoint);
    }

    /// <summary>A checkpoint serves once: used up by somebody who came without the key or the drive, it would send him back to before he had it.</summary>
    [Theory]
    [InlineData("Level2", 2, "pc1", 118, 41)]
    [InlineData("Level2", 2, "pc1", 58, 71)]
    [InlineData("Level2", 2, "safe1", 256, 41)]
    [InlineData("Level4", 4, "pc_crane", 472, 11)]
    [InlineData("Level4", 4, "safe4", 712, 11)]
    [InlineData("Level5", 5, "safe1", 178, 131)]
    [InlineData("Level5", 5, "pc_cool", 52, 191)]
    [InlineData("Level6", 6, "safe2", 366, 41)]
    [InlineData("Level6", 6, "safe3", 434, 41)]
    [InlineData("Level7_2", 7, "pc_acc", 192, 71)]
    [InlineData("Level8", 8, "jam1", 394, 71)]
    [InlineData("Level9", 9, "safe1", 156, 71)]
    [InlineData("Level9", 9, "safe2", 312, 71)]
    [InlineData("Level10", 10, "console", 640, 11)]
    [InlineData("Level10", 10, "console", 354, 11)]
    public void Whoever_tries_a_locked_door_first_keeps_what_opens_it(string layout, int chapter, string key, float x, float y)
    {
        var before = new Vector2(x, y);
        stage.Play(layout, chapter);
        Vector2 start = stage.Hero.Place;
        stage.Walk(before);
        Assert.False(stage.Mission.HasActiveCheckPoint);
        stage.Walk(start);
        Use(key);
        stage.Walk(before);
        Assert.Equal(before, stage.Mission.currentCheckPoint?.Node.Place);
    }

    /// <summary>A leap carries the hero over the place of a talk. When he comes back, what it asks for is done, or those it warns of are dead.</summary>
    [Theory]
    [InlineData("Level1", 1, 187, 41, "safe1")]
    [InlineData("Level1", 1, 294, 71, "off16")]
    [InlineData("Level1", 1, 320, 71, null, 5)]
    [InlineData("Level2", 2, 257, 41, "ar")]
    [InlineData("Level2", 2, 251, 101, "server")]
    [InlineData("Level2", 2, 379, 101, "server")]
    [InlineData("Level3", 3, 130, 11, "pc_lab")]
    [InlineData("Level7_1", 7, 75, 11, null, 1, 2)]
    [InlineData("Level10", 10, 80, 11, "console")]
    public void Nobody_hears_on_his_way_back_what_is_no_longer_true(string layout, int chapter, float x, float y, string? done, params int[] guards)
    {
        stage.Play(layout, chapter);
        foreach (int guard in guards)
            Kill(guard);
        if (done is not null)
        {
            stage.Walk(stage.World.Find(done)!.Place);
            Use(done);
        }
        stage.Walk(new(x, y));
        Assert.DoesNotContain(stage.World.FindAll<DialogueTrigger>(hidden: true), static talk => talk.triggered);
    }

    /// <summary>The bakery's cellar can be searched from either end: from its far end a ladder leads up to three more guards, and the vault's door sends back whoever comes without keys.</summary>
    [Theory]
    [InlineData(234, 41, 262, 71)]
    [InlineData(46, 11, 46, 41)]
    public void Whoever_turns_back_behind_a_checkpoint_reaches_another_one(float x, float y, float backX, float backY)
    {
        var back = new Vector2(backX, backY);
        stage.Play("Level3", 3);
        stage.Walk(back);
        Assert.False(stage.Mission.HasActiveCheckPoint);
        stage.Walk(new Vector2(x, y));
        stage.Wait(1.2f);
        stage.Walk(back);
        Assert.Equal(back, stage.Mission.currentCheckPoint?.Node.Place);
    }

    /// <summary>
    /// The checkpoint lies on the guards' own ground: as long as one of them lives, a retry would put the hero before him. Others may have joined the
    /// fight, and beat him afterwards.
    /// </summary>
    [Theory]
    [InlineData("Level3", 3, 126, 41, 6)]
    [InlineData("Level3", 3, 134, 41, 4, 5)]
    [InlineData("Level4", 4, 616, 11, 13)]
    [InlineData("Level5", 5, 87, 71, 3)]
    [InlineData("Level6", 6, 147, 11, 1, 2)]
    [InlineData("Level6", 6, 400, 11, 5, 6, 7, 8)]
    [InlineData("Level6", 6, 330, 101, 14, 15)]
    [InlineData("Level6", 6, 442, 41, 12, 13)]
    [InlineData("Level7_1", 7, 606, 11, 8)]
    [InlineData("Level7_2", 7, 430, 131, 8)]
    [InlineData("Level8", 8, 1000, 71, 14)]
    [InlineData("Level9", 9, 100, 131, 1)]
    [InlineData("Level10", 10, 216, 11, 4, 5)]
    public void Whoever_has_beaten_the_guards_before_the_last_stretch_need_not_do_so_again(string layout, int chapter, float x, float y, params int[] guards)
    {
        var ground = new Vector2(x, y);
        stage.Play(layout, chapter);
        // The hero may resume there, before the guards have come.
        stage.Walk(ground);
        foreach (int guard in guards)
        {
            Assert.False(stage.Mission.HasActiveCheckPoint);
            Kill(guard);
        }
        stage.Mission.playerController!.IsPlayerInCombatMode = true;
        stage.Wait(0.1f);
        Assert.Equal(ground, stage.Mission.currentCheckPoint?.Node.Place);
    }

    /// <summary>
    /// A knife carries the hero along: he stands far behind where he met the guards when the last of them falls, and the next one has often seen him by
    /// then.
    /// </summary>
    [Theory]
    [InlineData("Level4", 4, 566, 11, "cp10", 13)]
    [InlineData("Level6", 6, 240, 101, "cp11", 14, 15)]
    [InlineData("Level10", 10, 291, 11, "cp8", 4, 5)]
    [InlineData("Level10", 10, 509, 11, "cp10", 9)]
    public void Whoever_has_beaten_them_keeps_that_wherever_he_stands_then(
        string layout, int chapter, float x, float y, string checkpoint, params int[] guards)
    {
        stage.Play(layout, chapter);
        stage.Walk(new Vector2(x, y));
        foreach (int guard in guards)
            Kill(guard);
        stage.Wait(0.1f);
        Assert.Equal(checkpoint, stage.Mission.currentCheckPoint?.Node.Name);
    }

    /// <summary>
    /// The well's first landing, with its checkpoint, is seen before the canteen, where a guard has the key card. A blow at the last guard in the server
    /// nave carries the hero to the checkpoint behind that guard, and so does a leap over the dog in the orangery.
    /// </summary>
    [Theory]
    [InlineData("Level7_2", 7, 225, 41, 272, 1)]
    [InlineData("Level9", 9, 173, 41, 180, 6)]
    [InlineData("Level10", 10, 190, 11, 186, 2)]
    public void Whoever_has_used_a_checkpoint_before_he_beats_the_guard_beside_it_keeps_that_all_the_same(
        string layout, int chapter, float used, float y, float x, int guard)
    {
        var ground = new Vector2(x, y);
        stage.Play(layout, chapter);
        stage.Walk(new Vector2(used, y));
        stage.Wait(1.2f);
        stage.Walk(ground);
        Assert.NotEqual(ground, stage.Mission.currentCheckPoint!.Node.Place);
        Kill(guard);
        stage.Mission.playerController!.IsPlayerInCombatMode = false;
        stage.Wait(0.1f);
        Assert.Equal(ground, stage.Mission.currentCheckPoint!.Node.Place);
    }

    /// <summary>The guard below shoots whoever comes down, and few are unhurt after the fight at the server: many did not get some steps further.</summary>
    [Fact]
    public void Whoever_comes_down_the_ladder_behind_the_altar_keeps_the_server()
    {
        stage.Play("Level9", 9);
        var foot = new Vector2(74, 11);
        stage.Walk(foot);
        Assert.Equal("cp5", stage.Mission.currentCheckPoint?.Node.Name);
    }

    /// <summary>Behind the next door, two guards walk up and down beyond a pane: there, they found whoever lived again within seconds.</summary>
    [Fact]
    public void Out_of_sight_of_the_guards_before_the_cooling_deck()
    {
        stage.Play("Level5", 5);
        stage.Walk(new Vector2(110, 161));

        stage.Restart();
        stage.Play("Level5", 5, isResumed: true);
        stage.ReleaseHero();
        stage.Wait(15);
        Assert.Equal("cp7", stage.Mission.currentCheckPoint?.Node.Name);
        Assert.False(stage.Mission.playerController!.IsPlayerInCombatMode);
    }

    /// <summary>The guards at the server stay dead, although the crossing's checkpoint was used on the way in and another wing is still ahead.</summary>
    [Fact]
    public void Whoever_looks_at_the_server_before_he_has_its_drives_has_a_checkpoint_when_he_is_back()
    {
        stage.Play("Level9", 9);
        stage.SendGuardsAway();
        Vector2 top = new(218, 71), server = new(173, 41);
        stage.Walk(top);
        Assert.False(stage.Mission.HasActiveCheckPoint);
        stage.Walk(server);

        stage.Restart();
        stage.Play("Level9", 9, isResumed: true);
        stage.SendGuardsAway();
        stage.Wait(1.2f);
        stage.Walk(top);
        Assert.Equal(top, stage.Mission.currentCheckPoint?.Node.Place);

        stage.Restart();
        stage.Play("Level9", 9, isResumed: true);
        stage.Wait(1.2f);
        Assert.Equal(top, stage.Hero.Place);
        Assert.DoesNotContain(stage.World.FindAll<MissionCheckPoint>(), zone => zone.Node.Place == top);
    }

    [Fact]
    public void With_what_the_hero_carried_and_what_had_happened()
    {
        stage.Play("Level3", 3);
        LevelManager mission = stage.Mission;
        string[] weapons = [.. stage.Player.selectedArmories.Select(weapon => weapon.objectCode)];
        PlayerControl hero = mission.playerController!;
        (hero.keysCount, hero.flashDrivesCount, hero.retinakeysCount, hero.docKeysCount) = (2, 1, 3, 4);
        (mission.enemiesKilled, mission.stealthKills, mission.computersHacked, mission.numOfCCTVDetects) = (4, 3, 2, 1);
        Vector2 checkpoint = stage.World.FindFirst<MissionCheckPoint>()!.Node.Place;
        stage.Walk(checkpoint);
        // Done after the checkpoint, and lost with it
        (hero.keysCount, hero.flashDrivesCount, hero.retinakeysCount, hero.docKeysCount) = (9, 9, 9, 9);
        hero.isPlayerDetectedAtleaseOnce = mission.mainDriver!.alarmsTriggered = true;
        mission.CreateNewPlayerFromCheckPoint();
        Assert.Equal((false, false), (hero.isPlayerDetectedAtleaseOnce, mission.mainDriver.alarmsTriggered));
        Assert.Equal((2, 1, 3, 4), (hero.keysCount, hero.flashDrivesCount, hero.retinakeysCount, hero.docKeysCount));

        stage.Restart();
        stage.Play("Level3", 3, isResumed: true);

        mission = stage.Mission;
        hero = mission.playerController!;
        Assert.Equal((2, 1, 3, 4), (hero.keysCount, hero.flashDrivesCount, hero.retinakeysCount, hero.docKeysCount));
        Assert.Equal((4, 3, 2, 1), (mission.enemiesKilled, mission.stealthKills, mission.computersHacked, mission.numOfCCTVDetects));
        Assert.Equal(weapons.Order(), stage.Player.selectedArmories.Select(weapon => weapon.objectCode).Order());
    }

    [Fact]
    public void Without_what_only_a_changed_file_promises()
    {
        stage.Play("Level4", 4);
        stage.Walk(stage.World.FindFirst<MissionCheckPoint>()!.Node.Place);
        ReloadLevelSession record = stage.Player.levelSession;
        int count = record.playerWeaponInfo.Count;
        record.playerWeaponInfo.Add(new ArmoryModel { objectCode = "o999" });
        record.playerWeaponInfo.Add(new ArmoryModel());
        (record.playerArmor, record.playerKeys) = (9999, -5);
        ReloadLevelSession.SaveToFile(record);

        stage.Restart();
        stage.Play("Level4", 4, isResumed: true);

        Assert.Equal(count, stage.Player.selectedArmories.Count);
        PlayerControl hero = stage.Mission.playerController!;
        Assert.Equal((LevelManager.FullArmour, 0), (hero.armorPoints, hero.keysCount));
        stage.Mission.CreateNewPlayerFromCheckPoint();
        Assert.Equal(LevelManager.FullArmour, hero.armorPoints);
    }

    [Fact]
    public void At_the_checkpoint_even_if_its_height_in_the_file_is_damaged()
    {
        stage.Play("Level4", 4);
        Vector2 checkpoint = stage.World.FindFirst<MissionCheckPoint>()!.Node.Place;
        stage.Walk(checkpoint);
        stage.Player.levelSession.place.Y = -900;
        ReloadLevelSession.SaveToFile(stage.Player.levelSession);

        stage.Restart();
        stage.Play("Level4", 4, isResumed: true);
        Assert.Equal(checkpoint, stage.Hero.Place);
        stage.Mission.CreateNewPlayerFromCheckPoint();
        Assert.Equal(checkpoint, stage.Hero.Place);
    }

    [Fact]
    public void A_crate_stands_where_it_was_left()
    {
        stage.Play("Level1", 1);
        Node room = stage.World.FindFirst<MovingBox>()!.startRoomTransform!;
        stage.Player.levelSession.AddInterationOfTypeAtPosition(InteractableType.kMovingBox, room, new Vector2(359, 40));
        stage.Walk(new Vector2(322, 41));

        stage.Restart();
        stage.Play("Level1", 1, isResumed: true);

        Assert.Equal(359, stage.World.FindFirst<MovingBox>()!.Node.Place.X, 0.01f);
    }

    [Fact]
    public void What_was_done_before_the_checkpoint_stays_done_and_nothing_else()
    {
        stage.Play("Level1", 1);
        ReloadLevelSession record = stage.Player.levelSession;
        record.AddInterationOfTypeAtPosition(InteractableType.kDialogueTrigger, stage.Find("z3"));
        record.AddInterationOfTypeAtPosition(InteractableType.kMedikit, stage.Find("med_coal"));
        record.AddInterationOfTypeAtPosition(InteractableType.kEnemy, stage.Find("z3"), 3);
        // Of a thing that the level no longer has
        record.AddInterationOfTypeAtPosition(InteractableType.kCollectibleSafe, new Node("gone") { Place = new Vector2(-7, -7) });
        stage.Walk(new Vector2(322, 41));
        record.AddInterationOfTypeAtPosition(InteractableType.kDialogueTrigger, stage.Find("z17"));

        stage.Restart();
        stage.Play("Level1", 1, isResumed: true);

        Assert.Equal(["z3"], stage.World.FindAll<DialogueTrigger>(hidden: true).Where(static zone => zone.triggered).Select(static zone => zone.Node.Name));
        Assert.Equal(["med_coal"], stage.World.FindAll<Medikit>(hidden: true).Where(static medikit => !medikit.Node.Active).Select(static medikit => medikit.Node.Name));
        Assert.Equal([3], stage.Mission.enemyController.deadEnemyIndicesForResume);
    }

    /// <summary>The computer opened the door ahead. An update of the game has moved it.</summary>
    [Fact]
    public void With_a_computer_that_stood_some_steps_away()
    {
        stage.Play("Level5", 5);
        Use("pc_cool");
        stage.Walk(new Vector2(52, 191));
        ReloadLevelSession record = stage.Player.levelSession;
        Hacked(record).posx -= 6;
        ReloadLevelSession.SaveToFile(record);

        stage.Restart();
        stage.Play("Level5", 5, isResumed: true);

        SecurityRoom computer = stage.World.Find("pc_cool")!.GetBelow<SecurityRoom>(hidden: true)!;
        Assert.True(computer.isHacked);
        Assert.Equal(computer.Node.Place.X, Hacked(stage.Player.levelSession).posx);

        static InteractableObject Hacked(ReloadLevelSession record) => record.interactables.Single(static thing => thing.type == InteractableType.kSecurityRoom);
    }

    /// <summary>The last two guards of the first chapter have the key to the way out, which the hero gets when both are dead.</summary>
    [Theory]
    [InlineData(2, 6)]
    [InlineData(6, 2)]
    public void Between_the_deaths_of_two_guards_who_keep_the_way_out(int first, int second)
    {
        stage.Play("Level1", 1);
        Kill(first);
        stage.Walk(new Vector2(336, 101));
        for (int tries = 0; tries < 2; tries++)
        {
            Kill(second);
            Assert.Equal(1, stage.Mission.playerController!.retinakeysCount);
            stage.Mission.CreateNewPlayerFromCheckPoint();
        }

        stage.Restart();
        stage.Play("Level1", 1, isResumed: true);
        Kill(second);
        Assert.Equal(1, stage.Mission.playerController!.retinakeysCount);
    }

    /// <summary>What a guard carried is shown a second after his death.</summary>
    [Fact]
    public void With_a_key_whose_guard_died_at_the_checkpoint()
    {
        stage.Play("Level3", 3);
        Kill(6);
        stage.Walk(new Vector2(70, 41));
        stage.Wait(2);
        stage.Mission.CreateNewPlayerFromCheckPoint();
        Assert.Equal(1, stage.Mission.playerController!.keysCount);

        stage.Restart();
        stage.Play("Level3", 3, isResumed: true);
        Assert.Equal(1, stage.Mission.playerController!.keysCount);
    }

    /// <summary>With the knife, those who beat the hero there would do so again.</summary>
    [Fact]
    public void With_the_gun_in_his_hand_that_he_held_there()
    {
        stage.Play("Level5", 5);
        stage.Mission.mainDriver!.weaponSelectionScript!.EquipWeapon(Constants.UMBRELLAGUN);
        stage.Walk(new Vector2(110, 161));

        stage.Restart();
        stage.Play("Level5", 5, isResumed: true);
        Assert.Equal(Constants.UMBRELLAGUN, stage.Mission.playerController!.selectedWeapon);
        stage.Mission.CreateNewPlayerFromCheckPoint();
        Assert.Equal(Constants.UMBRELLAGUN, stage.Mission.playerController!.selectedWeapon);
    }

    /// <summary>A dart has put the guard to sleep, and the hero took his key.</summary>
    [Fact]
    public void With_a_guard_who_gives_his_key_only_once()
    {
        stage.Play("Level3", 3);
        stage.Wait(1);
        stage.Mission.enemyController.enemiesList.Single(static guard => guard.id == 6).InjectedByPoisonDart();
        stage.Walk(new Vector2(70, 41));

        stage.Restart();
        stage.Play("Level3", 3, isResumed: true);
        Kill(6);
        Assert.Equal(1, stage.Mission.playerController!.keysCount);
    }

    /// <summary>The player has tried another chapter meanwhile, and died there before its first checkpoint.</summary>
    [Fact]
    public void Without_a_death_in_another_mission()
    {
        stage.Play("Level3", 3);
        stage.Mission.SaveCheckpoint(stage.Hero.Place);
        stage.Play("Level2", 2);
        stage.Mission.playerController!.CheckAndDie(new(5000));
        Assert.Equal(1, stage.Mission.playerDeathCount);

        stage.Play("Level3", 3, isResumed: true);
        Assert.Equal(0, stage.Mission.playerDeathCount);
    }

    /// <summary>The film is over, and the hero walks on while his friend speaks.</summary>
    [Fact]
    public void With_an_objective_that_somebody_still_speaks_of()
    {
        stage.Play("Level9", 9);
        FilmSequel.Begin("L9_1", stage.World.FindFirst<Films>()!);
        stage.Walk(new Vector2(76, 11));

        stage.Restart();
        stage.Play("Level9", 9, isResumed: true);
        Assert.Equal(1, Steps(ObjectiveType.kDisableServers));
    }

    /// <summary>Many leave as soon as they read that they are at a checkpoint.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void With_the_words_that_were_being_read_there(bool isInTime)
    {
        stage.Play("Level4", 4);
        stage.SendGuardsAway();
        stage.Walk(new Vector2(334, 11));
        stage.Wait(isInTime ? 1 : 12);
        stage.Walk(new Vector2(358, 11));

        stage.Restart();
        stage.Play("Level4", 4, isResumed: true);
        stage.Mission.mainDriver!.LevelStart();
        stage.Wait(4);
        Assert.Equal((isInTime, Lessons.TryVents), (DialogueController.instance!.displaying, DialogueController.instance.currentDialogueIndex));
    }

    /// <summary>The checkpoint is a few steps from the desk, and a friend speaks of the find for a while.</summary>
    [Fact]
    public void With_a_find_that_somebody_still_speaks_of()
    {
        stage.Play("Level7_2", 7);
        SecurityRoom computer = stage.World.Find("pc_acc")!.GetBelow<SecurityRoom>()!;
        computer.OnHackAnimCompleted(computer.Node);
        stage.Walk(new Vector2(134, 71));

        stage.Restart();
        stage.Play("Level7_2", 7, isResumed: true);
        Assert.Equal(1, Steps(ObjectiveType.kGatherIntel));
    }

    /// <summary>The hero shot the guard from afar and took his pass: nobody has spoken over the body, and now there is none.</summary>
    [Fact]
    public void With_the_pass_of_a_guard_whom_he_never_went_near()
    {
        stage.Play("Level6", 6);
        stage.Wait(1);
        Kill(4);
        stage.Walk(new Vector2(212, 11));

        stage.Restart();
        stage.Play("Level6", 6, isResumed: true);
        Assert.Equal(1, Steps(ObjectiveType.kInfiltrateMordecastHQ));
    }

    /// <summary>The hero was disturbed before he could go through.</summary>
    [Fact]
    public void With_a_door_that_he_had_unlocked()
    {
        stage.Play("Level1", 1);
        stage.SendGuardsAway();
        stage.Mission.playerController!.keysCount = 1;
        EventSource point = Door().eventSources[0];
        stage.Walk(point.Node.Place + new Vector2(-3, 0));
        Door().TriggerDoor(point.Node);
        Assert.Equal(0, stage.Mission.playerController.keysCount);
        stage.Walk(new Vector2(166, 41));

        stage.Restart();
        stage.Play("Level1", 1, isResumed: true);
        Assert.Equal((false, false), (Door().isDoorLocked, Door().isOpen));

        TwoPanelDoor Door() => stage.World.FindAll<TwoPanelDoor>().Single(static door => door.Node.Name == "d_long");
    }

    /// <summary>A guard interrupted the hack after it had been paid for.</summary>
    [Fact]
    public void With_what_an_unfinished_hack_had_cost()
    {
        stage.Play("Level9", 9);
        stage.SendGuardsAway();
        SecurityRoom computer = stage.World.FindAll<SecurityRoom>().Single(static computer => computer.isServer);
        PlayerControl hero = stage.Mission.playerController!;
        hero.flashDrivesCount = 2;
        stage.Walk(computer.eventSource!.Node.Place);
        computer.OnEventTriggered(computer.Node);
        stage.Wait(0.5f);
        hero.StopHack();
        Assert.Equal(0, hero.flashDrivesCount);
        stage.Walk(new Vector2(76, 11));

        stage.Restart();
        stage.Play("Level9", 9, isResumed: true);
        Assert.Equal(2, stage.Mission.playerController!.flashDrivesCount);
    }

    /// <summary>The console unlocks the only lift to the last floor, the zone lets down the crate.</summary>
    [Theory]
    [InlineData("Level10", 10, 190, 11)]
    [InlineData("Level4", 4, 676, 11)]
    public void And_a_retry_there_undoes_nothing(string layout, int chapter, float x, float y)
    {
        stage.Play(layout, chapter);
        stage.SendGuardsAway();
        foreach (SecurityRoom computer in stage.World.FindAll<SecurityRoom>(hidden: true))
            stage.Mission.NoteChange(computer);
        foreach (CameraPanTrigger zone in stage.World.FindAll<CameraPanTrigger>())
            stage.Mission.NoteChange(zone);
        stage.Walk(new Vector2(x, y));

        stage.Restart();
        stage.Play(layout, chapter, isResumed: true);
        stage.SendGuardsAway();
        stage.Wait(5);
        string resumed = State();
        stage.Mission.CreateNewPlayerFromCheckPoint();
        stage.Wait(2);
        Assert.Equal(resumed, State());

        string State() => string.Join(' ', stage.World.FindAll<ElevatorStop>(hidden: true).Select(static stop => $"{stop.canOpenDoor}"))
            + string.Join(' ', stage.World.FindAll<MovingBox>(hidden: true).Select(static crate => $"{crate.Node.Place.Y:F0}"));
    }

    /// <summary>Lirra calls her dog and walks off.</summary>
    [Fact]
    public void Without_those_who_have_left_but_a_retry_before_that_brings_them_back()
    {
        stage.Play("Level8", 8);
        stage.SendGuardsAway();
        stage.Walk(new Vector2(576, 71));
        for (int time = 1; time <= 2; time++)
        {
            NarrativeEnemyBehaviour lirra = Assert.Single(stage.World.FindAll<NarrativeEnemyBehaviour>());
            Assert.False(lirra.isDeathSequenceStarted);
            stage.Walk(new Vector2(612, 70));
            stage.Wait(8);
            Assert.Empty(stage.World.FindAll<NarrativeEnemyBehaviour>());
            if (time == 1)
                stage.Mission.CreateNewPlayerFromCheckPoint();
            stage.SendGuardsAway();
        }
        stage.Walk(new Vector2(712, 41));

        stage.Restart();
        stage.Play("Level8", 8, isResumed: true);
        stage.Wait(1);
        Assert.Empty(stage.World.FindAll<NarrativeEnemyBehaviour>());
    }

    /// <summary>The load had missed the guards, who stand below it again.</summary>
    [Fact]
    public void Without_a_load_that_falls_a_second_time_and_kills()
    {
        stage.Play("Level4", 4);
        stage.Wait(1);
        foreach (EnemyPatrol guard in stage.Mission.enemyController.enemiesList)
            guard.Node.Place += new Vector2(0, 500);
        foreach (ShootableProp load in stage.World.FindAll<ShootableProp>())
            load.OnPropShot();
        stage.Wait(2);
        stage.Walk(new Vector2(676, 11));
        Assert.Equal(0, stage.Mission.enemiesKilled);

        stage.Restart();
        stage.Play("Level4", 4, isResumed: true);
        stage.Wait(3);
        Assert.Equal(0, stage.Mission.enemiesKilled);
    }

    /// <summary>The boss of chapter 5 has come and fled through his pane. Behind it may be a safe that the hero has passed by.</summary>
    [Fact]
    public void With_the_way_back_into_the_room_of_the_boss()
    {
        stage.Play("Level5", 5);
        stage.SendGuardsAway();
        stage.Mission.NoteChange(stage.World.FindAll<EnemySpawner>().Single(static zone => zone.spawnVantrel));
        stage.World.Find("pane_boss")!.GetBelow<GlassScattering>()!.TentativeCollisionCheck(1);
        stage.Walk(new Vector2(182, 191));

        stage.Restart();
        stage.Play("Level5", 5, isResumed: true);
        Assert.False(stage.World.Physics.Find(Probe.Line(new(182, 194), new(160, 194)), Layers.Ground, out _));
    }

    [Fact]
    public void At_a_checkpoint_that_is_there_only_since_a_safe_was_opened()
    {
        stage.Play("Level9", 9);
        stage.SendGuardsAway();
        stage.Walk(new Vector2(242, 71));
        stage.Find("cp4").Active = true;
        stage.Wait(0.1f);

        stage.Restart();
        stage.Play("Level9", 9, isResumed: true);
        Assert.Equal("cp4", stage.Mission.currentCheckPoint?.Node.Name);
    }

    [Fact]
    public void Without_the_professor_who_died_but_with_his_ropes()
    {
        stage.Play("Level9", 9);
        stage.Wait(1);
        int guards = stage.Mission.GuardsInAll;
        stage.World.FindFirst<NarrativeEnemyBehaviour>()!.ScientistDeath();
        stage.Walk(new Vector2(216, 11));

        stage.Restart();
        stage.Play("Level9", 9, isResumed: true);
        stage.Wait(1);
        Assert.Null(stage.World.FindFirst<NarrativeEnemyBehaviour>());
        Assert.NotNull(stage.World.Find("ropes"));
        Assert.Equal(guards, stage.Mission.GuardsInAll);
    }

    /// <summary>A camera has called a guard, whom the hero killed. After a retry the report had one guard less, and a better grade.</summary>
    [Fact]
    public void With_all_guards_in_the_report()
    {
        stage.Play("Level3", 3);
        stage.Wait(1);
        int guards = stage.Mission.GuardsInAll;
        for (int called = 1; called <= 2; called++)
        {
            EnemyController director = stage.Mission.enemyController;
            director.StartRoutine(director.CreateEnemy(new(stage.Hero.Place, Depths.Guards), facing: true, patrolDisable: false, EnemyType.kNormal1,
                isRoboticDog: false, null, null));
            stage.Wait(0.1f);
            director.enemiesList.Single(static guard => guard is { skipRevive: true, isEnemyDied: false }).Die(default);
            stage.Mission.SaveCheckpoint(stage.Hero.Place);
            stage.Mission.CreateNewPlayerFromCheckPoint();
            Assert.Equal(guards + called, stage.Mission.GuardsInAll);

            stage.Restart();
            stage.Play("Level3", 3, isResumed: true);
            stage.Wait(1);
            Assert.Equal(guards + called, stage.Mission.GuardsInAll);
        }
    }

    private int Steps(ObjectiveType type) =>
        stage.Mission.objectiveController.levelObjectives!.Single(objective => objective.objectiveType == type).completedCount;

    /// <summary>Opens a safe or hacks a computer.</summary>
    private void Use(string name)
    {
        Node device = stage.World.Find(name)!;
        if (device.GetBelow<CollectibleSafe>() is { } safe)
        {
            safe.playerXValue = stage.Hero.Place.X;
            safe.HandleCallback();
        }
        if (device.GetBelow<SecurityRoom>() is { } computer)
            computer.OnHackAnimCompleted(computer.Node);
        stage.Wait(1.2f);
    }

    // The guards are created one by one, in the first moments.
    private void Kill(int guard)
    {
        stage.Wait(1);
        stage.Mission.enemyController.enemiesList.Single(one => one.id == guard).Die(default);
    }
}
